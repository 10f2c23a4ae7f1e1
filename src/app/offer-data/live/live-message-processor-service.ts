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

/**
 * The live offer in memory, filled by the event stream. Every change replaces a record with a new one. The
 * `get…` methods read signals: a template, `computed` or `effect` that calls one runs again when the result may
 * have changed. The observables of single changes emit those of all matches.
 */
@Service()
export class LiveMessageProcessorService {
  private readonly trackers = inject(BetRadarLmtService);
  private readonly clock = inject(PlatformClock);
  private readonly useBetPickAsKey = inject(ParameterUtils).isIcParameterOn('useBetPickAsKey');

  /** Headers, results and odds by match code. */
  private readonly headers = new Map<number, LiveHeader>();
  private readonly results = new Map<number, LiveResult>();
  private readonly odds = new Map<number, MatchOdds>();
  private sports: readonly SelectOption[] = [];
  private runningSports: readonly SelectOption[] = [];
  /**
   * The records received since an init began to replace an existing offer. All others are removed when it ends.
   */
  private freshRecords: Set<LiveHeader | LiveResult | StoredBet> | null = null;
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
  private readonly headerSignals = new MatchSignals();
  private readonly resultSignals = new MatchSignals();
  private readonly oddsSignals = new MatchSignals();
  /** Changes with any header or sport, at most once per message. */
  private readonly listVersion = signal(0);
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
    if (!isPart) this.freshRecords = this.headers.size > 0 ? new Set() : null;
    if (message.liveSports) {
      this.setRunningSports(
        message.liveSports
          .filter(Boolean)
          .map(({ sport, sportSortValue }) => ({ value: sport, name: sport, order: sportSortValue })),
      );
    }
    forEachRecord(message.liveHeaders, (wire) => this.putHeader(this.parseHeader(wire), isPart));
    forEachRecord(message.liveBets, (wire) => this.putBet(wire, this.getOrCreateOdds(wire.mc)));
    forEachRecord(message.liveResults, (wire) => this.putResult(parseResultObject(wire), isPart));
    this.removeExpiredMatches();
    this.removeFinishedOdds();

    if (!isPart) {
      this.isListChanged = true;
      this.initProceeded.next(true);
    }
    this.announceChanges();
    // After a reconnect, only the missed parts are sent, without an end marker. Emit nevertheless, so that the bet
    // slip updates its odds.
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
    forEachRecord(results, (wire) => this.changeResult(parseResultObject(wire)));
    this.announceChanges();
  }

  /** Replaces a list only if its number of sports has changed, or if the whole offer is new. */
  updateSports(isAllNew = false): void {
    const headers = [...this.headers.values()];
    const all = sportsOf(headers);
    if (isAllNew || all.size !== this.sports.length) {
      this.sports = sportOptions(all).sort((a, b) => (a.order ?? 0) - (b.order ?? 0));
      this.isListChanged = true;
    }
    const running = sportsOf(headers.filter(isListed));
    if (isAllNew || running.size !== this.runningSports.length) {
      this.setRunningSports(sportOptions(running));
    }
  }

  sendInitEndMessageProceeded(proceeded: boolean): void {
    if (proceeded) this.removeStaleRecords();
    this.initEndProceeded.next(proceeded);
    this.isListChanged = true;
    this.announceChanges();
  }

  getLiveHeader(matchCode: number): LiveHeader | undefined {
    this.headerSignals.follow(matchCode);
    return this.headers.get(matchCode);
  }

  getLiveHeaders(): LiveHeader[] {
    this.listVersion();
    return [...this.headers.values()];
  }

  getLiveResults(matchCode: number): LiveResult | undefined {
    this.resultSignals.follow(matchCode);
    return this.results.get(matchCode);
  }

  /** Returns the time of the last change by bet id. Unlike the other methods, it reads no signal. */
  getLiveBets(matchCode: number): ReadonlyMap<number, number> | undefined {
    return this.odds.get(matchCode)?.changeTimes();
  }

  getLiveBetMap(matchCode: number): LiveOddsMap | undefined {
    this.oddsSignals.follow(matchCode);
    return this.odds.get(matchCode)?.read();
  }

  getSports(): readonly SelectOption[] {
    this.listVersion();
    return this.sports;
  }

  getSportsRunning(): readonly SelectOption[] {
    this.listVersion();
    return this.runningSports;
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
    this.listVersion();
    return this.initProceeded.value;
  }

  /** The offer arrives in parts. Until the first init has ended, missing matches may still arrive. */
  isLiveOfferComplete(): boolean {
    this.listVersion();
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
    const isStale = (record: LiveHeader | LiveResult | StoredBet) => !freshRecords.has(record);
    for (const [code, header] of this.headers) if (isStale(header)) this.removeMatch(code);
    for (const [code, result] of this.results) if (isStale(result)) this.removeResult(code);
    for (const [code, odds] of this.odds) {
      for (const bet of odds.getBets().filter(isStale)) this.removeBet(code, bet);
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

  private putBet(wire: WireBet, odds: MatchOdds): StoredBet {
    const matchCode = wire.mc;
    const events = this.betChanged.observed ? betEvents(parseBetObj(wire), odds) : null;
    const stored = odds.put(wire);
    this.freshRecords?.add(stored);
    if (isFinishedBet(stored)) this.finishedBets.set(stored, matchCode);
    this.oddsSignals.markChanged(matchCode);
    this.clock.update(stored.lastChangeTime);
    events?.forEach((event) => this.betChanged.next(event));
    return stored;
  }

  private putResult(result: LiveResult, isPart: boolean): void {
    this.storeResult(result);
    this.publishResultChange(isPart ? ChangeAction.CHANGED : null, result.matchCode);
  }

  private changeHeader(header: LiveHeader): void {
    const { matchCode } = header;
    const stored = this.headers.get(matchCode);
    if (stored && stored.lastChangeTime > header.lastChangeTime) return;
    const action = stored ? headerChange(stored, header) : ChangeAction.ADDED;
    this.storeHeader(stored ? updatedHeader(stored, header) : header);
    this.getOrCreateOdds(matchCode);
    this.publishHeaderChange(action, matchCode);
  }

  private changeBet(wire: WireBet): void {
    const odds = this.getOrCreateOdds(wire.mc);
    const storedTime = odds.changeTimeOf(wire.id);
    if (storedTime && storedTime > wire.lct) return;

    const { outcomes, values, specialValue } = this.putBet(wire, odds);
    if (!this.tipOddUpdated.observed) return;
    outcomes.forEach(({ betPickCode }, i) =>
      this.tipOddUpdated.next({ matchCode: wire.mc, betPickCode, oddValue: values[i]!, specialValue }),
    );
  }

  private changeResult(result: LiveResult): void {
    const stored = this.results.get(result.matchCode);
    if (stored && stored.lastChangeTime > result.lastChangeTime) return;
    this.storeResult(result);
    this.publishResultChange(stored ? ChangeAction.CHANGED : ChangeAction.ADDED, result.matchCode);
  }

  private storeHeader(header: LiveHeader): void {
    this.headers.set(header.matchCode, header);
    this.freshRecords?.add(header);
    this.clock.update(header.lastChangeTime);
  }

  private storeResult(result: LiveResult): void {
    this.results.set(result.matchCode, result);
    this.freshRecords?.add(result);
    this.clock.update(result.lastChangeTime);
  }

  private parseHeader(wire: WireHeader): LiveHeader {
    const header = parseHeaderObject(wire);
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
    let odds = this.odds.get(matchCode);
    if (!odds) {
      odds = new MatchOdds(this.useBetPickAsKey);
      this.odds.set(matchCode, odds);
    }
    return odds;
  }

  private publishHeaderChange(action: ChangeAction | null, matchCode: number): void {
    this.headerSignals.markChanged(matchCode);
    this.isListChanged = true;
    if (action !== null) this.headerChanged.next({ action, matchCode });
  }

  private publishResultChange(action: ChangeAction | null, matchCode: number): void {
    this.resultSignals.markChanged(matchCode);
    if (action !== null) this.resultChanged.next({ action, matchCode });
  }

  private announceChanges(): void {
    this.headerSignals.announceChanges();
    this.resultSignals.announceChanges();
    this.oddsSignals.announceChanges();
    if (this.isListChanged) this.listVersion.update((version) => version + 1);
    this.isListChanged = false;
  }

  private setRunningSports(sports: SelectOption[]): void {
    this.runningSports = sports.sort((a, b) => bySortValue(a.order, b.order));
    this.isListChanged = true;
    this.sportArrayChanged.next(true);
  }

  private cleanUp(): void {
    const removed = this.removeExpiredMatches();
    this.removeMatchesWithoutHeader();
    if (removed) this.updateSports();
    // Screens also read matches that are not in the store, such as those of past days.
    this.headerSignals.keepOnly(this.headers);
    this.resultSignals.keepOnly(this.results);
    this.oddsSignals.keepOnly(this.odds);
    this.announceChanges();
  }

  private removeExpiredMatches(): boolean {
    const now = this.clock.now();
    const count = this.headers.size;
    for (const [code, header] of this.headers) {
      if (isMatchExpired(header, this.results.get(code), this.odds.get(code), now)) this.removeMatch(code);
    }
    return this.headers.size < count;
  }

  /**
   * A bet or result that arrives after its match was removed would never be deleted. But it may also arrive
   * before its header, so it is removed only if the next clean-up still finds no header.
   */
  private removeMatchesWithoutHeader(): void {
    const codes = [...this.results.keys(), ...this.odds.keys()];
    const orphans = new Set(codes.filter((code) => !this.headers.has(code)));
    for (const code of orphans) if (this.previousOrphans.has(code)) this.removeMatch(code);
    this.previousOrphans = orphans;
  }

  private removeFinishedOdds(): void {
    for (const [bet, matchCode] of this.finishedBets) if (isFinishedBet(bet)) this.removeBet(matchCode, bet);
    this.finishedBets.clear();
  }

  private removeBet(matchCode: number, bet: StoredBet): void {
    this.odds.get(matchCode)?.remove(bet);
    this.oddsSignals.markChanged(matchCode);
  }

  private removeResult(matchCode: number): void {
    this.results.delete(matchCode);
    this.publishResultChange(ChangeAction.CHANGED, matchCode);
  }

  private removeMatch(matchCode: number): void {
    for (const records of [this.headers, this.results, this.odds]) records.delete(matchCode);
    this.resultSignals.markChanged(matchCode);
    this.oddsSignals.markChanged(matchCode);
    this.publishHeaderChange(ChangeAction.REMOVED, matchCode);
  }
}

/**
 * Skips invalid records, so that the others are still applied. A record without a match code is invalid, because
 * it could never be found or removed.
 */
function forEachRecord<T extends { readonly mc: number } | null>(
  records: WireRecords<T> | undefined,
  apply: (record: NonNullable<T>) => void,
): void {
  let invalidCount = 0;
  let firstError: unknown;
  for (const record of Object.values<T>(records ?? {})) {
    if (record == null) continue;
    try {
      if (record.mc == null) throw new Error('A live record without a match code');
      apply(record);
    } catch (error) {
      invalidCount++;
      firstError ??= error;
    }
  }
  if (invalidCount)
    console.error(`Could not apply ${invalidCount} live records. The first error:`, firstError);
}

/** Returns REMOVED if the match may have left the lists or come back to them. */
function headerChange(stored: LiveHeader, header: LiveHeader): ChangeAction {
  const isListingChanged =
    stored.showInLive !== header.showInLive ||
    stored.liveStatus !== header.liveStatus ||
    stored.bettingAllowed !== header.bettingAllowed;
  return isListingChanged ? ChangeAction.REMOVED : ChangeAction.CHANGED;
}

/** A match that was removed from the offer is sent without names. It keeps the stored ones, but is closed. */
function updatedHeader(stored: LiveHeader, header: LiveHeader): LiveHeader {
  const { home, liveStatus } = header;
  if (!home) return { ...stored, bettingAllowed: false, showInLive: false, liveStatus };
  // Don't copy `header`: that would replace its getter `hasLmt` with the current value.
  return Object.assign(header, { showInLive: !!header.showInLive });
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
