/*
 * Tests the live offer and single matches without a server, at times that the tests choose. For
 * the whole offer, messages go through a `Reader`, which keeps records as a client would and is
 * then compared with the server's own records. The other tests drive a `LiveMatch` directly,
 * passing the time to each update and replaying the course from a changed board. Fixtures come
 * from one shared offer that is created on load.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Fixture } from '../offer/fixture.ts';
import { WINNER, RESULT } from '../offer/markets/result-markets.ts';
import { Offer } from '../offer/offer.ts';
import { END, FIRST_BOARD } from '../offer/play/board.ts';
import { changedBoard } from './changed-board.ts';
import { catchUpMessages, changeMessage, initMessages } from './live-messages.ts';
import { LiveMatch } from './live-match.ts';
import { LiveOffer, isPlayedLive } from './live-offer.ts';
import type { BetRecord, HeaderRecord, ResultRecord } from './live-records.ts';
import { scoreOf } from '../offer/play/course.ts';
import { clockOf } from './score-board.ts';

const MINUTE = 60_000;
/**
 * `Date.UTC` counts months from 0, so 4 is May.
 */
const EVENING = Date.UTC(2026, 4, 16, 18);

/** Live matches with a clock that only the test moves. */
function liveAt(start: number) {
  const clock = { now: start };
  // The offer calls this function for the time, so setting `clock.now` is enough to move it.
  const offer = new Offer(() => clock.now);
  return { clock, offer, live: new LiveOffer(offer) };
}

/** Reads messages like a client: newer records replace older ones, and closed bets are removed. */
class Reader {
  readonly headers = new Map<number, HeaderRecord>();
  readonly results = new Map<number, ResultRecord>();
  readonly bets = new Map<number, BetRecord>();

  read(text: string | null): void {
    // `changeMessage` returns null if nothing has changed, which reads as an empty message.
    const message = JSON.parse(text ?? '{}');
    const take = <T extends { readonly lct: number }>(
      records: Iterable<T>,
      into: Map<number, T>,
      key: (record: T) => number,
    ) => {
      for (const record of records) {
        const old = into.get(key(record));
        // Equal stamps are fine, since a record may arrive twice. A lower one would replace newer
        // data with older data.
        assert.ok(!old || old.lct <= record.lct, 'the record is newer');
        into.set(key(record), record);
      }
    };
    // `Object.values` reads headers and results alike, whether they come as objects by code or as
    // lists.
    take<HeaderRecord>(Object.values(message.liveHeaders ?? {}), this.headers, ({ mc }) => mc);
    take<ResultRecord>(Object.values(message.liveResults ?? {}), this.results, ({ mc }) => mc);
    take<BetRecord>(message.liveBets ?? [], this.bets, ({ id }) => id);
    // Has to run before the next line, which drops the bets of matches without a header.
    for (const [code, { h }] of this.headers) if (!h) this.headers.delete(code);
    for (const [id, { st, mc }] of this.bets) if (st !== 'U' || !this.headers.has(mc)) this.bets.delete(id);
  }

  /** Asserts that the client has the current records of all matches. */
  assertUpToDate(live: LiveOffer): void {
    const all = live.all();
    const bets = all.flatMap((match) => [...match.bets.values()]);
    // Sorted because the two sides may hold the bets in different orders. The trip through JSON
    // drops undefined fields, which the client never sees.
    assert.deepEqual([...this.bets.values()].toSorted(byId), JSON.parse(JSON.stringify(bets.toSorted(byId))));
    for (const { match, state, result } of all) {
      assert.equal(this.headers.get(match.code)!.ls, state.ls);
      assert.deepEqual(this.results.get(match.code), JSON.parse(JSON.stringify(result)));
    }
  }
}
const byId = (one: BetRecord, other: BetRecord) => one.id - other.id;

test('has about sixty running matches at any time, and sends all changes to clients', () => {
  const { clock, live } = liveAt(EVENING);
  const [online, offline] = [new Reader(), new Reader()];
  live.step();
  for (const reader of [online, offline])
    for (const message of initMessages(live, 'en')) reader.read(message);
  online.assertUpToDate(live);
  // Taken right after both readers have loaded the offer, like the stamp that a client gets with
  // `END`.
  const since = live.stamp();

  // 40 steps of 5 minutes cover 200 minutes, long enough for matches to end and others to start.
  for (let steps = 0; steps < 40; steps++) {
    clock.now += 5 * MINUTE;
    online.read(changeMessage(live.step(), 'en'));
    assert.ok(live.all().length > 45 && live.all().length < 75, `${live.all().length} matches`);
    // The sport is part of the key, so equal values of `home` or `away` in two sports don't clash.
    const sides = live.all().flatMap(({ match: { sport, home, away } }) => [sport + home, sport + away]);
    assert.equal(new Set(sides).size, sides.length, 'no team plays two matches at once');
  }
  online.assertUpToDate(live);

  // After hours offline, a client gets the changes and the codes of matches that were removed.
  catchUpMessages(live, 'en', since).forEach((message) => offline.read(message));
  offline.assertUpToDate(live);
  assert.deepEqual(
    [...offline.headers.keys()].toSorted(),
    live
      .all()
      .map(({ match }) => match.code)
      .toSorted(),
  );
});

/** One match of each sport that has live bets. */
const { offer } = liveAt(EVENING);
const ofEverySport = new Map<string, Fixture>();
for (const match of offer.between(EVENING, EVENING + 8 * 60 * MINUTE)) {
  // Later matches overwrite earlier ones, so the last live match of each sport within 8 hours
  // remains.
  if (isPlayedLive(match)) ofEverySport.set(match.sport, match);
}

for (const [sport, match] of ofEverySport) {
  test(`keeps the odds of ${sport} plausible throughout a match`, () => {
    const live = new LiveMatch(match, match.kickOff - 5 * MINUTE, 1);
    const phases = new Set<string>();
    let now = match.kickOff - 5 * MINUTE;
    let points = 0;
    let openBets = 0;
    let last: readonly (number | null)[] = [];
    // Moves in steps of 20 seconds, so `last` holds odds from at most 20 seconds before the final
    // board.
    for (; live.boardAt(now).phase !== END; now += 20_000) {
      live.updateResult(now, now);
      live.updateBets(now, now, 3);
      const board = live.boardAt(now);
      phases.add(board.phase);
      // Adds up both sides over all parts, so the sum must not drop when a new part begins.
      const scored = board.parts.flat().reduce((all, part) => all + part, 0);
      assert.ok(scored >= points, 'the score never decreases');
      points = scored;
      for (const { om, bc, sv, d } of live.bets.values()) {
        const odds = Object.values(om).map(({ ov }) => ov);
        // A tip without odds has 0, which is allowed as long as another tip in the bet has real
        // odds.
        assert.ok(
          odds.some((odd) => odd > 1) && odds.every((odd) => odd === 0 || (odd >= 1.01 && odd <= 1000)),
          `${bc} ${sv} ${odds}`,
        );
        // Suspended bets don't count, so the check after the loop proves that betting was really
        // open at some time.
        if (!d) openBets++;
      }
      // Keeps the last odds on tips 1 and 3, because such a bet may be missing near the end. The
      // favourite has the lower odds: after a 3:0, odds of 1.05 and 40 give a positive difference,
      // the same sign as the lead.
      const main = [...live.bets.values()].find(({ om }) => '1' in om && '3' in om);
      if (main) last = [main.om[1]!.ov, main.om[3]!.ov];
    }
    live.updateResult(now, now);
    live.updateHeader(now, now);
    // On the final board nothing is offered any more, so `updateBets` settles all bets that are
    // still open.
    const settled = live.updateBets(now, now, 3);
    assert.ok(settled.every(({ st }) => st === 'S') && live.bets.size === 0);
    assert.deepEqual([live.state.ls, live.state.liv, live.state.ba], ['FINISHED', false, false]);
    assert.ok(openBets > 0 && phases.size > 1, [...phases].join());

    const [home, away] = scoreOf(sport, live.end);
    assert.deepEqual([live.result.hs['FULLTIME'], live.result.as['FULLTIME']], [home, away]);
    const lead = Math.sign(home - away);
    // A side that has won clearly must have been the favourite just before the end.
    if (Math.abs(home - away) > 2)
      assert.equal(Math.sign(last[1]! - last[0]!), lead, `${home}:${away} ${last}`);
  });
}

test('ends a match at once if a test sets the final score in sets', () => {
  const match = ofEverySport.get('T')!;
  const live = new LiveMatch(match, match.kickOff, 1);
  const board = live.boardAt(match.kickOff + 10 * MINUTE);
  // Once a side has enough sets, `changedBoard` adds no empty set for further play, so the replay
  // ends on this board.
  live.replayFrom(changedBoard('T', board, { score: [2, 0] }, 10 * MINUTE));
  assert.deepEqual([live.end.phase, live.end.at, scoreOf('T', live.end)], [END, 10 * MINUTE, [2, 0]]);
});

test('counts the minutes of extra time on from the end of ordinary time', () => {
  const board = { ...FIRST_BOARD, phase: 'EXTRATIME', phaseAt: 100 * MINUTE };
  // 104.5 − 100 is 4.5 minutes into the phase, which is its fifth minute. Added to the 80 minutes
  // of ordinary time, that gives 85.
  assert.deepEqual(clockOf('R', board, 104.5 * MINUTE), { cpm: 5, cm: 85 });
});

test('suspends bets after a goal, and opens them again with other odds', () => {
  const match = [...offer.between(EVENING, EVENING + 24 * 60 * MINUTE)].find(({ sport }) => sport === 'S')!;
  const live = new LiveMatch(match, match.kickOff, 1);
  // Starts from a known 0:0 after one minute.
  live.replayFrom({ ...live.boardAt(match.kickOff + MINUTE), at: MINUTE, parts: [[0, 0]] });
  const price = (now: number) => {
    // Also remembers the board and whether it was suspended, which `needsNewOdds` compares with
    // later.
    live.updateBets(now, now, 3);
    const bet = [...live.bets.values()].find(({ om }) => RESULT.tips.every(({ code }) => code in om))!;
    return { isShut: bet.d, home: bet.om[WINNER.tips[0]!.code]!.ov };
  };
  const goal = match.kickOff + 10 * MINUTE;
  const before = price(goal - 1);
  const board = live.boardAt(goal - 1);
  // The goal is a new board with one more point for the home side. Board times count from
  // kick-off, so `suspendedUntil` is 10 minutes and 25 seconds, not a date.
  live.replayFrom({
    ...board,
    at: 10 * MINUTE,
    parts: [[board.parts[0]![0] + 1, board.parts[0]![1]]],
    suspendedUntil: 10 * MINUTE + 25_000,
  });
  assert.ok(live.needsNewOdds(goal));
  assert.equal(price(goal).isShut, true);
  // Suspension ends exactly at `suspendedUntil`, so this is the first moment at which bets are
  // open again.
  assert.ok(live.needsNewOdds(goal + 25_000));
  const after = price(goal + 25_000);
  assert.equal(after.isShut, false);
  // The home side now leads, so a bet on it pays less than before the goal.
  assert.ok(after.home < before.home);
});
