import { LowerCasePipe } from '@angular/common';
import {
  Component,
  type ElementRef,
  computed,
  effect,
  inject,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { NavigationEnd, Router } from '@angular/router';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { MenuController } from '@ionic/angular/menu-controller';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { filter, merge, skip, switchMap, take, takeUntil } from 'rxjs';
import { LoginHandlerService } from '../../account/login/login-handler-service';
import { UtilsService } from '../../core/device/utils-service';
import { VibrationService } from '../../core/device/vibration-service';
import { OverlayService } from '../../core/overlays/overlay-service';
import { CurrencyFormatPipe } from '../../core/pipes/currency-format-pipe';
import { AuthService } from '../../core/session/auth-service';
import { AuthStateService } from '../../core/session/auth-state-service';
import { LoginService } from '../../core/session/login-service';
import { AppSettings } from '../../core/settings/app-settings';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { UserInfoService } from '../../core/user/user-info-service';
import { ViewTypeService } from '../../core/view-type/view-type-service';
import { AmlService } from '../../registration/aml/aml-service';
import { RegistrationHelperService } from '../../registration/registration-helper-service';
import { AmountInput } from '../../shared-ui/forms/amount-input';
import { Switch } from '../../shared-ui/forms/switch';
import { TicketService } from '../ticket-service';

/** Footer of the slip: the stake, the possible win and the buttons that pay the slip in. */
@Component({
  selector: 'qz-navbar-bottom-ticket',
  imports: [AmountInput, CurrencyFormatPipe, IonSpinner, LowerCasePipe, Switch, TranslatePipe],
  templateUrl: './ticket-footer.html',
  styleUrl: './ticket-footer.css',
})
export class TicketFooter {
  protected readonly tickets = inject(TicketService);
  protected readonly utils = inject(UtilsService);
  private readonly auth = inject(AuthService);
  private readonly authState = inject(AuthStateService);
  private readonly userInfo = inject(UserInfoService);
  private readonly registration = inject(RegistrationHelperService);
  private readonly login = inject(LoginHandlerService);
  private readonly logins = inject(LoginService);
  private readonly router = inject(Router);
  private readonly viewType = inject(ViewTypeService);
  private readonly aml = inject(AmlService);
  private readonly vibration = inject(VibrationService);
  private readonly menus = inject(MenuController);
  private readonly overlays = inject(OverlayService);
  private readonly parameters = inject(ParameterUtils);
  private readonly translate = inject(TranslateService);

  protected readonly currency = inject(CurrencyFormatPipe).currency();
  protected readonly bonusToFreebet = !!this.parameters.getParameterValue('BET_BONUS_TO_FREEBET');
  protected readonly autoAcceptOdds = signal(this.tickets.getAutoAcceptLiveOddChange());
  private readonly taxesAreShown = inject(AppSettings).properties?.instanceCode === 'kormk';
  private readonly user = toSignal(this.userInfo.getUSerInfoSubs());
  private readonly gift = toSignal(this.tickets.getTicketGiftAsObservable());
  private readonly useGift = signal(false);
  /** The gift in use, if its stake is not on the slip yet. */
  private readonly giftToApply = computed(() => {
    const gift = this.isGiftInUse() ? this.tickets.getTicketGift() : null;
    const { payin, giftUuid } = this.tickets.getTicket();
    return gift?.amount === payin && gift?.uuid === giftUuid ? null : gift;
  });
  private readonly payRow = viewChild.required<ElementRef<HTMLElement>>('payRow');
  /** Loading the user takes a moment, in which a second tap must not pay in again. */
  private readonly isPreparing = signal(false);

  constructor() {
    const gifts = this.tickets.getTicketGiftAsObservable().pipe(takeUntilDestroyed());
    const copies = this.tickets.getTicketCopiedObservable().pipe(takeUntilDestroyed());
    const payIns = this.tickets.getTicketPayedInSuccessfully().pipe(takeUntilDestroyed());
    const tipChanges = this.tickets.getTicketTipChangedObservable().pipe(takeUntilDestroyed());
    merge(gifts.pipe(filter(Boolean), take(1)), copies).subscribe(() => this.restoreGift());
    payIns.subscribe(() => this.useGift.set(false));
    gifts.pipe(filter((gift) => !gift)).subscribe(() => this.endMissingGift());
    tipChanges.pipe(filter((event) => !event)).subscribe(() => this.endGiftOfOtherSlip());
    // Set the gift's stake again if another gift, another draft or a system has changed it, but not during a
    // pay-in.
    effect(() => {
      if (this.giftToApply() && !this.tickets.saveTicketInProgress) untracked(() => this.applyGiftStake());
    });
  }

  protected hasSession(): boolean {
    this.user();
    return this.authState.isAuthenticated();
  }

  protected isGiftAvailable(): boolean {
    return !!this.gift() && this.hasSession() && this.tickets.hasGift(true);
  }

  /** A gift pays only one combination. With more, the user would pay the stake themselves. */
  protected isGiftInUse(): boolean {
    return this.useGift() && this.isGiftAvailable() && this.tickets.hasGift();
  }

  /** A missing stake does not count as invalid, because the pay-in then asks the user for one. */
  protected isInvalid(): boolean {
    const { payin, maxOdd = NaN, minOdd = NaN, maxWin = 0, systems } = this.tickets.getTicket();
    return (Number.isNaN(maxOdd) && Number.isNaN(minOdd)) || !systems.size || (!!payin && maxWin <= 0);
  }

  protected hasOpenHits(): boolean {
    return this.tickets.isSystemSelected() && this.tickets.hasEmptyHits();
  }

  protected isPaying(): boolean {
    return this.isPreparing() || this.tickets.saveTicketInProgress;
  }

  protected isStakeLocked(): boolean {
    return this.isGiftInUse() || this.isPaying();
  }

  protected hasBonus(): boolean {
    const { bonusPercent = 0, bonusValue = 0 } = this.tickets.getTicket();
    return bonusPercent > 0 && bonusValue > 0 && !this.hasOpenHits();
  }

  /** The tax on the highest win, if the edition shows it. */
  protected winTax(): number {
    return this.taxesAreShown ? (this.tickets.getTicket().winTaxValue?.max ?? 0) : 0;
  }

  protected showsWin(): boolean {
    return this.taxesAreShown && !!this.tickets.getTicket().payin && !this.isInvalid() && !this.hasOpenHits();
  }

  protected payInChange(stake: number | null): void {
    if (stake !== null) return this.tickets.payInChange(stake);
    this.tickets.getTicket().payin = null;
    this.tickets.calculateNumberOfCombinations();
  }

  protected toogleUseGift(): void {
    this.useGift.update((isUsed) => !isUsed);
    // If the user turns the gift off, the stake stays and is paid from their own money.
    if (!this.useGift()) this.tickets.payInChange(this.tickets.getTicket().payin);
  }

  protected updateAutoAcceptOdds(accepts: boolean): void {
    this.autoAcceptOdds.set(accepts);
    this.tickets.updateAutoAcceptLiveOddChange(accepts);
  }

  protected async playExpressTicket(): Promise<void> {
    this.keepFocus();
    if (await this.auth.isSameUser()) this.tickets.saveExpressTicket();
  }

  protected async playTicket(freeBet = false): Promise<void> {
    if (this.isPaying()) return;
    this.keepFocus();
    this.isPreparing.set(true);
    const usesGift = this.isGiftInUse();
    const { lastUpdateTmstmp } = this.tickets.getTicket();
    try {
      if (!(await this.ensureCanBet())) return;
      // The user has changed the slip or opened another draft, which is not the bet that they wanted to pay in.
      if (this.tickets.getTicket().lastUpdateTmstmp !== lastUpdateTmstmp) return;
      // The gift may have been used in another tab by now: don't charge the user for its stake.
      if (usesGift && !this.isGiftInUse()) this.tickets.clearGiftStake();
      else this.payIn(freeBet);
    } finally {
      this.isPreparing.set(false);
    }
  }

  /** The spinner replaces the buttons. Focus their row instead, so that a dialog can return the focus to it. */
  private keepFocus(): void {
    this.payRow().nativeElement.focus({ preventScroll: true });
  }

  /** Returns whether the user can bet. If not, opens what they have to do first. */
  private async ensureCanBet(): Promise<boolean> {
    const userUuid = this.user()?.uuid;
    // If the session has just ended, the user has to log in below.
    if (!(await this.auth.isSameUser(userUuid)) && this.authState.isAuthenticated()) {
      // Another user needs no message about this tap.
      if (this.user()?.uuid === userUuid)
        void this.overlays.toast({ message: this.translate.instant('global.error'), duration: 3000 });
      return false;
    }
    const user = await this.userInfo.getIUserInfo();
    if (user?.registrationStatus != null) {
      void this.registration.initRegistration();
      void this.menus.close('ticketMenu');
    } else if (!this.authState.isAuthenticated()) {
      void this.menus.close('ticketMenu');
      this.login.openLogin();
      if (this.viewType.isViewTypeMobile()) this.openAfterLogin();
    } else if (user?.amlBlocked && this.parameters.isIcParameterOn('showAMLConsentPopup')) {
      void this.aml.openAMLPopup();
    } else return true;
    return false;
  }

  /** Opens the slip again after the login, unless the user leaves the login page without logging in. */
  private openAfterLogin(): void {
    const pages = this.router.events.pipe(filter((event) => event instanceof NavigationEnd));
    this.logins
      .authProcessFinishedObservable()
      .pipe(
        takeUntil(pages.pipe(skip(1))),
        take(1),
        switchMap(() => pages),
        take(1),
      )
      .subscribe(() => void this.menus.open('ticketMenu'));
  }

  /**
   * Restores the gift from the slip, which stores where its stake came from. This is needed because every layout
   * has its own footer, the client may have been restarted, and a ticket can be copied.
   */
  private restoreGift(): void {
    const { giftUuid } = this.tickets.getTicket();
    this.useGift.set(!!giftUuid && giftUuid === this.tickets.getTicketGift()?.uuid);
  }

  /** Another tab may have used the gift: don't pay its stake from the user's own money. */
  private endMissingGift(): void {
    if (this.useGift() && !this.isPaying()) this.tickets.clearGiftStake();
    this.useGift.set(false);
  }

  /**
   * A new slip, or one from another tab, does not use the gift. But if it still has the gift's stake, keeps the
   * gift, or the user would have to pay this stake.
   */
  private endGiftOfOtherSlip(): void {
    if (this.tickets.getTicket().payin !== this.gift()?.amount) this.useGift.set(false);
  }

  private applyGiftStake(): void {
    const gift = this.giftToApply();
    if (gift) this.tickets.payInChange(gift.amount, gift);
  }

  private payIn(freeBet: boolean): void {
    if (this.tickets.saveTicketInProgress) return;
    this.applyGiftStake();
    void this.vibration.vibrateCustom(50);
    this.tickets.saveTicket(freeBet, this.autoAcceptOdds(), false, null, this.isGiftInUse());
  }
}
