/*
 * Checks the published results against the live offer they are derived from. Time is a number that
 * the tests set by hand, so the end of a match or a late correction is reached without waiting.
 * Each test builds its own objects and searches the generated offer for a match with the property
 * it needs.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { LiveOffer } from '../live/live-offer.ts';
import { Offer } from '../offer/offer.ts';
import { scoreOf } from '../offer/play/course.ts';
import { PublishedResults } from './published-results.ts';

const HOUR = 3_600_000;
/**
 * Months count from 0, so this is 16 May 2026, 18:00 UTC.
 */
const EVENING = Date.UTC(2026, 4, 16, 18);

/**
 * The live offer and the results get the time through the offer, so setting `clock.now` moves all
 * three.
 */
function resultsAt(start: number) {
  const clock = { now: start };
  const offer = new Offer(() => clock.now);
  const live = new LiveOffer(offer);
  return { clock, offer, live, results: new PublishedResults(offer, live) };
}

test('a day has a result for every match that has started, with the score of the live offer', () => {
  const { offer, live, results } = resultsAt(EVENING);
  // The period reaches 12 hours past the clock, so `between()` itself has to leave out matches
  // that haven't started.
  const bySport = results.between(EVENING - 12 * HOUR, EVENING + 12 * HOUR, 'en');
  const records = Object.values(bySport).flat();
  // Without this, the loop would also pass with no records.
  assert.ok(records.length > 500);
  for (const { id, sport, status, resultsType, matchResult, kickOffTime } of records) {
    const match = offer.byId(id)!;
    assert.ok(kickOffTime <= EVENING);
    const board = live.boardOf(match);
    assert.deepEqual([matchResult.hs['FULLTIME'], matchResult.as['FULLTIME']], scoreOf(sport, board));
    assert.deepEqual([status, resultsType], board.phase === 'END' ? [1, 'OFFICIAL'] : [0, 'ES']);
  }
});

test('a day can be filled up to a given number of results, each with its own id', () => {
  const { results } = resultsAt(EVENING);
  results.minResultsPerDay = 2000;
  const records = Object.values(results.between(EVENING - 12 * HOUR, EVENING, 'en')).flat();
  // Whole rounds are added, so the number may be exceeded: 600 records would need 4 rounds and
  // give 2400.
  assert.ok(records.length >= 2000);
  for (const key of ['id', 'matchCode'] as const) {
    assert.equal(new Set(records.map((record) => record[key])).size, records.length);
  }
});

test('a result changes when its match ends, and again when the corners are corrected', () => {
  const { clock, offer, live, results } = resultsAt(EVENING);
  // A match without home corners is never shown with one less, so it couldn't show the correction.
  const hasCorners = (match: ReturnType<typeof offer.byId> & object) =>
    match.sport === 'S' && match.id % 8 === 0 && live.endOf(match).counts!.CORNERS[0] > 0;
  const match = offer.between(EVENING, EVENING + 12 * HOUR).find(hasCorners)!;
  const { at, counts } = live.endOf(match);
  const end = match.kickOff + at;
  const checkAt = (moment: number) => {
    // Must run before the clock moves, as the old time is the start of the period. The second
    // value returned is how many home corners the published result lacks.
    const isNew = results.changed(clock.now, moment).some(({ id }) => id === match.id);
    clock.now = moment;
    return [isNew, counts!.CORNERS[0] - results.resultOf(match).hs['FULLTIME_CORNERS']!];
  };
  clock.now = end - 1;
  assert.deepEqual(checkAt(end), [true, 1]);
  assert.deepEqual(checkAt(end + 179_999), [false, 1]);
  // The correction is due exactly 180,000 ms after the end, which lies in this period of one
  // millisecond but not in the one before.
  assert.deepEqual(checkAt(end + 180_000), [true, 0]);
});

test('an interruption of a match is official, and so is its continuation', () => {
  const { clock, offer, live, results } = resultsAt(EVENING);
  const hasStop = (match: ReturnType<typeof offer.byId> & object) =>
    live.courseOf(match).some(({ stopped }) => stopped);
  const match = offer.between(EVENING, EVENING + 12 * HOUR).find(hasStop)!;
  const course = live.courseOf(match);
  const stop = course.findIndex(({ stopped }) => stopped);
  // Each board is judged from the time of the previous one. The stop is official in itself, and
  // the next board because the match was stopped at `since`. The one after that has a running
  // board on both sides.
  const isOfficial = [stop - 1, stop, stop + 1, stop + 2].map((board) => {
    const since = clock.now;
    // Rounds up, because a time just before the board would still show the previous one.
    clock.now = Math.ceil(match.kickOff + course[board]!.at);
    return results.isOfficial(match, since);
  });
  assert.deepEqual(isOfficial, [false, true, true, false]);
});
