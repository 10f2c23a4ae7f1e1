/*
 * Drives `OfferEventsService` with fake streams and fake timers, so debouncing, replay and
 * reconnecting can be checked to the millisecond. `last()` is the newest stream, which changes
 * whenever the service reconnects.
 */
import { TestBed } from '@angular/core/testing';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { FakeEventStreams } from '../../../testing/fake-event-streams';
import { AppSettings } from '../../core/settings/app-settings';
import { EventStreams } from './event-streams';
import { OfferEventsService } from './offer-events-service';

let streams: FakeEventStreams;
let service: OfferEventsService;

beforeEach(() => {
  vi.useFakeTimers();
  streams = new FakeEventStreams();
  TestBed.configureTestingModule({ providers: [{ provide: EventStreams, useValue: streams }] });
  // The service reads the server address while it is created, so the settings must be filled
  // before `inject`.
  const settings = TestBed.inject(AppSettings);
  settings.icParams = { vudo2offerAppUrl: '/offer-server' };
  settings.parameterValueMap = { BOOK_ANNEX_CODE: { value: 'A1', level: 'ROOT' } };
  service = TestBed.inject(OfferEventsService);
  service.initializeLiveEventsConnection();
});

afterEach(() => {
  TestBed.resetTestingModule();
  vi.useRealTimers();
});

const last = () => streams.opened.at(-1)!;
const update = (tmstmp: number, matchId = 7) =>
  last().sendMessage({ headers: { a: { matchId, tmstmp } } }, 'PREMATCH');

function timesOf(matchId: number, after = 0): number[] {
  const times: number[] = [];
  service.getMatchUpdate(matchId, after).subscribe(({ tmstmp }) => times.push(tmstmp));
  return times;
}

it('emits the last update of a burst, also to subscribers that come within a minute', () => {
  const times = timesOf(7);
  // The last update of match 7 comes at 200 ms, so it is due at 700 ms. Match 8 is filtered out
  // before the debounce and doesn't prolong the wait.
  for (const tmstmp of [1, 2, 3]) {
    update(tmstmp);
    update(9, 8);
    vi.advanceTimersByTime(100);
  }
  expect(times).toEqual([]);
  vi.advanceTimersByTime(400);
  expect(times).toEqual([3]);

  vi.advanceTimersByTime(30_000);
  const [late, newerOnly] = [timesOf(7), timesOf(7, 3)];
  vi.advanceTimersByTime(500);
  expect([late, newerOnly]).toEqual([[3], []]);
  // The update is now more than 60 seconds old and is no longer replayed.
  vi.advanceTimersByTime(31_000);
  const tooLate = timesOf(7);
  vi.advanceTimersByTime(500);
  expect(tooLate).toEqual([]);
});

it('reopens the stream after "CLOSE", after a refused connection and after a silence', () => {
  expect(last().address).toBe('/offer-server/offer/subscribe/A1');
  last().sendMessage('', 'CLOSE');
  vi.advanceTimersByTime(2000);
  expect(streams.opened).toHaveLength(2);
  last().failConnection();
  // No ping or valid update has arrived yet, so the silence check stays idle and one stream is
  // added, not several.
  vi.advanceTimersByTime(20_000);
  expect(streams.opened).toHaveLength(3);

  last().sendMessage('', 'PING');
  // Broken data doesn't count as a sign of life. The ping came at 22 s; the check at 31 s finds 9
  // s of silence, the one at 36 s finds 14 s and reopens.
  last().sendMessage('{broken', 'PART');
  vi.advanceTimersByTime(15_000);
  expect(streams.opened).toHaveLength(4);
});
