import { Component, type ElementRef, computed, inject, input, signal, viewChild } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslatePipe } from '@ngx-translate/core';
import { LoginHandlerService } from '../../account/login/login-handler-service';
import { GiftsDialog } from '../../account/promotions/gifts-dialog';
import { GiftService } from '../../account/promotions/gift-service';
import { InAppBrowserService } from '../../core/device/in-app-browser-service';
import { CurrencyFormatPipe } from '../../core/pipes/currency-format-pipe';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { BalanceService } from '../../core/user/balance-service';
import type { IUserInfo } from '../../core/user/user-info';
import { UserInfoService } from '../../core/user/user-info-service';
import { RegistrationHelperService } from '../../registration/registration-helper-service';
import { AppNavigationRoutes } from '../../routing/named-routes';
import { NavService } from '../../routing/nav-service';
import { NotificationBell } from '../notification-bell/notification-bell';
import { ProfileModal } from '../profile-modal/profile-modal';
import { ScrollToolbar } from '../scroll-toolbar/scroll-toolbar';

/** The head of every desktop page: the brand, the products, and the user's money and account, or the way in. */
@Component({
  selector: 'qz-nav-top-desktop',
  imports: [CurrencyFormatPipe, NotificationBell, ProfileModal, ScrollToolbar, TranslatePipe],
  templateUrl: './nav-top-desktop.html',
  styleUrl: './nav-top-desktop.css',
  host: { '[class.ticket-velora-toolbar]': 'changeBackgroundHeader()' },
})
export class NavTopDesktop {
  readonly hideButtons = input(false);

  private readonly parameters = inject(ParameterUtils);
  private readonly nav = inject(NavController);
  private readonly giftsDialog = inject(GiftsDialog);
  private readonly browser = inject(InAppBrowserService);
  private readonly loginHandler = inject(LoginHandlerService);
  private readonly registration = inject(RegistrationHelperService);
  private readonly profileButton = viewChild<ElementRef<HTMLButtonElement>>('profileButton');
  private readonly current = toSignal(inject(NavService).getCurrentRouteUrlAsObservable());
  private readonly liveChatLink = this.parameters.getIcParameterValue('live_chat_link');

  protected readonly user = toSignal(inject(UserInfoService).getUSerInfoSubs());
  protected readonly balance = toSignal(inject(BalanceService).getInternetBalanceSubject());
  protected readonly gifts = toSignal(inject(GiftService).getOnLoadGifts());
  protected readonly showProfileModal = signal(false);
  protected readonly showLiveChat = !!this.liveChatLink && this.parameters.isIcParameterOn('showLiveChat');
  protected readonly showLogin = this.parameters.isIcParameterOn('showLogin');
  protected readonly showRegistration = this.parameters.isIcParameterOn('showRegistration');
  /** Pages that are dark themselves have a dark head. */
  protected readonly changeBackgroundHeader = computed(() => {
    const { POKER, POKER_GAME, ODDIN, TIKET_VELORA, EASIT_SLOT, EASIT_LIVE, EASIT_BUY_BONUS } =
      AppNavigationRoutes;
    const address = this.current()?.currentRoute ?? '';
    return [POKER, POKER_GAME, ODDIN, TIKET_VELORA, EASIT_SLOT, EASIT_LIVE, EASIT_BUY_BONUS].some((route) =>
      address.startsWith(`/${route}`),
    );
  });

  /** The words of addresses change with the language. */
  protected addressOf(page: 'HOME' | 'REGISTRATION'): string {
    return `/${AppNavigationRoutes[page]}`;
  }

  protected goTo(event: MouseEvent, page: 'HOME' | 'REGISTRATION'): void {
    if (event.ctrlKey || event.metaKey || event.shiftKey) return;
    event.preventDefault();
    void this.nav.navigateForward(this.addressOf(page));
  }

  /** Money moves only for those who have finished their registration. */
  protected goToPayinPayout({ registrationStatus }: IUserInfo): void {
    if (registrationStatus != null) void this.registration.initRegistration();
    else void this.nav.navigateForward(`/${AppNavigationRoutes.USER_PAYMENTS}`);
  }

  protected openLiveChat(): void {
    if (this.liveChatLink) this.browser.openExternalLinkInDefaultBrowser(this.liveChatLink);
  }

  protected openGiftsModal(): void {
    void this.giftsDialog.open();
  }

  protected openLogin(): void {
    this.loginHandler.openLogin();
  }

  protected openProfileModal(): void {
    this.showProfileModal.update((isShown) => !isShown);
  }

  /** Whoever came by key goes on where he was. */
  protected closeProfileModal(): void {
    this.showProfileModal.set(false);
    this.profileButton()?.nativeElement.focus();
  }
}
