/*
 * Holds one draft of the bet slip and applies changes to it: tips, systems, hits, odds, messages
 * and copies of other tickets. A typical change edits the ticket in place, regenerates hits where
 * needed and ends in `calculateNumberOfCombinations`, which has `TicketMoney` fill in the amounts,
 * notifies the context and saves. Reading the store starts in the constructor, and nothing is
 * saved until that has ended. A timestamp, renewed by changes such as adding or removing tips,
 * decides which of two tabs has the newer slip.
 */
import { BehaviorSubject, type Observable } from 'rxjs';
import type { LiveHeader } from '../../offer-data/live/live-records';
import type { EsMatch } from '../../offer-data/prematch/es-match';
import { matchesOf } from '../../account/push-messages/result-topics';
import { hasBegun } from '../played/is-copyable';
import type { ITicket, ITicketMatch, ITicketSystem } from '../played/played-ticket';
import type { SelectedBonusInfo, ThresholdBonus } from './bonus-thresholds';
import { CombinationCalculator } from './combination-calculator';
import { type SlipParameters, limitOf } from './slip-parameters';
import { Ticket, readTicket, storeTicket } from './ticket';
import { type MatchMessage, TicketMatch } from './ticket-match';
import { TicketMoney } from './ticket-money';
import { FIX, POOL, TicketSystem, bySystemId } from './ticket-system';
import { Tip } from './tip';
import type { LiveBetInput, LiveTipInput, PrematchBetInput, PrematchTipInput } from './tip-inputs';

/** Storage on the device. */
export interface SlipStore {
  /**
   * Null or undefined means that nothing is stored under the key.
   */
  get(key: string): Promise<unknown>;
  /**
   * A rejection is only logged by the processor; the slip in memory stays as it is.
   */
  set(key: string, value: unknown): Promise<void>;
}

/** Dependencies of a processor. */
export interface SlipContext {
  readonly parameters: SlipParameters;
  readonly store: SlipStore;
  /**
   * Current time in milliseconds, used for timestamps and for deciding which matches have started.
   */
  readonly now: () => number;
  /**
   * Called after the amounts were calculated and saving was started, so not while a system still
   * lacks hits.
   */
  readonly onCalculated: () => void;
  /**
   * Called after every change of the slip, even if it can't be calculated yet. `haveTipsChanged`: tips were added
   * or removed.
   */
  readonly onChanged: (haveTipsChanged: boolean) => void;
}

/** Maximum number of tips per match. */
export interface TipLimits {
  readonly prematch: number;
  readonly live: number;
}

interface HitVariant {
  selected: boolean;
}

/** Longest time in milliseconds that a match can run after its kick-off. */
const LIVE_MATCH_DURATION = 7_200_000;

/**
 * Manages one draft of the slip: sorts tips into matches and systems, keeps the hits of every system, calculates
 * combinations and money after each change, and saves the slip on the device.
 */
export class TicketProcessor {
  /**
   * Replaced as a whole by loading, copying and starting a new slip, so a reference from
   * `getTicket` can become outdated.
   */
  private ticket: Ticket;
  /**
   * A separate copy that shares no objects with the current slip.
   */
  private lastTicket: Ticket | null = null;
  private variants: HitVariant[] = [];
  /**
   * Decides the hits after a removal: true applies the defaults of `generateDefaultHits`, false
   * requires all remaining matches.
   */
  private emptyDefaultHits = true;
  private disableMultibetForRegularTicket = false;
  /**
   * Used while the system mode is on, and then takes precedence over both the fixed part and the
   * pool.
   */
  private defaultSystemForAddedTip: string | null = null;
  /**
   * 0 leaves the hits to the user, 1 asks for one match, and a higher number asks for all matches
   * of the system.
   */
  private defaultHitForNewSystems = 0;

  private readonly parameters: SlipParameters;
  private readonly clearsMessages: boolean;
  private readonly money: TicketMoney;
  /**
   * A new subscriber gets the latest value at once, which is false at first.
   */
  private readonly tipRemoved = new BehaviorSubject(false);
  private readonly loaded = new BehaviorSubject(false);
  /** Loading the stored slip has ended. Saving earlier would overwrite it. */
  private isStoreRead = false;
  private readonly storeRead: Promise<void>;

  constructor(
    private readonly context: SlipContext,
    private readonly limits: TipLimits,
    private readonly draftIndex = 0,
  ) {
    const { parameters } = context;
    this.parameters = parameters;
    this.clearsMessages = parameters.isIcParameterOn('ticket.matchMessages.clearOnTipUpdate');
    // Passed as a function, so the parameter is looked up when the calculator asks and not once at
    // construction.
    const calculator = new CombinationCalculator(() =>
      parameters.isIcParameterOn('ticketMaxOddUpdateEnabled'),
    );
    this.money = new TicketMoney(parameters, calculator);
    // The slip must exist before loading starts, because reading is asynchronous and callers can
    // ask for the ticket in the meantime.
    this.ticket = this.emptyTicket();
    this.storeRead = this.loadTicket();
  }

  // Storage

  getStorageKey(): string {
    // The first draft has no number: drafts 0 and 1 are stored as "ticket" and "ticket1".
    return this.draftIndex ? `ticket${this.draftIndex}` : 'ticket';
  }

  /** Resolves when the stored slip is loaded, also if there is none or it can't be read. */
  whenStoreRead(): Promise<void> {
    return this.storeRead;
  }

  /**
   * Takes over the stored slip if the user has changed it in another tab since, and returns whether it did. If
   * another tab has stored an older slip instead, saves this one again.
   */
  async syncWithStorage(): Promise<boolean> {
    const stored = (await this.context.store.get(this.getStorageKey())) as Partial<Ticket> | null;
    // An empty store or a slip without a timestamp counts as the oldest possible.
    const { lastUpdateTmstmp: storedAt = 0 } = stored ?? {};
    // Another tab has written an older slip over this one. An incomplete system isn't written
    // back.
    if (storedAt < this.ticket.lastUpdateTmstmp && !this.hasEmptyHits()) this.saveTicketToStorage();
    // Equal timestamps mean that the other tab at most recalculated, so local changes that set no
    // timestamp, such as a toggled system, are kept.
    if (storedAt <= this.ticket.lastUpdateTmstmp) return false;
    await this.loadTicket();
    this.calculateNumberOfCombinations();
    return true;
  }

  hasReadStore(): boolean {
    return this.isStoreRead;
  }

  loadTicketFromStorage(stored: unknown): void {
    // If this throws, the former ticket stays in place. Expired tips are removed after the
    // assignment because `removeTip` works on the current ticket.
    this.ticket = readTicket(stored, this.context.now());
    this.removeExpiredTips();
    this.context.onChanged(true);
    // Emitted only when a stored slip was read; `whenStoreRead` also resolves if there was none.
    this.loaded.next(true);
  }

  saveTicketToStorage(): void {
    // Dropping the save is harmless while loading, because `loadTicket` saves once reading has
    // succeeded.
    if (!this.isStoreRead) return;
    this.context.store
      .set(this.getStorageKey(), storeTicket(this.ticket))
      .catch((error) => console.warn('Could not store the bet slip:', error));
  }

  getTicketLoadedFromStorageAsObs(): Observable<boolean> {
    return this.loaded.asObservable();
  }

  getTicketLoadedFromStorageAsValue(): boolean {
    return this.loaded.value;
  }

  // The slip and its copies

  getTicket(): Ticket {
    return this.ticket;
  }

  getLastTicket(): Ticket | null {
    return this.lastTicket;
  }

  newTicket(stake?: number | null): void {
    // Carries the former timestamp over, so that `refreshTmstmp` starts from it and not from the
    // one the new ticket was created with.
    const { lastUpdateTmstmp } = this.ticket;
    this.ticket = Object.assign(this.emptyTicket(stake), { lastUpdateTmstmp });
    this.ticket.refreshTmstmp(this.context.now());
    this.variants = [];
    this.context.onChanged(true);
    // Saves directly, without calculating.
    this.saveTicketToStorage();
  }

  copyTicketToLast(ticket: Ticket): void {
    this.lastTicket = this.copyOf(ticket);
  }

  /**
   * Does nothing if there is no last ticket. The copy keeps the uuid of the current slip, so it is the same bet
   * only if no new slip was started in between.
   */
  copyTicketFromLast(): void {
    if (!this.lastTicket) return;
    const { uuid, lastUpdateTmstmp } = this.ticket;
    // The identity and the timestamp come from the current slip, the content from the last one.
    this.ticket = Object.assign(this.copyOf(this.lastTicket), { uuid, lastUpdateTmstmp });
    this.ticket.refreshTmstmp(this.context.now());
    this.context.onChanged(true);
    this.saveTicketToStorage();
  }

  showPreviousTicket(): boolean {
    return !!this.lastTicket;
  }

  copyTicketFromITicket(played: ITicket): void {
    this.newTicket(played.payIn);
    this.ticket.systemSelected = this.isTicketSystem(played);
    // Counts the parts that are not fixed. A fixed part, a system and another fixed part become
    // the fixed part and system "1", as several fixed parts share one system.
    let numbered = 0;
    for (const playedSystem of played.ticketStatusSystem ?? []) {
      const isFix = isFixedPart(playedSystem);
      const system = this.getOrCreateSystem(isFix ? FIX : String(++numbered));
      for (const match of playedSystem.ticketStatusMatch ?? []) this.copyMatch(match, played.round, system);
      // Measured after copying, because matches without a usable tip were left out. Hits that can
      // no longer be reached go too: 2 and 3 with two copied matches leaves 2.
      const { size } = system.matches;
      system.hits = isFix ? [size] : (playedSystem.hits ?? []).filter((hit) => hit <= size);
      if (!size) this.ticket.systems.delete(system.id);
    }
    // Runs once the systems are complete, so that the removals adjust their hits and numbering.
    this.removeBegunMatches(played);
    this.context.onChanged(true);
    this.calculateNumberOfCombinations();
  }

  isTicketSystem({ ticketStatusSystem }: ITicket): boolean {
    // One part with a real choice of hits makes the whole ticket a system.
    return !!ticketStatusSystem?.some((system) => !isFixedPart(system));
  }

  // Queries

  /** If several systems contain the match, returns it from the last one. */
  getMatchFromTicket(matchCode: number): TicketMatch | null {
    return this.systemOf(matchCode)?.matches.get(matchCode) ?? null;
  }

  hasMatchInTicket(matchCode: number): boolean {
    return !!this.systemOf(matchCode);
  }

  hasTipTypeForMatch(matchCode: number, tipCode: number, specialValue?: string | null): boolean {
    return this.hasTip(matchCode, specialValue, ({ code }) => code === tipCode);
  }

  hasLiveBetPickCodeForMatch(
    matchCode: number,
    liveBetPickCode: number,
    specialValue?: string | null,
  ): boolean {
    return this.hasTip(matchCode, specialValue, (tip) => tip.liveBetPickCode === liveBetPickCode);
  }

  getTipFromTicketForMatch(match: TicketMatch, code: number): Tip | undefined {
    return match
      .getTipTypesAsArray()
      .find((tip) => (tip.isLive ? tip.liveBetPickCode : tip.betPickCode) === code);
  }

  hasLiveTip(): boolean {
    return this.tips().some((tip) => tip.isLive);
  }

  hasPrematchTip(): boolean {
    return this.tips().some((tip) => !tip.isLive);
  }

  hasNewOdd(): boolean {
    // A pending odd equal to the current one is not new.
    return this.tips().some((tip) => (tip.pendingOdd() ?? tip.odd) !== tip.odd);
  }

  hasEmptyHits(): boolean {
    return [...this.ticket.systems.values()].some(({ hits }) => !hits.length);
  }

  isSystemFix(): boolean {
    // An empty slip counts as fixed, since its first tip normally opens the fixed part.
    return !this.ticket.systems.size || this.ticket.systems.has(FIX);
  }

  getSystemIdForMatch(matchCode: number): string | null {
    // Takes the first system that contains the match, whereas `getMatchFromTicket` takes the last.
    return this.ticket.getSystemsAsArray().find(({ matches }) => matches.has(matchCode))?.id ?? null;
  }

  getMatchesForSystem(systemId: string): TicketMatch[] {
    return this.ticket.systems.get(systemId)?.getMatchesAsArray() ?? [];
  }

  isHitsChecked(index: number, system: TicketSystem): boolean {
    // The index starts at 0 and hits at 1: the first checkbox stands for one hit.
    return system.hits.includes(index + 1);
  }

  /**
   * Whether the slip has its maximum number of matches. Then no tip can be added, not even to one of these
   * matches.
   */
  isFull(): boolean {
    // If no maximum is configured, the slip is never full.
    return this.ticket.getMatchesAsArray().length >= limitOf(this.parameters, 'BET_MAX_BROJ_UTAKMICA');
  }

  // Tips

  addPrematchTip(match: EsMatch, bet: PrematchBetInput, tip: PrematchTipInput, isForFix: boolean): void {
    const newMatch = new TicketMatch().addPrematchData(match);
    this.addTip(newMatch, tip.tipTypeId, new Tip().addPrematchData(bet, tip), isForFix);
  }

  addLiveTip(match: LiveHeader, bet: LiveBetInput, tip: LiveTipInput, isForFix: boolean): void {
    const newMatch = new TicketMatch().addMatchLiveData(match);
    this.addTip(newMatch, tip.liveBetPickCode, new Tip().addMatchLiveData(bet, tip), isForFix);
  }

  removeTip(matchCode: number, tipKey: number): void {
    // Marks the change as the user's, so other tabs take it over.
    this.ticket.refreshTmstmp(this.context.now());
    // Visits all systems, because a match can be in several. The loop runs over an array, so
    // `dropSystem` can replace the map meanwhile.
    for (const system of this.ticket.getSystemsAsArray()) {
      const match = system.matches.get(matchCode);
      if (!match) continue;
      // Accepts the key of the tip in the map as well as a code that `keyOf` can translate, which
      // copied live tips need.
      match.tipTypes.delete(match.keyOf(tipKey) ?? tipKey);
      // A match without tips must not stay on the slip, nor a system without matches.
      if (!match.tipTypes.size) system.matches.delete(matchCode);
      if (system.matches.size) this.generateDefaultHitsOnRemove(system);
      else this.dropSystem(system);
    }
    this.context.onChanged(true);
    this.calculateNumberOfCombinations();
  }

  // Systems

  toggleSystem(): boolean {
    const fix = this.ticket.systems.get(FIX);
    if (this.ticket.systemSelected) {
      this.changeSystems(FIX);
      this.ticket.systemSelected = false;
      this.calculateNumberOfCombinations();
    } else if (fix && (fix.matches.size > 1 || this.disableMultibetForRegularTicket)) {
      this.changeSystems('1');
      this.ticket.systemSelected = true;
      this.calculateNumberOfCombinations();
    }
    return this.ticket.systemSelected;
  }

  /** Switches the system off if fewer than two matches are left. */
  endSystemIfTooSmall(): void {
    if (this.ticket.systemSelected && this.ticket.getMatchesAsArray().length < 2) this.toggleSystem();
  }

  /**
   * Runs `replaceTip`, then puts the matches back into their systems and restores the hits. Leaves the systems
   * alone if a match is no longer on the slip.
   */
  keepSystems(replaceTip: () => void): void {
    // Adding a tip sets the hits of its system back to the defaults, so replacing one would lose
    // the user's choice without this snapshot. It holds codes, since the match objects may be new
    // afterwards.
    const { systemSelected, systems } = this.ticket;
    const previousSystems = Array.from(systems.values(), ({ id, hits, matches }) => ({
      id,
      hits,
      codes: [...matches.keys()],
    }));
    replaceTip();
    const matches = new Map(this.ticket.getMatchesAsArray().map((match) => [match.code, match]));
    // Checked before anything is rebuilt, so the systems stay as `replaceTip` left them.
    if (!previousSystems.every(({ codes }) => codes.every((code) => matches.has(code)))) return;
    this.ticket.systemSelected = systemSelected;
    this.ticket.systems = new Map();
    for (const { id, hits, codes } of previousSystems) {
      const system = this.getOrCreateSystem(id);
      system.hits = hits;
      for (const code of codes) system.matches.set(code, matches.get(code)!);
    }
    this.calculateNumberOfCombinations();
  }

  changeSystems(systemId: string): TicketSystem {
    const system = new TicketSystem(systemId);
    // Collects the matches from the present systems, so it has to run before they are replaced
    // below. The hits depend on the number of matches and come after it.
    for (const match of this.ticket.getMatchesAsArray()) system.matches.set(match.code, match);
    this.generateDefaultHits(system);
    // A slip without matches has no systems at all, not an empty one.
    this.ticket.systems = new Map(system.matches.size ? [[systemId, system]] : []);
    return system;
  }

  clearSystems(): void {
    if (!this.ticket.getMatchesAsArray().length) return;
    this.changeSystems(FIX);
    this.calculateNumberOfCombinations();
  }

  moveMatch(targetId: string, sourceId: string, matchCode: number): void {
    const source = this.ticket.systems.get(sourceId);
    const match = source?.matches.get(matchCode);
    if (!source || !match) return;
    // Moving a match to its own system means taking it out into the pool.
    const target = this.getOrCreateSystem(targetId === sourceId ? POOL : targetId);
    target.matches.set(matchCode, match);
    source.matches.delete(matchCode);
    // Both systems have changed in size, so hits chosen by the user are replaced by the defaults:
    // a system with hit 2 is left without hits unless a default is set.
    this.generateDefaultHits(target);
    if (source.matches.size) this.generateDefaultHits(source);
    else this.dropSystem(source);
    this.calculateNumberOfCombinations();
  }

  createNewSystem(matchCodes: readonly number[], hits: readonly number[], newId: number): void {
    const fix = this.ticket.systems.get(FIX);
    if (!fix) return;
    // The number must be free, because a system with the same id would be replaced when this one
    // is stored.
    const system = new TicketSystem(String(newId));
    for (const code of matchCodes) {
      const match = this.getMatchFromTicket(code);
      if (!match) continue;
      system.matches.set(code, match);
      // The fixed part shrinks with each match, so its hit is regenerated to stay equal to its
      // size.
      fix.matches.delete(code);
      this.generateDefaultHits(fix);
    }
    system.hits = [...hits];
    this.ticket.systems.set(system.id, system);
    if (!fix.matches.size) this.ticket.systems.delete(FIX);
    this.calculateNumberOfCombinations();
  }

  updateSystem(hits: readonly number[], systemId: string): void {
    const system = this.ticket.systems.get(systemId);
    // Copies the hits, so later changes to the caller's array have no effect. Their range isn't
    // checked here: they must not exceed the number of matches.
    if (system) system.hits = [...hits];
    this.calculateNumberOfCombinations();
  }

  resetSystem(systemId: string): void {
    this.mergeSystem(systemId, FIX);
  }

  resetSystemToPool(systemId: string): void {
    this.mergeSystem(systemId, POOL);
  }

  /** Renumbers the systems without gaps. */
  shiftAndRenameSystems(): void {
    let numbered = 0;
    const systems = this.ticket.getSystemsAsArray();
    // Follows the order of ids as text. If "1" was dropped, "2" becomes "1"; the fixed part and
    // the pool keep their names.
    for (const system of systems) if (![FIX, POOL].includes(system.id)) system.id = String(++numbered);
    // The ids were changed on the systems themselves, so the map needs new keys to match them.
    this.ticket.systems = new Map(systems.map((system) => [system.id, system]));
  }

  selectedVariant(index: number): void {
    const variant = this.variants[index];
    if (variant) variant.selected = !variant.selected;
    this.calculateNumberOfCombinations();
  }

  getVariantTemp(): readonly HitVariant[] {
    return this.variants;
  }

  addVariants(system: TicketSystem): void {
    this.generateDefaultHits(system);
    // One unselected entry per match, so the index corresponds to the number of hits minus one.
    this.variants = system.getMatchesAsArray().map(() => ({ selected: false }));
  }

  setDefaultHitsLogic(emptyDefaultHits: boolean): void {
    this.emptyDefaultHits = emptyDefaultHits;
  }

  getDefaultHitsLogic(): boolean {
    return this.emptyDefaultHits;
  }

  setDisableMultibetForRegularTicket(disabled: boolean): void {
    this.disableMultibetForRegularTicket = disabled;
  }

  getDisableMultibetForRegularTicket(): boolean {
    return this.disableMultibetForRegularTicket;
  }

  setDefaultSystemForAddedTip(systemId: string | null): void {
    this.defaultSystemForAddedTip = systemId;
  }

  getDefaultSystemForAddedTip(): string | null {
    return this.defaultSystemForAddedTip;
  }

  setDefaultHitForNewSystems(hit: number): void {
    this.defaultHitForNewSystems = hit;
  }

  getDefaultHitForNewSystems(): number {
    return this.defaultHitForNewSystems;
  }

  // Odds and messages

  /**
   * Applies a live odd, or keeps it pending until the user accepts it. Ignores pre-match tips, which can have
   * the same code and keep their own odd.
   */
  updateNewLiveTipOnTicket(
    matchCode: number,
    tipKey: number,
    odd: number,
    specialValue: string | null | undefined,
    keepsPending: boolean,
  ): void {
    const match = this.getMatchFromTicket(matchCode);
    const tip = match?.tipOf(tipKey);
    // Compares with the pending odd if there is one, so repeating the same update doesn't trigger
    // another calculation and save.
    if (!match || !tip?.isLive || odd === (tip.pendingOdd() ?? tip.odd)) return;

    // An update without a special value applies to the tip as it is; one for a different special
    // value leaves its odds unchanged.
    if (!specialValue || specialValue === tip.specialValue) {
      if (!keepsPending) tip.odd = odd;
      // Keeping it pending leaves `odd` in force for the calculation. Applying it at once also
      // clears an older pending odd.
      tip.newOdd = keepsPending ? odd : null;
    }
    if (this.clearsMessages) match.clearMessagesAfterTipUpdate();
    this.calculateNumberOfCombinations();
  }

  oddCorrectionOnTicket(matchCode: number, betPickCode: number, odd: number): void {
    const match = this.getMatchFromTicket(matchCode);
    const tip = match && this.getTipFromTicketForMatch(match, betPickCode);
    // A correction sets no new timestamp, so other tabs don't treat it as a change by the user.
    if (!tip || tip.odd === odd) return;
    tip.odd = odd;
    this.calculateNumberOfCombinations();
  }

  acceptNewOdds(): void {
    for (const tip of this.tips()) {
      // Tips without a pending odd keep their current one.
      tip.odd = tip.pendingOdd() ?? tip.odd;
      tip.newOdd = null;
    }
    this.calculateNumberOfCombinations();
  }

  addMessage(matchCode: number, message: MatchMessage): void {
    this.getMatchFromTicket(matchCode)?.addMessage(message);
    // Messages don't affect the amounts and are not restored after a restart, so listeners are
    // told but nothing is calculated or saved.
    this.context.onChanged(false);
  }

  clearMessages(): void {
    for (const match of this.ticket.getMatchesAsArray()) match.clearMessages();
    this.context.onChanged(false);
  }

  removeMessageByIndex(matchCode: number, index: number): void {
    this.getMatchFromTicket(matchCode)?.removeMessageByIndex(index);
    this.context.onChanged(false);
  }

  /** Emits `true` if a match was left out of the copied ticket because it has started. */
  getRemoveTipInfoAsObs(): Observable<boolean> {
    return this.tipRemoved.asObservable();
  }

  publishRemoveTipInfo(removed: boolean): void {
    this.tipRemoved.next(removed);
  }

  // Money

  /** Does not calculate or save while the user still has to choose the hits of a system. */
  calculateNumberOfCombinations(): void {
    const isComplete = !this.hasEmptyHits();
    if (isComplete) this.money.recalculate(this.ticket);
    // Listeners hear of the change even if hits are missing; if not, the amounts are already up to
    // date.
    this.context.onChanged(false);
    if (!isComplete) return;
    this.saveTicketToStorage();
    this.context.onCalculated();
  }

  getBonusMap(): ReadonlyMap<number, ThresholdBonus> {
    return this.money.getBonusMap();
  }

  getSelectedBonusInfo(): SelectedBonusInfo {
    return this.money.getSelectedBonusInfo();
  }

  couldHaveNextBonus(percent: number | null | undefined): boolean {
    return this.money.couldHaveNextBonus(this.ticket, percent);
  }

  getNumberOfMatchesForBonus(smallestOdd: number): number {
    return this.money.getNumberOfMatchesForBonus(this.ticket, smallestOdd);
  }

  getMaxPayOut(): number {
    return this.money.getMaxPayOut(this.ticket);
  }

  private async loadTicket(): Promise<void> {
    try {
      const stored = await this.context.store.get(this.getStorageKey());
      if (stored != null) this.loadTicketFromStorage(stored);
      // Must be set before the save on the next line, which would otherwise be skipped. That save
      // also stores the removal of expired tips.
      this.isStoreRead = true;
      this.saveTicketToStorage();
    } catch (error) {
      // Keep the unreadable value in the storage until the slip changes.
      console.error('Could not read the stored bet slip:', error);
      // Allows later changes to be saved although reading failed.
      this.isStoreRead = true;
    }
    this.variants = [];
  }

  private emptyTicket(stake?: number | null): Ticket {
    // Uses `||`, so a stake of 0 also falls through: first to the default stake, then to the
    // minimum.
    const defaultStake =
      this.parameters.getParameterValue<number>('VUDO_DEFAULT_PAYIN') ||
      this.parameters.getParameterValue<number>('BET_MINIMALNA_UPLATA');
    return new Ticket(stake || defaultStake, this.context.now());
  }

  private copyOf(ticket: Ticket): Ticket {
    // Takes the route of saving and loading, with a deep clone in between, so that changing one
    // ticket can't reach the matches or tips of the other.
    return readTicket(structuredClone(storeTicket(ticket)), this.context.now());
  }

  private tips(): Tip[] {
    return this.ticket.getMatchesAsArray().flatMap((match) => match.getTipTypesAsArray());
  }

  private hasTip(
    matchCode: number,
    special: string | null | undefined,
    predicate: (tip: Tip) => boolean,
  ): boolean {
    // Null, undefined and an empty value are treated as the same absence of a special value.
    return !!this.getMatchFromTicket(matchCode)
      ?.getTipTypesAsArray()
      .some((tip) => predicate(tip) && (tip.handicapParam || 'NULL') === (special || 'NULL'));
  }

  private systemOf(matchCode: number): TicketSystem | undefined {
    let last: TicketSystem | undefined;
    // This runs for every changed live odd, so it avoids sorting: most slips have only one system.
    for (const system of this.ticket.systems.values()) {
      // A negative result puts `last` before `system`, so the system that sorts last wins,
      // whatever the order of the map.
      if (system.matches.has(matchCode) && (!last || bySystemId(last, system) < 0)) last = system;
    }
    return last;
  }

  private getOrCreateSystem(id: string): TicketSystem {
    const system = this.ticket.systems.get(id) ?? new TicketSystem(id);
    // Registers a new system while it is still empty; the caller has to fill it or remove it.
    this.ticket.systems.set(id, system);
    return system;
  }

  /** Adds a tip, or removes it if it is on the slip. `newMatch` is used only if its match is not on the slip. */
  private addTip(newMatch: TicketMatch, key: number, tip: Tip, isForFix: boolean): void {
    // Runs before the checks, so even a refused tip renews the timestamp.
    this.ticket.refreshTmstmp(this.context.now());
    // Written as a negation so that NaN is refused too.
    if (!(tip.odd > 1) || this.isFull()) return;

    const { code } = newMatch;
    // A match already on the slip stays in its system; the preferred target matters for new
    // matches only.
    const system = this.systemOf(code) ?? this.getOrCreateSystem(this.systemForNewMatch(isForFix));
    const match = system.matches.get(code) ?? newMatch;
    const existingKey = match.keyOf(key);
    if (existingKey !== undefined) {
      // The second tap on the same tip takes it off again, and its match too if that was the last
      // tip.
      this.removeTip(code, existingKey);
    } else {
      system.matches.set(code, match);
      const limit = tip.isLive ? this.limits.live : this.limits.prematch;
      // If a live match can have only one tip, `TicketService` then removes the former one.
      const hasRoom = match.tipTypes.size < limit || (tip.isLive && limit === 1);
      if (hasRoom) match.tipTypes.set(key, tip);
    }
    // Also resets the hits when a tip joins an existing match. `keepSystems` can restore them for
    // a replacement.
    this.generateDefaultHits(system);
    this.context.onChanged(true);
    this.calculateNumberOfCombinations();
  }

  private systemForNewMatch(isForFix: boolean): string {
    const { systemSelected } = this.ticket;
    if (systemSelected && this.defaultSystemForAddedTip) return this.defaultSystemForAddedTip;
    // In system mode a new match waits in the pool unless it is meant for the fixed part. Without
    // system mode there is just the fixed part.
    return systemSelected && !isForFix ? POOL : FIX;
  }

  private generateDefaultHits(system: TicketSystem): void {
    const { size } = system.matches;
    const chosen = this.defaultHitForNewSystems;
    // The fixed part needs all its matches: three give [3]. For another system of three, a default
    // of 0 gives no hits, 1 gives [1] and 5 gives [3].
    if (system.id === FIX) system.hits = [size];
    else system.hits = chosen > 0 ? [chosen > 1 ? size : 1] : [];
  }

  private generateDefaultHitsOnRemove(system: TicketSystem): void {
    if (this.emptyDefaultHits) this.generateDefaultHits(system);
    else system.hits = [system.matches.size];
  }

  private dropSystem(system: TicketSystem): void {
    this.ticket.systems.delete(system.id);
    // Closes the gap in the numbering that the deleted system left.
    this.shiftAndRenameSystems();
  }

  private mergeSystem(systemId: string, targetId: string): void {
    const system = this.ticket.systems.get(systemId);
    if (!system || systemId === targetId) return;
    const target = this.getOrCreateSystem(targetId);
    // If both systems contain the match, the one from the merged system replaces the one in the
    // target.
    for (const [code, match] of system.matches) target.matches.set(code, match);
    this.generateDefaultHits(target);
    this.dropSystem(system);
    this.calculateNumberOfCombinations();
  }

  /** Removes pre-match tips after the kick-off, and live tips when the match must be over. */
  private removeExpiredTips(): void {
    const now = this.context.now();
    for (const match of this.ticket.getMatchesAsArray()) {
      // Iterates over a copy, since `removeTip` deletes from this map.
      for (const [key, tip] of [...match.tipTypes]) {
        // Without a kick-off time a tip doesn't expire. With a kick-off at 18:00, a pre-match tip
        // goes right after 18:00 and a live tip right after 20:00.
        const end = (match.kickOffTime ?? Infinity) + (tip.isLive ? LIVE_MATCH_DURATION : 0);
        if (end < now) this.removeTip(match.code, key);
      }
    }
    // Waits until the expired tips are gone, because only then is the number of remaining matches
    // known.
    this.endSystemIfTooSmall();
  }

  private copyMatch(played: ITicketMatch, round: number | null | undefined, { matches }: TicketSystem): void {
    // Reuses a match that an earlier part put into the same system, so its tips are joined.
    const match = matches.get(played.code) ?? new TicketMatch().addCopyData(played, round);
    for (const tip of played.ticketStatusTipType ?? []) {
      const copy = new Tip().addCopyData(tip, this.parameters);
      // A tip for which no code could be determined has no key and is left out. A match left
      // without tips is not added below.
      if (copy.code !== undefined) match.tipTypes.set(copy.code, copy);
    }
    if (match.tipTypes.size) matches.set(match.code, match);
  }

  /** Removes copied matches that have started. */
  private removeBegunMatches(played: ITicket): void {
    for (const match of matchesOf(played)) {
      const copy = this.getMatchFromTicket(match.code);
      // The start is judged by the played match; one that was not copied needs no removal.
      if (!copy || !hasBegun(match, this.context.now())) continue;
      for (const key of [...copy.tipTypes.keys()]) this.removeTip(match.code, key);
      // Published once per match, however many tips it had.
      this.publishRemoveTipInfo(true);
    }
    this.endSystemIfTooSmall();
  }
}

/** Whether all matches of a played system had to win. */
function isFixedPart({ hits, ticketStatusMatch }: ITicketSystem): boolean {
  // A hit of 2 with two matches is fixed, 2 of three is not, and neither is a part with several
  // hits or without any.
  return hits?.length === 1 && hits[0] === ticketStatusMatch?.length;
}
