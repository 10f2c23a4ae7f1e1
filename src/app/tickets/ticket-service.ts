import { Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import {
  BehaviorSubject,
  EMPTY,
  type Observable,
  Subject,
  distinctUntilChanged,
  filter,
  merge,
  switchMap,
} from 'rxjs';
import type { Gift } from '../account/promotions/gift';
import { GiftService } from '../account/promotions/gift-service';
import { BufferedSubject } from '../core/hubs/buffered-subject';
import { TicketHelperService } from '../core/hubs/ticket-helper-service';
import { ToastEventType, ToastService } from '../core/hubs/toast-service';
import { PlatformClock } from '../core/requests/platform-clock';
import { ParameterUtils } from '../core/settings/parameter-utils';
import { ParametersService } from '../core/settings/parameters-service';
import { BalanceService } from '../core/user/balance-service';
import type { BetPickGroup } from '../offer-data/catalogue/bet-pick-catalogue';
import {
  LiveMessageProcessorService,
  type LiveTipOddUpdate,
} from '../offer-data/live/live-message-processor-service';
import type { LiveHeader } from '../offer-data/live/live-records';
import type { EsMatch } from '../offer-data/prematch/es-match';
import { stepDown, stepUp, parseSteps } from '../shared-ui/money-steps';
import { TicketAuthHelperService } from './authorisation/ticket-auth-helper-service';
import { PrepayoutHelperService } from './cash-out/prepayout-helper-service';
import { OfferTips } from './offer-tips';
import { type PayInOptions, PayInService } from './pay-in/pay-in-service';
import type { ITicket } from './played/played-ticket';
import { isCopyable } from './played/is-copyable';
import { giftForSlip } from './slip/gift-for-slip';
import { limitOf } from './slip/slip-parameters';
import type { Ticket } from './slip/ticket';
import type { MatchMessage, TicketMatch } from './slip/ticket-match';
import type { TicketProcessor } from './slip/ticket-processor';
import type { LiveTipInput, PrematchTipInput } from './slip/tip-inputs';
import { TicketDrafts } from './ticket-drafts';
import {
  type ChangedTipInfo,
  type LoadingRequest,
  type MenuCommand,
  type NavigationCommand,
  type TicketAnalyticsEvent,
  TicketKind,
  TipChange,
  type TipChangeEvent,
  type TipListPosition,
} from './ticket-events';

const AUTO_ACCEPT = 'autoAcceptLiveOddChange';
const IDLE_CHECK_INTERVAL = 10_000;
/** A slip is cleared if it has not been changed for this time in milliseconds. */
const IDLE_TIMEOUT = 3_600_000;

/** A tapped odd that is to be added to the slip. */
interface TappedTip {
  readonly match: EsMatch | LiveHeader;
  /** Key of the tip in its match. */
  readonly key: number;
  readonly odd: number;
  readonly tip: PrematchTipInput | LiveTipInput;
  readonly label: string;
  readonly position?: TipListPosition;
  add(processor: TicketProcessor): void;
}

/**
 * The API of the bet slip: changes its tips, stake and odds, pays it in and publishes the results. It does not
 * show anything itself.
 */
@Service()
export class TicketService {
  private readonly drafts = inject(TicketDrafts);
  private readonly payIns = inject(PayInService);
  private readonly offerTips = inject(OfferTips);
  private readonly live = inject(LiveMessageProcessorService);
  private readonly parameters = inject(ParameterUtils);
  private readonly gifts = inject(GiftService);
  private readonly balances = inject(BalanceService);
  private readonly toasts = inject(ToastService);
  private readonly translate = inject(TranslateService);
  private readonly clock = inject(PlatformClock);

  private readonly changedTips = new BufferedSubject<ChangedTipInfo>();
  private readonly prematchMatches = new Subject<EsMatch>();
  private readonly gift = new BehaviorSubject<Gift | null>(null);
  private autoAcceptLiveOddChange = localStorage.getItem(AUTO_ACCEPT) === 'true';
  private loadingDialogActive = false;
  /** Whether the slip may have missed changed odds. */
  private hasMissedOdds = false;

  constructor() {
    localStorage.setItem(AUTO_ACCEPT, String(this.autoAcceptLiveOddChange));
    const authorisation = inject(TicketAuthHelperService);
    inject(TicketHelperService)
      .getCopyTicketSubject()
      .subscribe(() => this.copyTicketFromLast());
    // Up to a thousand odds change per second, so don't listen to them while the slip is empty.
    const updates = this.drafts.hasTips.pipe(
      distinctUntilChanged(),
      switchMap((hasTips) => (hasTips ? this.live.getUpdateNewLiveTipOnTicketObservable() : EMPTY)),
    );
    updates.subscribe((update) => {
      if (!this.acceptsOddUpdates()) return;
      if (this.hasMissedOdds) this.applyMissedOdds();
      this.applyLiveOdd(update);
    });
    // Odds may have changed while the connection was lost, the client was closed or another draft was shown.
    merge(
      this.live.getInitEndMessageProceededObservable().pipe(filter(Boolean)),
      this.drafts.fromActiveDraft((processor) => processor.getTicketLoadedFromStorageAsObs()),
      this.drafts.ticketCopied,
    ).subscribe(() => this.applyMissedOdds());
    merge(this.gifts.getGiftsAsObservable(), this.drafts.tipChanged, this.drafts.switched).subscribe(() =>
      this.gift.next(giftForSlip(this.gifts.gifts, this.getTicket())),
    );
    inject(ParametersService)
      .coParametersUpdated()
      .subscribe(() => this.calculateNumberOfCombinations());
    setInterval(() => void this.clearIdleSlip(), IDLE_CHECK_INTERVAL);
    merge(
      inject(PrepayoutHelperService).loadingSubscribe(),
      this.loadingSubscribe(),
      authorisation.loadingSubscribe(),
    ).subscribe(({ status }) => (this.loadingDialogActive = status));
  }

  // Tips

  /** `specialValue` is "NULL" if the market has none. */
  addPrematchTipToTicket(
    tipTypeId: number,
    oddValue: number | null,
    specialValue: string,
    match: EsMatch,
    isForFix = true,
    group?: BetPickGroup | null,
    position?: TipListPosition,
  ): void {
    if (oddValue === null) return;
    const input = this.offerTips.prematch(tipTypeId, oddValue, specialValue, match, group);
    if (!input) return;
    this.toggleTip({
      match,
      key: tipTypeId,
      odd: oddValue,
      tip: input.tip,
      label: this.offerTips.labelOf(tipTypeId, specialValue, match, false),
      position,
      add: (processor) => processor.addPrematchTip(match, input.bet, input.tip, isForFix),
    });
    this.publishRemoveTipInfo(false);
  }

  /** Uses the current odd of the live offer. */
  addLiveTipToTicket(
    tipTypeCode: number,
    specialValue: string,
    match: LiveHeader,
    isForFix = true,
    group?: BetPickGroup | null,
    position?: TipListPosition,
  ): void {
    const input = this.offerTips.ofLive(tipTypeCode, specialValue, match, group);
    if (!input) return;
    this.publishRemoveTipInfo(false);
    this.toggleTip({
      match,
      key: input.tip.liveBetPickCode,
      odd: input.tip.oddValue,
      tip: input.tip,
      label: this.offerTips.labelOf(tipTypeCode, specialValue, match, true),
      position,
      add: (processor) => processor.addLiveTip(match, input.bet, input.tip, isForFix),
    });
  }

  removeTip(
    matchCode: number,
    tipKey: number,
    removed?: { readonly match: TicketMatch; readonly tipInfo: object; readonly matchIndexFromList?: number },
  ): void {
    if (!this.drafts.isPayinAllowed) return;
    if (removed) {
      const matchIndexFromList = this.getTicket()
        .getMatchesAsArray()
        .findIndex(({ code }) => code === matchCode);
      const match = { ...removed.match, matchCode };
      this.changedTips.next({ match, isTipAdded: false, tipInfo: removed.tipInfo, matchIndexFromList });
    }
    const event = { tipTypeId: tipKey, matchCode, change: TipChange.TIP_REMOVED };
    this.drafts.betEvents.next(event);
    this.processor.removeTip(matchCode, tipKey);
    this.processor.endSystemIfTooSmall();
    this.drafts.tipChanged.next(event);
  }

  /** Removes pre-match tips whose match has started, and live tips whose match is over. */
  removeExpiredTipsFromTicket(): void {
    const now = this.clock.now();
    for (const match of this.getTicket().getMatchesAsArray()) {
      const hasBegun = !!match.kickOffTime && match.kickOffTime < now;
      const header = this.live.getLiveHeaderByMatchId(match.id ?? 0);
      const isOver = !header || header.liveStatus === 'FINISHED';
      for (const [key, tip] of [...match.tipTypes]) {
        if (tip.isLive ? isOver : hasBegun) this.removeTip(match.code, key);
      }
    }
  }

  // The slip and its drafts

  getTicket(): Ticket {
    return this.drafts.reactiveProcessor().getTicket();
  }

  newTicket(): void {
    if (this.drafts.isPayinAllowed) this.drafts.newTicket();
  }

  copyTicketFromLast(): void {
    this.drafts.copyTicketFromLast();
  }

  copyTicketFromITicket(played: ITicket, checkFixInSystem = true): void {
    if (!this.drafts.isPayinAllowed) return;
    if (played.ticketSubtype === 'SYSTEM') this.drafts.copiedKinds.next(TicketKind.SYSTEM);
    this.processor.copyTicketFromITicket(played);
    this.drafts.announceCopy({ checkFixInSystem });
    if (this.parameters.isIcParameterOn('shouldRemoveTipsFromExpiredMatches')) {
      this.removeExpiredTipsFromTicket();
    }
    this.drafts.ticketCopied.next();
  }

  /** Whether a played ticket still contains a match that can be bet on again. */
  checkTicketForCopy(played: ITicket): boolean {
    return isCopyable(played, this.clock.now());
  }

  getNumOfTickets(): number {
    return this.drafts.all.length;
  }

  getActiveTicketIndex(): number {
    return this.drafts.getActiveTicketIndex();
  }

  changeActiveTicket(index: number): void {
    this.drafts.changeActiveTicket(index);
  }

  getMatchFromTicket(matchCode: number): TicketMatch | null {
    return this.drafts.reactiveProcessor().getMatchFromTicket(matchCode);
  }

  hasMatchInTicket(matchCode: number): boolean {
    return this.drafts.reactiveProcessor('tips').hasMatchInTicket(matchCode);
  }

  hasTipTypeForMatch(matchCode: number, tipCode: number, specialValue?: string | null): boolean {
    return this.drafts.reactiveProcessor('tips').hasTipTypeForMatch(matchCode, tipCode, specialValue);
  }

  hasLiveBetPickCodeForMatch(
    matchCode: number,
    liveBetPickCode: number,
    specialValue?: string | null,
  ): boolean {
    return this.drafts
      .reactiveProcessor('tips')
      .hasLiveBetPickCodeForMatch(matchCode, liveBetPickCode, specialValue);
  }

  hasLiveTip(): boolean {
    return this.drafts.reactiveProcessor('tips').hasLiveTip();
  }

  hasEmptyHits(): boolean {
    return this.drafts.reactiveProcessor().hasEmptyHits();
  }

  // Systems

  isSystemSelected(): boolean {
    return this.getTicket().systemSelected;
  }

  toggleSystem(on: boolean): void {
    if (on !== this.isSystemSelected()) this.change((processor) => processor.toggleSystem());
  }

  isHitSelected(systemId: string, hit: number): boolean {
    return !!this.getTicket().systems.get(systemId)?.hits.includes(hit);
  }

  /** Adds or removes a hit, but never removes the last one of a system. */
  toogleHit(systemId: string, hit: number): void {
    const system = this.getTicket().systems.get(systemId);
    if (!system) return;
    const others = system.hits.filter((other) => other !== hit);
    if (others.length === system.hits.length) this.updateSystem([...others, hit], systemId);
    else if (others.length) this.updateSystem(others, systemId);
  }

  createNewSystem(matchCodes: readonly number[], hits: readonly number[]): void {
    const { size } = this.getTicket().systems;
    this.change((processor) => processor.createNewSystem(matchCodes, hits, size));
  }

  updateSystem(hits: readonly number[], systemId: string): void {
    this.change((processor) => processor.updateSystem(hits, systemId));
  }

  clearSystems(): void {
    this.change((processor) => processor.clearSystems());
  }

  resetSystem(systemId: string): void {
    this.change((processor) => processor.resetSystem(systemId));
  }

  resetSystemToPool(systemId: string): void {
    this.change((processor) => processor.resetSystemToPool(systemId));
  }

  moveMatch(targetId: string, sourceId: string, matchCode: number): void {
    this.change((processor) => processor.moveMatch(targetId, sourceId, matchCode));
  }

  getMatchesForSystem(systemId: string): TicketMatch[] {
    return this.drafts.reactiveProcessor().getMatchesForSystem(systemId);
  }

  calculateNumberOfCombinations(): void {
    this.processor.calculateNumberOfCombinations();
  }

  setDefaultHitsLogic(emptyDefaultHits: boolean): void {
    this.processor.setDefaultHitsLogic(emptyDefaultHits);
  }

  getDefaultHitsLogic(): boolean {
    return this.processor.getDefaultHitsLogic();
  }

  // Odds

  updateAutoAcceptLiveOddChange(accepts: boolean): void {
    this.autoAcceptLiveOddChange = accepts;
    localStorage.setItem(AUTO_ACCEPT, String(accepts));
    if (accepts) this.acceptNewOdds();
  }

  getAutoAcceptLiveOddChange(): boolean {
    return this.autoAcceptLiveOddChange;
  }

  acceptNewOdds(): void {
    this.processor.acceptNewOdds();
  }

  hasNewOdd(): boolean {
    return this.drafts.reactiveProcessor().hasNewOdd();
  }

  /** Also updates the pending odds, which can be older than the odd that the user accepts. */
  oddCorrectionOnTicket(matchCode: number, betPickCode: number, odd: number): void {
    this.processor.oddCorrectionOnTicket(matchCode, betPickCode, odd);
    this.applyMissedOdds();
  }

  removeMessageByIndex(matchCode: number, index: number): void {
    this.processor.removeMessageByIndex(matchCode, index);
  }

  /** Whether the slip offers to accept changed odds: always, never, or only with pre-match or with live tips. */
  showAcceptOdds(): boolean {
    switch (this.acceptOddsConfig()) {
      case 0:
        return true;
      case 1:
        return this.processor.hasPrematchTip();
      case 2:
        return this.processor.hasLiveTip();
      default:
        return false;
    }
  }

  acceptOddsTranslation(): string {
    switch (this.acceptOddsConfig()) {
      case 1:
        return this.translate.instant('ticket.authTicket.accept_only_prematch_changes');
      case 2:
        return this.translate.instant('ticket.authTicket.accept_only_live_changes');
      case 3:
        return '';
      default:
        return this.translate.instant('ticket.authTicket.accept_changes');
    }
  }

  // Gifts

  /** Whether a gift can pay the slip, which must have a single combination. `forced` skips this condition. */
  hasGift(forced = false): boolean {
    return !!this.gift.value && (forced || this.getTicket().noOfCombinations === 1);
  }

  getTicketGift(): Gift | null {
    return this.gift.value;
  }

  getTicketGiftAsObservable(): Observable<Gift | null> {
    return this.gift.asObservable();
  }

  clearGiftStake(): void {
    this.payIns.clearGiftStake();
  }

  // The stake

  increasePayin(): void {
    this.setStake((stake) => stepUp(this.stakeSteps(), stake));
  }

  decreasePayin(): void {
    this.setStake((stake) => stepDown(this.stakeSteps(), stake));
  }

  /** Sets the stake. With `gift`, marks it as paid by this gift until the user changes it. */
  payInChange(text: string | number | null | undefined, gift?: Gift | null): void {
    const amount = Number.parseFloat(String(text ?? ''));
    if (!Number.isNaN(amount)) this.setStake(() => amount, gift?.uuid);
  }

  correctPayin(value: number | null | undefined): void {
    const least = this.minStake();
    this.setStake((stake) => (!value || value < least ? least : stake));
  }

  increasePayinWithUserBalance(fromFreebet: boolean): void {
    this.setStake((stake) => this.limitToBalance(stepUp(this.stakeSteps(), stake), fromFreebet));
  }

  correctPayinInput(fromFreebet = false): void {
    this.setStake((stake) => this.limitToBalance(stake, fromFreebet));
  }

  getIncreasePayinSteps(): string[] {
    return this.stakeSteps().map(String);
  }

  // The pay-in

  get saveTicketInProgress(): boolean {
    return this.drafts.saveTicketInProgress;
  }

  saveTicket(
    freeBet: boolean,
    acceptChanges: boolean,
    isBetBuilder: boolean,
    retryTicketAuthId?: string | number | null,
    useGift = false,
    provider?: PayInOptions['provider'],
  ): void {
    const giftUuid = useGift && this.hasGift() ? this.gift.value!.uuid : null;
    this.payIns.saveTicket({ freeBet, acceptChanges, isBetBuilder, retryTicketAuthId, giftUuid, provider });
  }

  saveExpressTicket(): void {
    this.payIns.saveExpressTicket();
  }

  formatExpressTicketDate(time: number): string {
    return this.payIns.formatExpressTicketDate(time);
  }

  // Events

  getTicketTipChangedObservable(): Observable<TipChangeEvent | null> {
    return this.drafts.tipChanged.asObservable();
  }

  getChangedTipInfoObservable(): Observable<ChangedTipInfo> {
    return this.changedTips.asObservable();
  }

  /** Emits the match of each added pre-match tip, for a third-party tracker. */
  getPrematchMatchObservable(): Observable<EsMatch> {
    return this.prematchMatches.asObservable();
  }

  getNewTicketObservable(): Observable<void> {
    return this.drafts.newTickets.asObservable();
  }

  getBetBuilderNewTicketObservable(): Observable<void> {
    return this.drafts.betBuilderNewTickets.asObservable();
  }

  getTicketCopiedObservable(): Observable<void> {
    return this.drafts.ticketCopied.asObservable();
  }

  getCopiedTicketTypeAsObservable(): Observable<TicketKind> {
    return this.drafts.copiedKinds.asObservable();
  }

  getActiveTicketSwitch(): Observable<void> {
    return this.drafts.switched.asObservable();
  }

  getAnalyticsBetEventObservable(): Observable<TipChangeEvent> {
    return this.drafts.betEvents.asObservable();
  }

  calcNumOfCombosAftermathObservable(): Observable<void> {
    return this.drafts.calculated.asObservable();
  }

  getRemoveTipInfoAsObs(): Observable<boolean> {
    return this.drafts.fromActiveDraft((processor) => processor.getRemoveTipInfoAsObs());
  }

  publishRemoveTipInfo(removed: boolean): void {
    this.processor.publishRemoveTipInfo(removed);
  }

  loadingSubscribe(): Observable<LoadingRequest> {
    return this.payIns.loading.asObservable();
  }

  menuSubscribe(): Observable<MenuCommand> {
    return this.payIns.menus.asObservable();
  }

  navigateSubscribe(): Observable<NavigationCommand> {
    return this.payIns.navigation.asObservable();
  }

  resultNotificationSubscribe(): Observable<{ readonly currentTicketUuid: string }> {
    return this.payIns.accepted.asObservable();
  }

  getTicketPayedInSuccessfully(): Observable<Partial<Ticket>> {
    return this.payIns.paid.asObservable();
  }

  getScrollToTicketMatchSubjectObservable(): Observable<number> {
    return this.payIns.refusedMatch.asObservable();
  }

  getTicketMassagesChangedSubjectObservable(): Observable<Ticket | null> {
    return this.payIns.messagesChanged.asObservable();
  }

  getAnalyticsTicketEventObservable(): Observable<TicketAnalyticsEvent> {
    return this.payIns.analytics.asObservable();
  }

  backSubscribe(): Observable<'back'> {
    return this.payIns.back.asObservable();
  }

  clearReferralTicketSubjectSubscribe(): Observable<void> {
    return this.payIns.clearReferral.asObservable();
  }

  addMessage(matchCode: number, message: MatchMessage): void {
    this.processor.addMessage(matchCode, message);
  }

  private get processor(): TicketProcessor {
    return this.drafts.processor;
  }

  /** Changes the slip unless it is being paid in. The new timestamp makes other tabs take over the change. */
  private change(make: (processor: TicketProcessor) => void): void {
    if (!this.drafts.isPayinAllowed) return;
    this.getTicket().refreshTmstmp(this.clock.now());
    make(this.processor);
  }

  /**
   * Adds a tip, or removes it on the second tap. A tap on another special value replaces the tip, and so does a
   * tap on the live odd if the tip was a pre-match one.
   */
  private toggleTip(tapped: TappedTip): void {
    const { processor } = this;
    // Wait until the stored slip is loaded, because it replaces the current one.
    if (!processor.hasReadStore()) return void processor.whenStoreRead().then(() => this.toggleTip(tapped));
    if (!this.drafts.isPayinAllowed) return;
    const { match, key, tip } = tapped;
    const currentMatch = processor.getMatchFromTicket(match.matchCode);
    const currentTip = currentMatch?.tipOf(key);
    if (!currentMatch || !currentTip) return this.addTip(tapped, !!currentMatch);

    const isSameTip = currentTip.specialValue === tip.specialValue && (currentTip.isLive || !tip.isLive);
    if (!isSameTip) return this.replaceTip(tapped, currentMatch);
    this.announceTappedTip(tapped, false);
    this.removeTip(match.matchCode, key);
  }

  private addTip(tapped: TappedTip, isMatchOnSlip: boolean): void {
    const { match, key, tip } = tapped;
    const event = { tipTypeId: key, matchCode: match.matchCode, change: TipChange.TIP_ADDED };
    if (tip.isLive && isMatchOnSlip && this.drafts.liveTipsPerMatch === 1) this.addAsOnlyTip(tapped);
    else this.addWithToast(tapped);
    this.drafts.betEvents.next(event);
    if (!tip.isLive) this.prematchMatches.next(match as EsMatch);
    this.drafts.tipChanged.next(event);
    this.announceTappedTip(tapped, true);
  }

  /** Keeps the old tip if the new one is closed or has no room. */
  private replaceTip(tapped: TappedTip, currentMatch: TicketMatch): void {
    const { match, key, odd, tip } = tapped;
    if (!(odd > 1)) return;
    if (!this.canReplaceTipOf(currentMatch)) return this.showFullToast();
    this.announceTappedTip(tapped, false);
    const event = { tipTypeId: key, matchCode: match.matchCode, change: TipChange.TIP_REMOVED };
    this.drafts.betEvents.next(event);
    this.processor.keepSystems(() => {
      this.processor.removeTip(match.matchCode, key);
      this.addWithToast(tapped);
      if (tip.isLive && this.drafts.liveTipsPerMatch === 1) this.removeOthers(tapped);
    });
    // One event for the removal and one for the replacement. Both wait until the new tip is on the slip, because
    // an empty slip would end the use of a gift.
    this.drafts.tipChanged.next(event);
    this.drafts.tipChanged.next(event);
  }

  private announceTappedTip({ match, tip, position }: TappedTip, isTipAdded: boolean): void {
    if (position) this.changedTips.next({ match, isTipAdded, tipInfo: tip, ...position });
  }

  /** Adds the tip, then removes the other tips of its match. */
  private addAsOnlyTip(tapped: TappedTip): void {
    this.processor.keepSystems(() => {
      this.addWithToast(tapped);
      this.removeOthers(tapped);
    });
    this.publishRemoveTipInfo(false);
  }

  private removeOthers({ key, match }: TappedTip): void {
    const keys = [...(this.getMatchFromTicket(match.matchCode)?.tipTypes.keys() ?? [])];
    if (!keys.includes(key)) return;
    for (const other of keys) if (other !== key) this.removeTip(match.matchCode, other);
  }

  /** Whether a new tip has room after one tip of this match is removed. If not, the old tip stays. */
  private canReplaceTipOf({ tipTypes }: TicketMatch): boolean {
    const freedMatches = tipTypes.size === 1 ? 1 : 0;
    return this.getTicket().getMatchesAsArray().length - freedMatches < this.maxMatches();
  }

  /** Adds the tip. Shows a toast with its name only if it was really added. */
  private addWithToast({ match, key, label, add }: TappedTip): void {
    if (this.processor.isFull()) this.showFullToast();
    add(this.processor);
    if (label && this.processor.getMatchFromTicket(match.matchCode)?.tipTypes.has(key)) {
      this.toasts.pushNewToastMessage({ eventType: ToastEventType.TIP_TYPE, message: label });
    }
  }

  private showFullToast(): void {
    const maxNumberOfMatches = this.maxMatches();
    this.toasts.pushNewToastMessage({
      eventType: ToastEventType.MAX_NUM_OF_MATCHES_ON_TICKET,
      message: this.translate.instant('ticket.maxNumberOfMatches', { maxNumberOfMatches }),
    });
  }

  private maxMatches(): number {
    return limitOf(this.parameters, 'BET_MAX_BROJ_UTAKMICA');
  }

  /** Changed odds are ignored while the slip is being paid in or a response is pending. */
  private acceptsOddUpdates(): boolean {
    return this.drafts.isPayinAllowed && !this.loadingDialogActive;
  }

  private applyMissedOdds(): void {
    this.hasMissedOdds = !this.acceptsOddUpdates();
    if (this.hasMissedOdds) return;
    for (const { code, tipTypes } of this.processor.getTicket().getMatchesAsArray()) {
      for (const tip of tipTypes.values()) {
        const odd = this.offerTips.liveOddOf(code, tip);
        if (odd) this.applyLiveOdd({ ...odd, matchCode: code, oddValue: odd.value });
      }
    }
  }

  private applyLiveOdd({ matchCode, betPickCode, oddValue, specialValue }: LiveTipOddUpdate): void {
    const keepsPending = !this.autoAcceptLiveOddChange;
    this.processor.updateNewLiveTipOnTicket(matchCode, betPickCode, oddValue, specialValue, keepsPending);
  }

  private acceptOddsConfig(): number {
    return this.parameters.getParameterValue<number>('BET_AUTO_ACCEPT_ODDS_CONFIG') ?? 0;
  }

  private stakeSteps(): readonly number[] {
    return parseSteps(this.parameters.getParameterValue('VUDO_INCREASE_PAYIN'));
  }

  private minStake(): number {
    return this.parameters.getParameterValue<number>('BET_MINIMALNA_UPLATA') ?? 0;
  }

  /** Keeps the stake if the balance is unknown or below the minimum stake. */
  private limitToBalance(stake: number, fromFreebet: boolean): number {
    const balance = this.balanceOf(fromFreebet);
    return balance && balance >= this.minStake() ? Math.min(balance, stake) : stake;
  }

  private balanceOf(fromFreebet: boolean): number {
    if (!fromFreebet) return Number(this.balances.getInternetBalanceSubject().value?.balance ?? 0);
    const record = this.balances.getFreebetBalanceSubject().value;
    const blocked = record?.freebetTotalBonusInfo?.totalBlockedAmount ?? 0;
    return Number(record?.balance ?? 0) - Number(blocked);
  }

  private setStake(change: (stake: number) => number, giftUuid: string | null = null): void {
    if (!this.drafts.isPayinAllowed) return;
    const ticket = this.getTicket();
    ticket.giftUuid = giftUuid;
    const stake = ticket.payin ?? 0;
    const changed = change(stake);
    if (changed === stake) return this.calculateNumberOfCombinations();
    this.change((processor) => {
      ticket.payin = changed;
      processor.calculateNumberOfCombinations();
    });
  }

  private async clearIdleSlip(): Promise<void> {
    if (!this.isIdle()) return;
    // A suspended tab may not have received the changes of another tab yet.
    await this.drafts.syncFromOtherTabs();
    if (this.isIdle()) this.newTicket();
  }

  private isIdle(): boolean {
    const idleTime = this.clock.now() - this.getTicket().lastUpdateTmstmp;
    return this.processor.hasReadStore() && idleTime > IDLE_TIMEOUT;
  }
}
