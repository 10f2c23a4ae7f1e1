import { Service, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { BehaviorSubject, type Observable, Subject, interval } from 'rxjs';
import { PlatformClock } from '../../core/requests/platform-clock';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import type { SelectOption } from '../select-option';
import { BetRadarLmtService } from '../streams/bet-radar-lmt-service';
import { bySortValue, inListingOrder, isListed, sportOptions, sportsOf } from './live-listing';
import { type LiveOddsMap, isFinishedBet } from './live-odds-map';
import {
  type LiveBet,
  type LiveDeltaMessage,
  type LiveHeader,
  type LiveInitMessage,
  type LiveResult,
  type WireBet,
  type WireHeader,
  type WireRecords,
  type WireResult,
  parseBetObj,
  parseHeaderObject,
  parseResultObject,
} from './live-records';
import { isMatchExpired } from './match-lifetime';
import { MatchOdds, type StoredBet } from './match-odds';
import { MatchSignals } from './match-signals';

const CLEAN_UP_INTERVAL = 60_000;

export const ChangeAction = { ADDED: 0, REMOVED: 1, CHANGED: 2 } as const;

export type ChangeAction = (typeof ChangeAction)[keyof typeof ChangeAction];

export interface MatchChangeEvent {
  readonly action: ChangeAction;
  readonly matchCode: number;
}

export interface BetChangeEvent {
  readonly action: ChangeAction;
  readonly matchCode: number;
  /** Key of the odd in the odds map. */
  readonly tt: string;
  readonly betId: number;
  /** As sent; may be empty. */
  readonly specialValue?: string;
  readonly disabled: boolean;
  readonly newOdd: number;
}

/** A new odd for a tip that may be on the bet slip. */
export interface LiveTipOddUpdate {
  readonly matchCode: number;
  readonly betPickCode: number;
  readonly oddValue: number;
  readonly specialValue?: string;
}

/** All maps are keyed by match code. */
interface LiveOfferData {
  readonly liveHeaders: Map<number, LiveHeader>;
  readonly liveResults: Map<number, LiveResult>;
  readonly liveBets: Map<number, MatchOdds>;
  sportArray: readonly SelectOption[];
  sportRunningArray: readonly SelectOption[];
}

/**
 * The live offer in memory, filled by the event stream. Every change replaces a record with a new one. The
 * `get…` methods read signals: a template, `computed` or `effect` that calls one runs again when the result may
 * have changed. The observables of single changes emit those of all matches.
 */
@Service()
export class LiveMessageProcessorService {
  private readonly trackers = inject(BetRadarLmtService);
  private readonly useBetPickAsKey = inject(ParameterUtils).isIcParameterOn('useBetPickAsKey');

  private readonly data: LiveOfferData = {
    liveHeaders: new Map(),
    liveResults: new Map(),
    liveBets: new Map(),
    sportArray: [],
    sportRunningArray: [],
  };
  private initMessageProceeded = false;
  /**
   * The records received since an init began to replace an existing offer. All others are removed when it ends.
   */
  private freshRecords: Set<LiveHeader | LiveResult | StoredBet> | null = null;
  private readonly clock = inject(PlatformClock);
  /** Finished bets with their match codes, so that the clean-up doesn't have to search all bets. */
  private readonly finishedBets = new Map<StoredBet, number>();
  private previousOrphans = new Set<number>();

  private readonly headerChanged = new Subject<MatchChangeEvent>();
  private readonly resultChanged = new Subject<MatchChangeEvent>();
  private readonly betChanged = new Subject<BetChangeEvent>();
  private readonly sportArrayChanged = new Subject<boolean>();
  private readonly tipOddUpdated = new Subject<LiveTipOddUpdate>();
  private readonly initProceeded = new BehaviorSubject(false);
  private readonly initEndProceeded = new BehaviorSubject(false);
  private readonly headers = new MatchSignals();
  private readonly results = new MatchSignals();
  private readonly bets = new MatchSignals();
  /** Changes with any header or sport, at most once per message. */
  private readonly list = signal(0);
  private isListChanged = false;

  constructor() {
    const cleanUp = interval(CLEAN_UP_INTERVAL).pipe(takeUntilDestroyed());
    cleanUp.subscribe(() => this.cleanUp());
    // Thousands of odds end every minute. Removing them in a separate timer task lets a slow phone react to the
    // user in between.
    cleanUp.subscribe(() => {
      this.removeFinishedOdds();
      this.announceChanges();
    });
  }

  /** The first message of an init stream starts a new offer, every later one adds a part to it. */
  handleInitMessage(message: LiveInitMessage, isPart: boolean): void {
    if (!isPart) this.freshRecords = this.data.liveHeaders.size > 0 ? new Set() : null;
    if (message.liveSports) {
      const sports: SelectOption[] = [];
      forEachRecord(message.liveSports, ({ sport, sportSortValue }) =>
        sports.push({ value: sport, name: sport, order: sportSortValue }),
      );
      this.setSportsRunning(sports);
    }
    forEachRecord(message.liveHeaders, (wire) => this.putHeader(this.parseHeader(wire), isPart));
    forEachRecord(message.liveBets, (wire) => this.putBet(wire));
    forEachRecord(message.liveResults, (wire) =>
      this.putResult(requireValidRecord(parseResultObject(wire)), isPart),
    );
    this.removeExpiredMatches();
    this.removeFinishedOdds();

    if (!isPart) {
      this.initMessageProceeded = true;
      this.isListChanged = true;
      this.initProceeded.next(true);
    }
    this.announceChanges();
    // After a reconnect, only the missed parts are sent, without an end marker.
    if (isPart && !this.freshRecords && this.initEndProceeded.value) this.initEndProceeded.next(true);
  }

  handleDeltaMessage({ liveHeaders, liveBets, liveResults }: LiveDeltaMessage): void {
    if (liveHeaders) this.handleHeadersMessage(liveHeaders);
    if (liveBets) this.handleBetsMessage(liveBets);
    if (liveResults) this.handleResultsMessage(liveResults);
  }

  handleHeadersMessage(headers: readonly WireHeader[] | undefined): void {
    forEachRecord(headers, (wire) => this.changeHeader(this.parseHeader(wire)));
    this.updateSports();
    this.announceChanges();
  }

  handleBetsMessage(bets: readonly WireBet[] | undefined): void {
    forEachRecord(bets, (wire) => this.changeBet(wire));
    this.announceChanges();
  }

  handleResultsMessage(results: readonly WireResult[] | undefined): void {
    forEachRecord(results, (wire) => this.changeResult(requireValidRecord(parseResultObject(wire))));
    this.announceChanges();
  }

  /** Replaces a list only if its number of sports has changed, or if the whole offer is new. */
  updateSports(isAllNew = false): void {
    const headers = [...this.data.liveHeaders.values()];
    const all = sportsOf(headers);
    if (isAllNew || all.size !== this.data.sportArray.length) {
      this.data.sportArray = sportOptions(all).sort((a, b) => (a.order ?? 0) - (b.order ?? 0));
      this.isListChanged = true;
    }
    const running = sportsOf(headers.filter(isListed));
    if (isAllNew || running.size !== this.data.sportRunningArray.length) {
      this.setSportsRunning(sportOptions(running));
    }
  }

  sendInitEndMessageProceeded(proceeded: boolean): void {
    if (proceeded) this.removeStaleRecords();
    this.initEndProceeded.next(proceeded);
    this.isListChanged = true;
    this.announceChanges();
  }

  getLiveHeader(matchCode: number): LiveHeader | undefined {
    this.headers.follow(matchCode);
    return this.data.liveHeaders.get(matchCode);
  }

  getLiveHeaders(): LiveHeader[] {
    this.list();
    return [...this.data.liveHeaders.values()];
  }

  getLiveResults(matchCode: number): LiveResult | undefined {
    this.results.follow(matchCode);
    return this.data.liveResults.get(matchCode);
  }

  /** Returns the time of the last change by bet id. Unlike the other methods, it reads no signal. */
  getLiveBets(matchCode: number): ReadonlyMap<number, number> | undefined {
    return this.data.liveBets.get(matchCode)?.changeTimes();
  }

  getLiveBetMap(matchCode: number): LiveOddsMap | undefined {
    this.bets.follow(matchCode);
    return this.data.liveBets.get(matchCode)?.read();
  }

  getSports(): readonly SelectOption[] {
    this.list();
    return this.data.sportArray;
  }

  getSportsRunning(): readonly SelectOption[] {
    this.list();
    return this.data.sportRunningArray;
  }

  getLiveHeadersRunning(withoutLeagueName = false): LiveHeader[] {
    return inListingOrder(this.getLiveHeaders().filter(isListed), withoutLeagueName);
  }

  getMatchesCountMap(): Map<string, number> {
    const counts = new Map<string, number>();
    for (const header of this.getLiveHeaders()) {
      if (isListed(header)) counts.set(header.sport, (counts.get(header.sport) ?? 0) + 1);
    }
    return counts;
  }

  getCurrentRound(): number | null {
    return this.getLiveHeadersRunning()[0]?.round ?? null;
  }

  getLiveHeaderByMatchId(id: number): LiveHeader | null {
    return this.getLiveHeaders().find((header) => header.id === id) ?? null;
  }

  isLiveOfferReady(): boolean {
    this.list();
    return this.initMessageProceeded;
  }

  /** The offer arrives in parts. Until the first init has ended, missing matches may still arrive. */
  isLiveOfferComplete(): boolean {
    this.list();
    return this.initEndProceeded.value;
  }

  hasSportEnded(sport: string): boolean {
    const isRunningMatch = (header: LiveHeader) => header.sport === sport && isListed(header);
    return this.isLiveOfferComplete() && !this.getLiveHeaders().some(isRunningMatch);
  }

  getHeaderChangedObservable(): Observable<MatchChangeEvent> {
    return this.headerChanged.asObservable();
  }

  getResultChangedObservable(): Observable<MatchChangeEvent> {
    return this.resultChanged.asObservable();
  }

  getBetChangedObservable(): Observable<BetChangeEvent> {
    return this.betChanged.asObservable();
  }

  getSportArrayChangedObservable(): Observable<boolean> {
    return this.sportArrayChanged.asObservable();
  }

  getInitMessageProceededObservable(): Observable<boolean> {
    return this.initProceeded.asObservable();
  }

  getInitEndMessageProceededObservable(): Observable<boolean> {
    return this.initEndProceeded.asObservable();
  }

  getUpdateNewLiveTipOnTicketObservable(): Observable<LiveTipOddUpdate> {
    return this.tipOddUpdated.asObservable();
  }

  private removeStaleRecords(): void {
    const { freshRecords } = this;
    if (!freshRecords) return;
    this.freshRecords = null;
    const { liveHeaders, liveResults, liveBets } = this.data;
    for (const [code, header] of liveHeaders) if (!freshRecords.has(header)) this.removeMatch(code);
    for (const [code, result] of liveResults) {
      if (freshRecords.has(result)) continue;
      liveResults.delete(code);
      this.publishResultChange(ChangeAction.CHANGED, code);
    }
    for (const [code, odds] of liveBets) {
      for (const bet of odds.all()) if (!freshRecords.has(bet)) this.removeBet(code, bet);
    }
    this.updateSports(true);
    this.announceChanges();
  }

  private putHeader(header: LiveHeader, isPart: boolean): void {
    this.getOrCreateOdds(header.matchCode).clearChangeTimes();
    if (header.home) this.storeHeader(header);
    else this.removeMatch(header.matchCode);
    this.publishHeaderChange(isPart ? ChangeAction.CHANGED : null, header.matchCode);
  }

  private putBet(wire: WireBet, odds = this.getOrCreateOdds(requireMatchCode(wire.mc))): StoredBet {
    const matchCode = wire.mc;
    const events = this.betChanged.observed ? betEvents(parseBetObj(wire), odds) : null;
    const stored = odds.put(wire);
    this.freshRecords?.add(stored);
    if (isFinishedBet(stored)) this.finishedBets.set(stored, matchCode);
    this.bets.markChanged(matchCode);
    this.clock.update(stored.lastChangeTime);
    events?.forEach((event) => this.betChanged.next(event));
    return stored;
  }

  private putResult(result: LiveResult, isPart: boolean): void {
    this.storeResult(result);
    this.publishResultChange(isPart ? ChangeAction.CHANGED : null, result.matchCode);
  }

  private changeHeader(header: LiveHeader): void {
    const { matchCode, liveStatus } = header;
    const stored = this.data.liveHeaders.get(matchCode);
    if (stored && stored.lastChangeTime > header.lastChangeTime) return;

    let action: ChangeAction = ChangeAction.ADDED;
    if (!stored) {
      this.storeHeader(header);
    } else {
      const listingChanged =
        stored.showInLive !== header.showInLive ||
        stored.liveStatus !== liveStatus ||
        stored.bettingAllowed !== header.bettingAllowed;
      action = listingChanged ? ChangeAction.REMOVED : ChangeAction.CHANGED;
      // Don't copy `header`: that would replace its getter `hasLmt` with the current value.
      this.storeHeader(
        header.home
          ? Object.assign(header, { showInLive: !!header.showInLive })
          : { ...stored, bettingAllowed: false, showInLive: false, liveStatus },
      );
    }
    this.getOrCreateOdds(matchCode);
    this.publishHeaderChange(action, matchCode);
  }

  private changeBet(wire: WireBet): void {
    const odds = this.getOrCreateOdds(requireMatchCode(wire.mc));
    const storedTime = odds.changeTimeOf(wire.id);
    if (storedTime && storedTime > wire.lct) return;

    const { outcomes, values, specialValue } = this.putBet(wire, odds);
    if (!this.tipOddUpdated.observed) return;
    outcomes.forEach(({ betPickCode }, i) =>
      this.tipOddUpdated.next({ matchCode: wire.mc, betPickCode, oddValue: values[i]!, specialValue }),
    );
  }

  private changeResult(result: LiveResult): void {
    const stored = this.data.liveResults.get(result.matchCode);
    if (stored && stored.lastChangeTime > result.lastChangeTime) return;
    this.storeResult(result);
    this.publishResultChange(stored ? ChangeAction.CHANGED : ChangeAction.ADDED, result.matchCode);
  }

  private storeHeader(header: LiveHeader): void {
    this.data.liveHeaders.set(header.matchCode, header);
    this.freshRecords?.add(header);
    this.clock.update(header.lastChangeTime);
  }

  private storeResult(result: LiveResult): void {
    this.data.liveResults.set(result.matchCode, result);
    this.freshRecords?.add(result);
    this.clock.update(result.lastChangeTime);
  }

  private parseHeader(wire: WireHeader): LiveHeader {
    const header = requireValidRecord(parseHeaderObject(wire));
    const { trackers } = this;
    return {
      ...header,
      // A getter, because the first matches may arrive before the trackers are loaded.
      get hasLmt() {
        return trackers.lmtEnabled(header.brMatchId, header.sport);
      },
    };
  }

  private getOrCreateOdds(matchCode: number): MatchOdds {
    let odds = this.data.liveBets.get(matchCode);
    if (!odds) this.data.liveBets.set(matchCode, (odds = new MatchOdds(this.useBetPickAsKey)));
    return odds;
  }

  private publishHeaderChange(action: ChangeAction | null, matchCode: number): void {
    this.headers.markChanged(matchCode);
    this.isListChanged = true;
    if (action !== null) this.headerChanged.next({ action, matchCode });
  }

  private publishResultChange(action: ChangeAction | null, matchCode: number): void {
    this.results.markChanged(matchCode);
    if (action !== null) this.resultChanged.next({ action, matchCode });
  }

  private announceChanges(): void {
    for (const signals of [this.headers, this.results, this.bets]) signals.announceChanges();
    if (this.isListChanged) this.list.update((changes) => changes + 1);
    this.isListChanged = false;
  }

  private setSportsRunning(sports: SelectOption[]): void {
    this.data.sportRunningArray = sports.sort((a, b) => bySortValue(a.order, b.order));
    this.isListChanged = true;
    this.sportArrayChanged.next(true);
  }

  private cleanUp(): void {
    const removed = this.removeExpiredMatches();
    this.removeMatchesWithoutHeader();
    if (removed) this.updateSports();
    this.announceChanges();
  }

  private removeExpiredMatches(): boolean {
    const { liveHeaders, liveResults, liveBets } = this.data;
    const now = this.clock.now();
    const expired = [...liveHeaders]
      .filter(([code, header]) => isMatchExpired(header, liveResults.get(code), liveBets.get(code), now))
      .map(([code]) => code);
    for (const code of expired) this.removeMatch(code);
    return expired.length > 0;
  }

  /**
   * A bet or result that arrives after its match was removed would never be deleted. But it may also arrive
   * before its header, so it is removed only if the next clean-up still finds no header.
   */
  private removeMatchesWithoutHeader(): void {
    const { liveHeaders, liveResults, liveBets } = this.data;
    const orphans = new Set(
      [...liveResults.keys(), ...liveBets.keys()].filter((code) => !liveHeaders.has(code)),
    );
    for (const code of orphans) if (this.previousOrphans.has(code)) this.removeMatch(code);
    this.previousOrphans = orphans;
  }

  private removeFinishedOdds(): void {
    for (const [bet, matchCode] of this.finishedBets) if (isFinishedBet(bet)) this.removeBet(matchCode, bet);
    this.finishedBets.clear();
  }

  private removeBet(matchCode: number, bet: StoredBet): void {
    this.data.liveBets.get(matchCode)?.remove(bet);
    this.bets.markChanged(matchCode);
  }

  private removeMatch(matchCode: number): void {
    const { liveHeaders, liveResults, liveBets } = this.data;
    for (const records of [liveHeaders, liveResults, liveBets]) records.delete(matchCode);
    for (const signals of [this.headers, this.results, this.bets]) signals.markRemoved(matchCode);
    this.publishHeaderChange(ChangeAction.REMOVED, matchCode);
  }
}

/** Skips invalid records, so that the others are still applied. */
function forEachRecord<T>(
  records: WireRecords<T> | undefined,
  apply: (record: NonNullable<T>) => void,
): void {
  let invalidCount = 0;
  let firstError: unknown;
  for (const record of Object.values<T>(records ?? {})) {
    if (record == null) continue;
    try {
      apply(record);
    } catch (error) {
      if (invalidCount++ === 0) firstError = error;
    }
  }
  if (invalidCount)
    console.error(`Could not apply ${invalidCount} live records. The first error:`, firstError);
}

function requireValidRecord<T extends { readonly matchCode: number }>(record: T): T {
  requireMatchCode(record.matchCode);
  return record;
}

/** Throws if the match code is missing: such a record could never be found or removed. */
function requireMatchCode(matchCode: number | undefined): number {
  if (matchCode == null) throw new Error('A live record without a match code');
  return matchCode;
}

function betEvents(bet: LiveBet, odds: MatchOdds): BetChangeEvent[] {
  const { id: betId, matchCode, specialValue } = bet;
  const disabled = bet.liveBetStatus !== 'U' || !!bet.disabled;
  return Array.from(bet.odds, ([tipType, { oddValue: newOdd, betPickCode }]) => {
    const tt = odds.keyOf({ tipType, betPickCode });
    const action = odds.has(tt, specialValue) ? ChangeAction.CHANGED : ChangeAction.ADDED;
    return { action, matchCode, tt, betId, specialValue, disabled, newOdd };
  });
}
