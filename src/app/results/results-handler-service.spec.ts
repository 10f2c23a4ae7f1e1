/*
 * Runs the results handler with a fake HTTP backend, a fixed clock and stubs for the push
 * services, and checks what it publishes. A test answers the request for a day, pushes a message
 * or moves the clock, and then reads `map`, `sports` and `published`, which the subscriptions from
 * `beforeEach` keep up to date. The handler requests today's results as soon as it is created, so
 * a test can answer at once without opening a page first.
 */
import type { HttpTestingController, TestRequest } from '@angular/common/http/testing';
import { computed } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { offerBackend } from '../../testing/offer-providers';
import { WebsocketService } from '../core/push/websocket-service';
import { ViewTypeService } from '../core/view-type/view-type-service';
import { FavoriteService } from '../offer-data/favourites/favorite-service';
import { LiveMessageProcessorService } from '../offer-data/live/live-message-processor-service';
import { MessageDispatcherService } from '../offer-data/live/message-dispatcher-service';
import type { ResultMatch } from './result-match';
import { ResultsHandlerService, type ResultsMap } from './results-handler-service';

/**
 * The id differs from the match code, so mixing them up makes a test fail: match 1 has the id 10.
 * By default the match is finished, with an official score of 1:0.
 */
const entry = (matchCode: number, sport: string, more: Partial<ResultMatch> = {}): ResultMatch => ({
  id: matchCode * 10,
  matchCode,
  sport,
  sportToken: sport,
  status: 1,
  resultsType: 'OFFICIAL',
  kickOffTime: 0,
  leagueName: 'League',
  home: `Home ${matchCode}`,
  away: 'Away',
  matchResult: { mc: matchCode, lct: 1, hs: { FULLTIME: 1 }, as: { FULLTIME: 0 } },
  ...more,
});

describe('ResultsHandlerService', () => {
  let pushed: Subject<{ type: string; data: unknown }>;
  // Shared by the tests, but a plain Subject replays nothing to a later subscriber.
  const liveReady = new Subject<boolean>();
  const push = { subscribeOnRMQResultsTopics: vi.fn(), unsubscribeOnRMQResultsTopics: vi.fn() };
  let running: Set<number>;
  let http: HttpTestingController;
  let handler: ResultsHandlerService;
  let map: ResultsMap;
  let published: Record<'day' | 'sport' | 'busy' | 'failed', unknown>;
  let sports: readonly string[];

  beforeEach(() => {
    // Months count from 0, so this is 1 March 2026 at 10:00. The days before it belong to
    // February, which tests the change of month.
    vi.useFakeTimers({ now: new Date(2026, 2, 1, 10) });
    vi.spyOn(console, 'error').mockReturnValue();
    // `push` is created once for the whole suite, so its recorded calls have to be cleared for
    // each test.
    vi.clearAllMocks();
    running = new Set();
    pushed = new Subject();
    const live = {
      // Looks at `running` at each call, so a test can start or end a match at any time by
      // changing the set.
      getLiveResults: (code: number) => (running.has(code) ? {} : undefined),
      getInitEndMessageProceededObservable: () => liveReady,
    };
    for (const [provide, useValue] of [
      [WebsocketService, push],
      [MessageDispatcherService, { getResultSubject: () => pushed }],
      [LiveMessageProcessorService, live],
      [ViewTypeService, { getViewTypeValue: () => 'DESKTOP' }],
    ] as const) {
      // Overrides have to be in place before the first injection, because the injector can't be
      // changed afterwards.
      TestBed.overrideProvider(provide, { useValue });
    }
    http = offerBackend();
    handler = TestBed.inject(ResultsHandlerService);
    published = { day: null, sport: null, busy: null, failed: null };
    handler.getSelectedDayAsObservable().subscribe((day) => (published.day = day));
    handler.getSelectedSportAsObservable().subscribe((sport) => (published.sport = sport));
    handler.getShowBusyAsObservable().subscribe((busy) => (published.busy = busy));
    handler.getHasFailedAsObservable().subscribe((failed) => (published.failed = failed));
    handler.getSportsAsObservable().subscribe((list) => (sports = list));
    handler.getResultMapAsObservable().subscribe((results) => (map = results));
  });
  afterEach(() => vi.useRealTimers());

  /** Latest request for the day. The earlier ones were cancelled. */
  const request = (day: string): TestRequest => http.match(`/rest/results/sr/day/${day}`).at(-1)!;
  // Groups the entries by sport, as the handler expects them. It fails if the day was not
  // requested, so each answer also proves that there was a request.
  const answer = (day: string, ...entries: ResultMatch[]) =>
    request(day).flush({ resultsMap: Object.groupBy(entries, ({ sport }) => sport) });
  // Gives one text for each sport, such as "T 2,3". A sport whose matches are all filtered out
  // stays as "H " with nothing after the space.
  const codes = () => [...map].map(([sport, list]) => `${sport} ${list.map(({ matchCode }) => matchCode)}`);
  /** Shows today with all its results. */
  function showDay(...entries: ResultMatch[]): void {
    handler.updateSelectedDay('01.03.2026.');
    answer('01.03.2026.', ...entries);
  }

  it('starts with the live results of today, and offers the days before it, also of the last month', () => {
    let days: readonly Date[] = [];
    handler.getDateFilterAsObservable().subscribe((dates) => (days = dates));
    expect(days.map((day) => day.getDate())).toEqual([1, 28, 27]);
    // Has to come before the answer, since match 2 is open and counts as running only through its
    // live data. Match 3 needs none because of its status 6, and the finished match 1 is left out.
    running.add(2);
    answer('01.03.2026.', entry(1, 'S'), entry(2, 'S', { status: 0 }), entry(3, 'T', { status: 6 }));
    expect([codes(), published]).toEqual([
      ['S 2', 'T 3'],
      { day: '01.03.2026.', sport: 'S', busy: false, failed: false },
    ]);
  });

  it('shows running matches as soon as the live offer arrives after the results', () => {
    // Nothing is known to be running yet, so the open match is not shown, although the results
    // have arrived.
    answer('01.03.2026.', entry(2, 'S', { status: 0, resultsType: 'ES' }));
    expect(sports).toEqual([]);
    running.add(2);
    liveReady.next(true);
    expect(sports).toEqual(['S']);
  });

  it('does not repeat a running request when the page opens', () => {
    handler.getResultsForDay();
    // Counts the request made on creation together with any from the call above, so a second one
    // would give 2.
    expect(http.match('/rest/results/sr/day/01.03.2026.')).toHaveLength(1);
  });

  it('cancels the request for a day when another day is selected', () => {
    handler.updateSelectedDay('28.02.2026.');
    // Taken before the next day is selected, so that its `cancelled` flag can be checked
    // afterwards.
    const older = request('28.02.2026.');
    showDay(entry(1, 'S'));
    expect([older.cancelled, codes()]).toEqual([true, ['S 1']]);
  });

  it('keeps waiting for a day if the user searches meanwhile', () => {
    handler.updateQueryString('home 2');
    // The search filters only what is loaded, so it must not end the waiting. It also applies to
    // results that arrive later, and ignores case: "home 2" finds "Home 2".
    expect(published.busy).toBe(true);
    showDay(entry(1, 'S'), entry(2, 'S'));
    expect([codes(), published.busy]).toEqual([['S 2'], false]);
  });

  it('keeps the old results if a day cannot be loaded, and stops waiting', () => {
    showDay(entry(1, 'S'));
    handler.getResultsForDay();
    // A new attempt clears the former failure at once and not only when it succeeds.
    expect([published.busy, published.failed]).toEqual([true, false]);
    request('01.03.2026.').flush('', { status: 500, statusText: 'broken' });
    expect([codes(), published.busy, published.failed]).toEqual([['S 1'], false, true]);
    showDay(entry(2, 'S'));
    expect([codes(), published.failed]).toEqual([['S 2'], false]);
  });

  it('does not show the results of one day for another one that cannot be loaded', () => {
    showDay(entry(1, 'S'));
    handler.updateSelectedDay('28.02.2026.');
    request('28.02.2026.').flush('', { status: 500, statusText: 'broken' });
    // Unlike a failed reload of the same day, a failed change of day leaves nothing, as match 1
    // would otherwise appear under 28 February.
    expect([codes(), sports, published.failed]).toEqual([[], [], true]);
  });

  it('filters by name and by the favourites of the day, and then selects the first sport', () => {
    showDay(
      entry(1, 'S', { sportToken: 'b' }),
      entry(2, 'T', { sportToken: 'A' }),
      entry(3, 'T'),
      entry(4, 'H'),
    );
    // The tokens are compared without regard to case: A, b, H. With case, H would come before b. T
    // is placed by the token of its first match, since the second one would put it last.
    expect(sports).toEqual(['T', 'S', 'H']);
    handler.updateSelectedSport('S');
    expect(published.sport).toBe('S');
    handler.updateQueryString('home');
    // The search selects T, the first sport in the menu, instead of S. The map itself keeps the
    // order in which the sports arrived.
    expect([codes(), published.sport]).toEqual([['S 1', 'T 2,3', 'H 4'], 'T']);
    // No name contains two spaces in a row, so match 1 can appear below only if a blank search
    // counts as none.
    handler.updateQueryString('  ');
    const favorites = TestBed.inject(FavoriteService);
    // Favourites are stored by day and id, so '10' means match 1. Match 2 is a favourite of
    // another day and must not appear.
    favorites.addOrRemoveMatchFavorite('2026-03-01', '10');
    favorites.addOrRemoveMatchFavorite('2026-02-28', '20');
    handler.updateShowFavorite(true);
    expect([codes(), sports]).toEqual([['S 1', 'T ', 'H '], ['S']]);
    // On a desktop the list follows the favourites at once, and the sport stays in the menu even if it has none
    // left.
    favorites.addOrRemoveMatchFavorite('2026-03-01', '10');
    expect([codes()[0], sports]).toEqual(['S ', ['S']]);
  });

  describe('a pushed result', () => {
    // Has the short keys of a pushed message and a newer score, so 9 means that the update was
    // taken and 1 that the old score was kept.
    const wire = { mc: 1, lct: 2, hs: { FULLTIME: 9 }, as: { FULLTIME: 0 } };
    const official = (more: object) =>
      pushed.next({ type: 'OFFICIAL_RESULT', data: [{ ...entry(1, 'S'), ...more }] });
    const scoreOf = (index: number) => map.get('S')![index]!.matchResult?.homeStat?.['FULLTIME'];

    it('updates only the row of its match', () => {
      showDay(entry(1, 'S'), entry(2, 'S'));
      const [first, second] = map.get('S')!;
      const runCounts = [0, 0];
      const rows = [first, second].map((match, i) =>
        computed(() => {
          runCounts[i]!++;
          // `current` has to be called inside the computed, which then depends on the signal of
          // this one match. The counts 2 and 1 show that the other row is not calculated again.
          return handler.current(match!).matchResult!.homeStat!['FULLTIME'];
        }),
      );
      const before = map;
      expect(rows.map((row) => row())).toEqual([1, 1]);
      official({ matchResult: wire });
      expect([rows.map((row) => row()), runCounts]).toEqual([
        [9, 1],
        [2, 1],
      ]);
      // The same Map object means that the list was not published anew for a single score.
      expect(map).toBe(before);
    });

    it('updates the rows of reloaded results, and frees the signals of the former ones', () => {
      const showRows = () =>
        map.get('S')!.map((match) => {
          const score = computed(() => handler.current(match).matchResult!.homeStat!['FULLTIME']);
          score();
          return score;
        });
      showDay(entry(1, 'S'), entry(2, 'S'));
      showRows();
      showDay(entry(1, 'S'));
      const [score] = showRows();
      official({ matchResult: wire });
      // Reads the private map of counters by brackets. The first load used signals for two
      // matches, and only the one of the reloaded match may remain.
      expect([score!(), handler['entrySignals']['changeCounts'].size]).toEqual([9, 1]);
    });

    it.each([
      ['OFFICIAL', 0, 9],
      ['ES', 0, 1],
      ['LIVE', 0, 1],
      ['ES', 1, 9],
    ])('for a match of type %s, with status %s: score %s', (resultsType, status, score) => {
      // The stored match is open in each case, and `status` belongs to the message. An official
      // match takes the score even with status 0, but a match of type ES only with status 1, so a
      // running score isn't overwritten too early.
      showDay(entry(1, 'S', { resultsType, status: 0 }));
      official({ status, matchResult: wire });
      expect(scoreOf(0)).toBe(score);
    });

    it('without a score keeps the stored score, and updates everything else', () => {
      showDay(entry(1, 'S'), entry(2, 'S'));
      // The first entry has no score but a new status. The second one shows that the rest of the
      // message is still handled.
      const data = [
        { ...entry(1, 'S'), status: 2, matchResult: undefined },
        { ...entry(2, 'S'), matchResult: wire },
      ];
      pushed.next({ type: 'OFFICIAL_RESULT', data });
      expect([scoreOf(0), map.get('S')![0]!.status, scoreOf(1)]).toEqual([1, 2, 9]);
    });

    it('of a running match updates only matches of type ES, even if they have no score yet', () => {
      const types = ['ES', 'LIVE', 'OFFICIAL'];
      // All three share the match code 1, so only their type decides. Null instead of a result
      // checks that there need not be a score to merge into.
      showDay(...types.map((resultsType) => entry(1, 'S', { resultsType, matchResult: null })));
      pushed.next({ type: 'ES_RESULT', data: [wire] });
      expect([scoreOf(0), scoreOf(1), scoreOf(2)]).toEqual([9, undefined, undefined]);
    });
  });

  it('ignores pushed results between two visits, and keeps the selection', () => {
    showDay(entry(1, 'S'));
    handler.destorySubscriptions();
    expect([push.unsubscribeOnRMQResultsTopics.mock.calls.length, pushed.observed, map.size]).toEqual([
      1,
      false,
      0,
    ]);
    handler.initAllSubscriptions();
    // The repeated call must not disturb the visit.
    handler.initAllSubscriptions();
    handler.getResultsForDay();
    // No day is selected again after the return, so this request shows that the former selection
    // was kept.
    answer('01.03.2026.', entry(1, 'S'));
    expect([pushed.observed, codes()]).toEqual([true, ['S 1']]);
  });

  it('keeps listening if the old page is left after the new one has opened, as on a rotated phone', () => {
    // Two separate objects stand for the pages, so the handler can tell whose visit ends.
    // Listening stops when the last of them has left.
    const [phone, desktop] = [{}, {}];
    handler.initAllSubscriptions(phone);
    showDay(entry(1, 'S'));
    handler.initAllSubscriptions(desktop);
    handler.destorySubscriptions(phone);
    expect([pushed.observed, codes()]).toEqual([true, ['S 1']]);
    handler.destorySubscriptions(desktop);
    expect([pushed.observed, codes()]).toEqual([false, []]);
  });

  it.each([
    ['01.03.2026.', ['02.03.2026.', '03.03.2026.']],
    ['28.02.2026.', ['28.02.2026.', '03.03.2026.']],
  ])('left open overnight on %s, shows %s', (day, after) => {
    handler.updateSelectedDay(day);
    // Today moves along with the clock, from 1 to 2 and then 3 March. 28 February is still one of
    // the three days offered on 2 March, but not on 3 March, when the handler falls back to today.
    const nights = after.map((shown, night) => {
      vi.setSystemTime(new Date(2026, 2, 2 + night, 0, 5));
      // Setting the time runs no timers, so the clock also has to advance a minute for the handler
      // to notice the new day.
      vi.advanceTimersByTime(60_000);
      answer(shown, entry(night, 'S'));
      return published.day;
    });
    expect([nights, codes()]).toEqual([after, ['S 1']]);
  });

  it('shows the live results after midnight until the last match has ended, then the new day', () => {
    running.add(2);
    answer('01.03.2026.', entry(1, 'S'), entry(2, 'S', { status: 0 }));
    vi.setSystemTime(new Date(2026, 2, 2, 0, 5));
    vi.advanceTimersByTime(60_000);
    handler.updateSelectedSport('S');
    // Neither midnight nor the choice of a sport may cause a request while match 2 is running, or
    // its row would disappear before the end.
    expect([http.match(() => true), codes()]).toEqual([[], ['S 2']]);
    running.clear();
    vi.advanceTimersByTime(60_000);
    answer('02.03.2026.', entry(3, 'S', { status: 6 }));
    expect([published.day, codes()]).toEqual(['02.03.2026.', ['S 3']]);
  });

  it('shows the new day on a visit after midnight, and requests nothing before it', () => {
    showDay(entry(1, 'S'));
    handler.destorySubscriptions();
    vi.setSystemTime(new Date(2026, 2, 2, 0, 5));
    vi.advanceTimersByTime(60_000);
    // Nobody is on the page, so the change of day waits until the next visit.
    expect(http.match(() => true)).toEqual([]);
    handler.initAllSubscriptions();
    handler.getResultsForDay();
    answer('02.03.2026.', entry(2, 'S'));
    expect([published.day, codes()]).toEqual(['02.03.2026.', ['S 2']]);
  });
});
