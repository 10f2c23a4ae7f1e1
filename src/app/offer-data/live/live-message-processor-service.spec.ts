import { computed, effect } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { AppSettings } from '../../core/settings/app-settings';
import { BetRadarLmtService } from '../streams/bet-radar-lmt-service';
import {
  type BetChangeEvent,
  ChangeAction,
  LiveMessageProcessorService,
  type LiveTipOddUpdate,
  type MatchChangeEvent,
} from './live-message-processor-service';
import type { WireBet, WireHeader, WireResult } from './live-records';

const { ADDED, REMOVED, CHANGED } = ChangeAction;
const NOW = new Date('2026-12-22T18:00:00').getTime();
const MINUTE = 60_000;

const header = (fields: Partial<WireHeader> = {}): WireHeader => ({
  id: 70,
  mc: 7,
  h: 'Alpha',
  a: 'Beta',
  lg: 'Cup',
  s: 'S',
  sn: 'Football',
  ssv: 1,
  kot: NOW - 10 * MINUTE,
  ls: 'RUNNING',
  liv: true,
  ba: true,
  lct: NOW,
  ...fields,
});
const bet = (fields: Partial<WireBet> = {}): WireBet => ({
  id: 700,
  mc: 7,
  st: 'U',
  lct: NOW,
  om: { '1': { ov: 1.85, bpc: 11 }, '2': { ov: 2.1, bpc: 12 } },
  ...fields,
});
const result = (fields: Partial<WireResult> = {}): WireResult => ({ mc: 7, cm: 10, lct: NOW, ...fields });
/** A match that was removed from the offer is sent without its names. */
const withdrawn = (fields: Partial<WireHeader> = {}) =>
  ({ mc: 7, ls: 'STOPPED', lct: NOW + 1, ...fields }) as WireHeader;

describe('LiveMessageProcessorService', () => {
  let store: LiveMessageProcessorService;
  let headerEvents: MatchChangeEvent[];
  let resultEvents: MatchChangeEvent[];
  let betEvents: BetChangeEvent[];
  let slipEvents: LiveTipOddUpdate[];
  let areTrackersKnown: boolean;

  const create = (icParams: Record<string, unknown> = {}) => {
    TestBed.resetTestingModule();
    const trackers = { lmtEnabled: (id: unknown) => !!id && areTrackersKnown };
    TestBed.configureTestingModule({ providers: [{ provide: BetRadarLmtService, useValue: trackers }] });
    TestBed.inject(AppSettings).icParams = icParams;
    store = TestBed.inject(LiveMessageProcessorService);
    store.getHeaderChangedObservable().subscribe((event) => headerEvents.push(event));
    store.getResultChangedObservable().subscribe((event) => resultEvents.push(event));
    store.getBetChangedObservable().subscribe((event) => betEvents.push(event));
    store.getUpdateNewLiveTipOnTicketObservable().subscribe((event) => slipEvents.push(event));
  };
  const odd = (key: string, line = 'NULL') => store.getLiveBetMap(7)?.get(key)?.get(line);

  beforeEach(() => {
    areTrackersKnown = true;
    vi.useFakeTimers({ now: NOW });
    headerEvents = [];
    resultEvents = [];
    betEvents = [];
    slipEvents = [];
    create();
  });

  afterEach(() => {
    TestBed.resetTestingModule();
    vi.useRealTimers();
  });

  describe('init message', () => {
    it('replaces the whole offer when the init ends, and emits changed matches only for later parts', () => {
      const ready: boolean[] = [];
      store.getInitMessageProceededObservable().subscribe((isReady) => ready.push(isReady));
      store.handleInitMessage({ liveHeaders: { '8': header({ mc: 8 }) } }, false);
      store.handleInitMessage({ liveHeaders: [header()], liveResults: [null, result()] }, false);
      expect(store.getLiveHeaders()).toHaveLength(2);
      expect([headerEvents, resultEvents]).toEqual([[], []]);
      store.sendInitEndMessageProceeded(true);
      expect(store.getLiveHeaders().map(({ matchCode }) => matchCode)).toEqual([7]);
      expect(headerEvents.splice(0)).toEqual([{ action: REMOVED, matchCode: 8 }]);
      expect(ready).toEqual([false, true, true]);

      store.handleInitMessage({ liveHeaders: [header({ mc: 9 })], liveResults: [result()] }, true);
      expect(store.getLiveHeaders()).toHaveLength(2);
      expect(headerEvents).toEqual([{ action: CHANGED, matchCode: 9 }]);
      expect(resultEvents).toEqual([{ action: CHANGED, matchCode: 7 }]);
    });

    it('signals a complete offer again after each part that follows a reconnect, but not during an init', () => {
      const odds: unknown[] = [];
      store.getInitEndMessageProceededObservable().subscribe((isComplete) => {
        if (isComplete) odds.push(odd('1')?.value);
      });
      store.handleInitMessage({ liveHeaders: [header()], liveBets: [bet()] }, false);
      store.handleInitMessage({ liveHeaders: [header({ mc: 8 })] }, true);
      expect(odds).toEqual([]);
      store.sendInitEndMessageProceeded(true);
      store.handleInitMessage(
        { liveBets: [bet({ lct: NOW + 1, om: { '1': { ov: 1.05, bpc: 11 } } })] },
        true,
      );
      expect(odds).toEqual([1.85, 1.05]);
      store.handleInitMessage({ liveHeaders: [header()] }, false);
      store.handleInitMessage({ liveBets: [bet()] }, true);
      expect(odds).toHaveLength(2);
    });

    it('keeps the old offer until the new init ends, then removes what was not sent again', () => {
      const others = [header({ mc: 8 }), header({ mc: 9 })];
      store.handleInitMessage(
        {
          liveHeaders: [header(), ...others],
          liveBets: [bet(), bet({ id: 701, sv: '2.5' })],
          liveResults: [result()],
        },
        false,
      );
      store.sendInitEndMessageProceeded(true);

      store.handleInitMessage({ liveHeaders: [header({ sn: 'Fudbal' })] }, false);
      expect([odd('1')?.value, odd('1', '2.5')?.value, store.getLiveResults(7)?.currentMinute]).toEqual([
        1.85, 1.85, 10,
      ]);
      store.handleInitMessage({ liveBets: [bet()] }, true);
      store.handleHeadersMessage([header({ mc: 9, sn: 'Fudbal' })]);
      expect(store.getLiveHeaders()).toHaveLength(3);

      store.sendInitEndMessageProceeded(true);
      expect(store.getLiveHeaders().map(({ matchCode }) => matchCode)).toEqual([7, 9]);
      expect([odd('1')?.value, odd('1', '2.5'), store.getLiveResults(7)]).toEqual([
        1.85,
        undefined,
        undefined,
      ]);
      expect([store.getSports(), store.getSportsRunning()].map(([sport]) => sport?.name)).toEqual([
        'Fudbal',
        'Fudbal',
      ]);
    });

    it('resets the change times of the bets of a match', () => {
      store.handleInitMessage({ liveHeaders: [header()], liveBets: [bet()] }, false);
      store.handleInitMessage({ liveHeaders: [header()] }, true);
      store.handleBetsMessage([bet({ lct: 1, om: { '1': { ov: 3, bpc: 11 } } })]);
      expect(odd('1')!.value).toBe(3);
    });

    it('skips invalid records, and the offer is ready nevertheless', () => {
      const log = vi.spyOn(console, 'error').mockReturnValue();
      const broken = bet({ om: { '1': null! } });
      const nameless = { h: 'Alpha' } as WireHeader;
      store.handleInitMessage(
        { liveHeaders: [nameless, header()], liveBets: [broken, bet({ id: 701 })] },
        false,
      );
      expect(store.isLiveOfferReady()).toBe(true);
      expect(store.getLiveHeaders()).toHaveLength(1);
      expect(odd('2')!.betId).toBe(701);
      expect(log).toHaveBeenCalledTimes(2);
    });
  });

  describe('change message', () => {
    beforeEach(() => {
      store.handleInitMessage({ liveHeaders: [header()], liveBets: [bet()], liveResults: [result()] }, false);
      betEvents = [];
    });

    it('applies changes with an equal time again, and ignores older ones without an event', () => {
      store.handleDeltaMessage({
        liveHeaders: [header({ lg: 'Old', lct: NOW - 1 })],
        liveBets: [bet({ lct: NOW - 1 })],
        liveResults: [result({ cm: 9, lct: NOW - 1 })],
      });
      expect([headerEvents, betEvents, slipEvents, resultEvents]).toEqual([[], [], [], []]);
      expect(store.getLiveHeader(7)!.leagueName).toBe('Cup');

      store.handleDeltaMessage({
        liveHeaders: [header()],
        liveBets: [bet()],
        liveResults: [result({ cm: 11 })],
      });
      expect([headerEvents.length, betEvents.length, slipEvents.length]).toEqual([1, 2, 2]);
      expect(store.getLiveResults(7)!.currentMinute).toBe(11);
    });

    it('clears fields that were not sent, and does not modify records that were returned before', () => {
      const returnedRecords = [store.getLiveHeader(7), store.getLiveResults(7), odd('1')];
      const copies = structuredClone(returnedRecords);
      store.handleDeltaMessage({
        liveHeaders: [header({ lg: 'League', bri: 5 })],
        liveBets: [bet({ om: { '1': { ov: 1.9, bpc: 11 } } })],
        liveResults: [{ mc: 7, lct: NOW }],
      });
      expect(store.getLiveHeader(7)).toMatchObject({ leagueName: 'League', hasLmt: true });
      expect(store.getLiveResults(7)!.currentMinute).toBeUndefined();
      expect(odd('1')!.value).toBe(1.9);
      expect(returnedRecords).toEqual(copies);
    });

    it.each([
      ['betting closes', header({ ba: false }), REMOVED],
      ['the match stops', header({ ls: 'STOPPED' }), REMOVED],
      ['only the league is renamed', header({ lg: 'League' }), CHANGED],
    ])('emits an event when %s', (_, changed, action) => {
      store.handleHeadersMessage([changed]);
      expect(headerEvents).toEqual([{ action, matchCode: 7 }]);
    });

    it('finds the tracker of a match that has changed before the trackers were loaded', () => {
      areTrackersKnown = false;
      store.handleHeadersMessage([header({ bri: 5 })]);
      areTrackersKnown = true;
      expect(store.getLiveHeader(7)!.hasLmt).toBe(true);
    });

    it('closes a withdrawn match but keeps its names and time', () => {
      store.handleHeadersMessage([withdrawn()]);
      expect(store.getLiveHeader(7)).toMatchObject({
        home: 'Alpha',
        bettingAllowed: false,
        showInLive: false,
        liveStatus: 'STOPPED',
        lastChangeTime: NOW,
      });
      expect(store.getLiveHeadersRunning()).toEqual([]);

      store.handleHeadersMessage([withdrawn({ mc: 8 })]);
      expect(headerEvents.at(-1)).toEqual({ action: ADDED, matchCode: 8 });
      store.handleInitMessage({ liveHeaders: [withdrawn({ mc: 8 })] }, true);
      expect(store.getLiveHeader(8)).toBeUndefined();
    });

    it('emits an event for every outcome, both for the screens and for the bet slip', () => {
      store.handleBetsMessage([bet({ sv: '2.5', d: true })]);
      expect(betEvents[1]).toEqual({
        action: ADDED,
        matchCode: 7,
        tt: '2',
        betId: 700,
        specialValue: '2.5',
        disabled: true,
        newOdd: 2.1,
      });
      expect(slipEvents).toEqual([
        { matchCode: 7, betPickCode: 11, oddValue: 1.85, specialValue: '2.5' },
        { matchCode: 7, betPickCode: 12, oddValue: 2.1, specialValue: '2.5' },
      ]);
    });

    it('updates signals of a match, of one of its odds and of the list independently', () => {
      const runs = { odds: 0, list: 0 };
      const odds = computed(() => {
        runs.odds++;
        return store.getLiveBetMap(7);
      });
      const lines = computed(() => odds()?.get('1'));
      const home = computed(() => lines()?.get('NULL'));
      const away = computed(() => odds()?.get('2')?.get('NULL')?.value);
      const minute = computed(() => store.getLiveResults(7)?.currentMinute);
      const leagues = computed(() => {
        runs.list++;
        return store.getLiveHeadersRunning().map((row) => row.leagueName);
      });
      const seen = () => [home()?.value, away(), minute(), leagues()];
      expect(seen()).toEqual([1.85, 2.1, 10, ['Cup']]);

      store.handleDeltaMessage({
        liveBets: [bet({ om: { '1': { ov: 1.9, bpc: 11 } } }), bet({ om: { '2': { ov: 2, bpc: 12 } } })],
        liveResults: [result({ cm: 11 })],
      });
      expect(seen()).toEqual([1.9, 2, 11, ['Cup']]);
      store.handleBetsMessage([bet({ mc: 8 })]);
      expect(seen()).toEqual([1.9, 2, 11, ['Cup']]);
      expect(runs).toEqual({ odds: 2, list: 1 });

      store.handleHeadersMessage([header({ lg: 'League' }), header({ mc: 8, lg: 'Other' })]);
      expect(seen()).toEqual([1.9, 2, 11, ['League', 'Other']]);
      expect(runs).toEqual({ odds: 2, list: 2 });
    });

    it('updates signals of a match that is added, removed, or read during a change event', () => {
      const home = computed(() => store.getLiveHeader(8)?.home);
      const odds = computed(() => store.getLiveBetMap(8));
      const count = computed(() => odds()?.size);
      expect([home(), count()]).toEqual([undefined, undefined]);
      store.getBetChangedObservable().subscribe(() => count());
      store.handleDeltaMessage({ liveHeaders: [header({ mc: 8 })], liveBets: [bet({ mc: 8 })] });
      expect([home(), count()]).toEqual(['Alpha', 2]);
      store.handleInitMessage({ liveHeaders: [withdrawn({ mc: 8 })] }, true);
      expect([home(), count()]).toEqual([undefined, undefined]);
    });
  });

  it('uses bet picks as keys of the odds if the operator has configured it', () => {
    create({ useBetPickAsKey: 'true' });
    store.handleBetsMessage([bet()]);
    expect(odd('11')).toMatchObject({ tipType: '1', value: 1.85 });
    expect(betEvents[0]).toMatchObject({ tt: '11', newOdd: 1.85 });
  });

  describe('lists', () => {
    it('sort the listed matches; those without a sort value come last', () => {
      const matches: Partial<WireHeader>[] = [
        { mc: 1, ssv: 0 },
        { mc: 2, ssv: 2 },
        { mc: 3, lsv: 5, lg: 'Z', kot: String(NOW - 2) },
        { mc: 4, lsv: 5, lg: 'Z', kot: NOW - 3 },
        { mc: 5, lsv: 5, lg: 'A' },
        { mc: 6, liv: false },
        { mc: 7 },
      ];
      store.handleInitMessage(
        { liveHeaders: matches.map((match) => header({ kot: NOW - 1, ...match })) },
        false,
      );
      const codes = (withoutLeagueName?: boolean) =>
        store.getLiveHeadersRunning(withoutLeagueName).map(({ matchCode }) => matchCode);
      expect(codes()).toEqual([5, 4, 3, 7, 2, 1]);
      expect(codes(true)).toEqual([4, 3, 5, 7, 2, 1]);
      expect(store.getMatchesCountMap()).toEqual(new Map([['S', 6]]));
    });

    it('replace the running sports only when their number changes', () => {
      const running = () => store.getSportsRunning().map(({ name }) => name);
      store.handleInitMessage(
        { liveSports: [{ sport: 'S', sportSortValue: 1 }], liveHeaders: [header()] },
        false,
      );
      store.handleHeadersMessage([header({ ba: false }), header({ mc: 8, s: 'B', sn: 'Basketball' })]);
      expect(running()).toEqual(['S']);
      store.handleHeadersMessage([header({ mc: 9, s: 'T', sn: 'Tennis', ssv: 0 })]);
      expect(running()).toEqual(['Basketball', 'Tennis']);
    });

    it('report no sport as ended before the whole offer has arrived', () => {
      const hasEnded = computed(() => ['S', 'T'].map((sport) => store.hasSportEnded(sport)));
      store.handleInitMessage({ liveHeaders: [header()] }, false);
      expect(hasEnded()).toEqual([false, false]);
      store.handleInitMessage({ liveHeaders: [header({ mc: 8, s: 'T' })] }, true);
      store.sendInitEndMessageProceeded(true);
      expect(hasEnded()).toEqual([false, false]);
      store.handleHeadersMessage([header({ mc: 8, s: 'T', ba: false })]);
      expect(hasEnded()).toEqual([false, true]);
    });

    it('are empty before the first init', () => {
      expect(store.getCurrentRound()).toBeNull();
      expect(store.getLiveHeaderByMatchId(1)).toBeNull();
    });
  });

  describe('clean-up', () => {
    it.each([
      ['finished for 9 minutes', { ls: 'FINISHED' }, 9, true],
      ['finished for 12 minutes', { ls: 'FINISHED' }, 12, false],
      ['silent for 59 minutes', {}, 59, true],
      ['silent for 62 minutes', {}, 62, false],
      ['silent for hours before its kick-off', { kot: NOW + 300 * MINUTE }, 200, true],
      ['silent, with a kick-off that is no time', { kot: 'soon' as unknown as number }, 62, false],
    ] as const)('keeps a match that is %s: $3', (_, fields, minutes, isKept) => {
      store.handleHeadersMessage([header(fields)]);
      vi.advanceTimersByTime(minutes * MINUTE);
      expect(!!store.getLiveHeader(7)).toBe(isKept);
    });

    it('uses the time of the platform, despite a fast device clock or one record from the future', () => {
      vi.setSystemTime(NOW + 300 * MINUTE);
      store.handleInitMessage({ liveHeaders: [header()] }, false);
      vi.advanceTimersByTime(59 * MINUTE);
      expect(store.getLiveHeader(7)).toBeDefined();
      vi.advanceTimersByTime(3 * MINUTE);
      expect(store.getLiveHeader(7)).toBeUndefined();

      vi.setSystemTime(NOW);
      store.handleHeadersMessage([header(), header({ mc: 8, lct: NOW + 300 * MINUTE })]);
      vi.advanceTimersByTime(MINUTE);
      expect(store.getLiveHeader(7)).toBeDefined();
    });

    it('keeps a match whose odds still change', () => {
      store.handleHeadersMessage([header()]);
      vi.advanceTimersByTime(50 * MINUTE);
      store.handleBetsMessage([bet({ lct: Date.now() })]);
      vi.advanceTimersByTime(30 * MINUTE);
      expect(store.getLiveHeader(7)).toBeDefined();
    });

    it('frees the signals of matches that are not in the store, but keeps updating the screens that show them', () => {
      const shown: unknown[] = [];
      const screen = TestBed.runInInjectionContext(() =>
        effect(() =>
          shown.push([store.getLiveHeader(8)?.home, store.getLiveResults(8)?.currentMinute, odd('1')?.value]),
        ),
      );
      const signalCounts = () =>
        (['headerSignals', 'resultSignals', 'oddsSignals'] as const).map(
          (name) => store[name]['changeCounts'].size,
        );
      TestBed.tick();
      vi.advanceTimersByTime(MINUTE);
      TestBed.tick();
      store.handleDeltaMessage({
        liveHeaders: [header({ mc: 8 })],
        liveBets: [bet()],
        liveResults: [result({ mc: 8 })],
      });
      TestBed.tick();
      expect(shown.at(-1)).toEqual(['Alpha', 10, 1.85]);
      expect(signalCounts()).toEqual([1, 1, 1]);

      screen.destroy();
      store.handleInitMessage({ liveHeaders: [withdrawn({ mc: 8 })] }, true);
      vi.advanceTimersByTime(3 * MINUTE);
      expect(signalCounts()).toEqual([0, 0, 0]);
    });

    it('removes finished odds, records that arrive after the end of a match, and matches without a time', () => {
      store.handleHeadersMessage([header()]);
      store.handleBetsMessage([bet(), bet({ id: 701, sv: '1.5', st: 'K' })]);
      vi.advanceTimersByTime(MINUTE);
      expect([odd('1')?.value, odd('1', '1.5')]).toEqual([1.85, undefined]);
      expect([...store.getLiveBets(7)!.keys()]).toEqual([700]);

      store.handleBetsMessage([bet({ mc: 8 })]);
      store.handleResultsMessage([result({ mc: 8 })]);
      store.handleHeadersMessage([{ mc: 9, ls: 'STOPPED' } as WireHeader]);
      vi.advanceTimersByTime(2 * MINUTE);
      expect([store.getLiveBetMap(8), store.getLiveResults(8), store.getLiveHeader(9)]).toEqual([
        undefined,
        undefined,
        undefined,
      ]);
    });
  });
});
