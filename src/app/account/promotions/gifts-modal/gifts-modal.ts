import { DatePipe } from '@angular/common';
import { Component, inject, linkedSignal, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { form } from '@angular/forms/signals';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import type { Observable } from 'rxjs';
import { BarcodeScannerService } from '../../../core/device/barcode-scanner-service';
import { InAppBrowserService } from '../../../core/device/in-app-browser-service';
import { PlatformService } from '../../../core/device/platform-service';
import { CurrencyFormatPipe } from '../../../core/pipes/currency-format-pipe';
import { NumberFormatPipe } from '../../../core/pipes/number-format-pipe';
import { responseOrNull } from '../../../core/session/response-of';
import { UserRequests } from '../../../core/session/user-requests';
import type { VudoResponse } from '../../../core/session/vudo-response';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import { UserInfoService } from '../../../core/user/user-info-service';
import { DocumentStatus } from '../../../core/user/user-status';
import { LiveMessageProcessorService } from '../../../offer-data/live/live-message-processor-service';
import { PrematchService } from '../../../offer-data/prematch/prematch-service';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import { OfferNavService } from '../../../routing/offer-nav-service';
import { EmptyState } from '../../../shared-ui/empty-state/empty-state';
import { FORM_IMPORTS } from '../../../shared-ui/forms/form-imports';
import { ModalHeader } from '../../../shared-ui/modal-header/modal-header';
import { SkeletonRows } from '../../../shared-ui/skeleton-rows/skeleton-rows';
import { UserDialogs } from '../../../shared-ui/user-dialogs';
import { type Gift, type GiftBonus, bonusAmount, canActivate, hasFreeSpins } from '../gift';
import { GiftService } from '../gift-service';

/** Lets the user activate and use their gifts, and claim one with a code. */
@Component({
  selector: 'qz-gifts-modal',
  imports: [
    CurrencyFormatPipe,
    DatePipe,
    EmptyState,
    FORM_IMPORTS,
    ModalHeader,
    NumberFormatPipe,
    SkeletonRows,
    TranslatePipe,
  ],
  templateUrl: './gifts-modal.html',
  styleUrl: './gifts-modal.css',
})
export class GiftsModal {
  private readonly browser = inject(InAppBrowserService);
  private readonly dialogs = inject(UserDialogs);
  private readonly live = inject(LiveMessageProcessorService);
  private readonly nav = inject(NavController);
  private readonly offer = inject(PrematchService);
  private readonly offerNav = inject(OfferNavService);
  private readonly parameters = inject(ParameterUtils);
  private readonly scanner = inject(BarcodeScannerService);
  private readonly service = inject(GiftService);
  private readonly translate = inject(TranslateService);
  private readonly userRequests = inject(UserRequests);
  private readonly users = inject(UserInfoService);
  private readonly user = toSignal(this.users.getUSerInfoSubs());

  protected readonly gifts = toSignal(this.service.getGiftsAsObservable());
  /** Ids of the chosen bonuses by gift uuid. Cleared when the list changes, as it may offer other bonuses. */
  protected readonly chosen = linkedSignal<unknown, Readonly<Record<string, number>>>({
    source: () => JSON.stringify(this.gifts()),
    computation: () => ({}),
  });
  /** Uuid of the gift that is being activated or used. */
  protected readonly pendingGift = signal<string | null>(null);
  /** Any value disables codes, even "false". */
  protected readonly canEnterCode = !this.parameters.getIcParameterValue('disablePromoGifts');
  protected readonly canScan = inject(PlatformService).isNative();
  protected readonly typed = signal({ promoCode: '' });
  protected readonly form = form(this.typed, { submission: { action: () => this.claim() } });
  protected readonly hasFreeSpins = hasFreeSpins;
  protected readonly bonusAmount = bonusAmount;

  constructor() {
    void this.service.loadUserGifts();
    this.users.pollAndSaveIUserInfo(false);
  }

  protected isReady(gift: Gift): boolean {
    if (!hasFreeSpins(gift)) return canActivate(gift, this.chosen()[gift.uuid]);
    const canUse =
      this.user()?.documentStatus === DocumentStatus.VERIFIED ||
      !this.parameters.isIcParameterOn('disableGiftActivationUntilUserIsVerified');
    return canUse && gift.status === 'ACTIVATED';
  }

  protected choose({ uuid }: Gift, { id }: GiftBonus): void {
    this.chosen.update((chosen) => ({ ...chosen, [uuid]: id }));
  }

  protected async activateOrUse(gift: Gift): Promise<void> {
    if (this.pendingGift()) return;
    this.pendingGift.set(gift.uuid);
    await (hasFreeSpins(gift) ? this.use(gift) : this.activate(gift));
    // Reload the list, as the response or the pushed change may have been lost.
    void this.service.loadUserGifts();
    this.pendingGift.set(null);
  }

  protected showMore(gift: Gift): void {
    this.browser.openExternalLinkInDefaultBrowser(gift.targetUrl!);
    void this.open(gift);
  }

  protected hasMatchOrLeague({ leagueId, leagueSport, matchCode }: Gift): boolean {
    return !!matchCode || !!(leagueId && leagueSport);
  }

  /** Opens the match or league that the gift is valid for. */
  protected async open({ leagueId, leagueSport, leagueName, matchCode }: Gift): Promise<void> {
    if (matchCode) {
      this.close();
      await this.openMatch(matchCode);
    } else if (leagueId && leagueSport) {
      const route = this.offerNav.getLeagueOfferRoute(leagueSport, leagueName ?? '', leagueId);
      await this.nav.navigateForward(`/${route}`);
      this.close();
    }
  }

  protected async scan(): Promise<void> {
    try {
      const { value } = await this.scanner.scanSingle();
      this.typed.set({ promoCode: value });
    } catch (error) {
      console.warn('Could not scan the code:', error);
    }
  }

  protected close(): void {
    void this.dialogs.close('giftsModal');
  }

  private async activate(gift: Gift): Promise<void> {
    const [only, ...others] = gift.bonuses ?? [];
    const bonusId = only && !others.length ? only.id : this.chosen()[gift.uuid];
    const response = await this.sendGiftRequest(this.service.activateUserGift(gift.uuid, bonusId));
    if (response === undefined) return;
    if (response?.vudoResponseStatus !== 'OK') return this.showError(response?.message);
    this.chosen.set({});
    await this.open(gift);
  }

  private async use({ uuid }: Gift): Promise<void> {
    const response = await this.sendGiftRequest(this.service.useGift(uuid));
    if (response === undefined) return;
    if (response?.vudoResponseStatus !== 'OK') return this.showError(response?.data);
    await this.dialogs.ask({
      header: this.translate.instant('global.bonus'),
      subHeader: this.translate.instant('gift.activation_succses'),
    });
  }

  private async claim(): Promise<void> {
    const promoCode = this.typed().promoCode.trim();
    if (!promoCode) return;
    const response = await this.sendGiftRequest(this.service.assignPromoGift(promoCode));
    if (response === undefined) return;
    void this.service.loadUserGifts();
    if (response?.vudoResponseStatus !== 'OK') await this.showError(response?.message);
    // Without a response, keep the code so that the user can send it again.
    if (response) this.form().reset({ promoCode: '' });
  }

  /** If the response is lost, loads the gifts again: if their states have changed, the request was successful. */
  private async sendGiftRequest<T>(
    request: Observable<VudoResponse<T>>,
  ): Promise<Partial<VudoResponse<T>> | null | undefined> {
    const before = this.gifts();
    const response = await this.userRequests.responseFor(request);
    if (response !== null || !before) return response;
    const after = await this.userRequests.responseFor(this.service.getUserGifts());
    if (after === undefined) return undefined;
    return after && statesOf(after) !== statesOf(before) ? { vudoResponseStatus: 'OK' } : null;
  }

  private async showError(message?: string | null): Promise<void> {
    await this.dialogs.ask({
      header: this.translate.instant('global.error'),
      message: message ?? undefined,
    });
  }

  private async openMatch(matchCode: number): Promise<void> {
    const match = await responseOrNull(this.offer.getMatchSpecialByCode(matchCode));
    const header = match ? null : this.live.getLiveHeader(matchCode);
    if (match) await this.nav.navigateForward(this.offerNav.getPrematchSpecialRoute(match), { info: match });
    else if (header) await this.nav.navigateForward(this.offerNav.getLiveSpecialRoute(header));
    else {
      await this.nav.navigateForward(`/${AppNavigationRoutes.HOME}`);
      await this.dialogs.ask({ message: this.translate.instant('match.not_found') });
    }
  }
}

const statesOf = (gifts: readonly Gift[]) => JSON.stringify(gifts.map(({ uuid, status }) => [uuid, status]));
