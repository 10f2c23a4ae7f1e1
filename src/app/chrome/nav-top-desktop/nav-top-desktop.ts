import {
  Component,
  DOCUMENT,
  type ElementRef,
  Injector,
  afterNextRender,
  inject,
  input,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslatePipe } from '@ngx-translate/core';
import { LoginHandlerService } from '../../account/login/login-handler-service';
import { GiftsDialog } from '../../account/promotions/gifts-dialog';
import { GiftService } from '../../account/promotions/gift-service';
import { CurrencyFormatPipe } from '../../core/pipes/currency-format-pipe';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { BalanceService } from '../../core/user/balance-service';
import { perUserSignal } from '../../core/user/per-user-signal';
import { UserInfoService } from '../../core/user/user-info-service';
import { SprinklrChatService } from '../../third-party/sprinklr-chat-service';
import { AppNavigationRoutes } from '../../routing/named-routes';
import { CrmInbox } from '../crm-inbox/crm-inbox';
import { DarkPages } from '../dark-pages';
import { NotificationBell } from '../notification-bell/notification-bell';
import { PaymentsEntry } from '../payments-entry';
import { ProfileModal } from '../profile-modal/profile-modal';
import { ScrollToolbar } from '../scroll-toolbar/scroll-toolbar';

/**
 * Header of the desktop pages: logo, main menu, and the user's balance and account, or login and registration.
 */
@Component({
  selector: 'qz-nav-top-desktop',
  imports: [CrmInbox, CurrencyFormatPipe, NotificationBell, ProfileModal, ScrollToolbar, TranslatePipe],
  templateUrl: './nav-top-desktop.html',
  styleUrl: './nav-top-desktop.css',
  host: { '[class.ticket-velora-toolbar]': 'darkPages.isDark()' },
})
export class NavTopDesktop {
  readonly hideButtons = input(false);

  private readonly document = inject(DOCUMENT);
  private readonly parameters = inject(ParameterUtils);
  private readonly nav = inject(NavController);
  private readonly giftsDialog = inject(GiftsDialog);
  private readonly loginHandler = inject(LoginHandlerService);
  private readonly profileButton = viewChild<ElementRef<HTMLButtonElement>>('profileButton');

  protected readonly darkPages = inject(DarkPages);
  protected readonly payments = inject(PaymentsEntry);
  protected readonly user = toSignal(inject(UserInfoService).getUSerInfoSubs());
  protected readonly balance = toSignal(inject(BalanceService).getInternetBalanceSubject());
  protected readonly gifts = toSignal(inject(GiftService).getOnLoadGifts());
  /** Closes when the user changes. */
  protected readonly showProfileModal = perUserSignal(() => false);
  protected readonly chat = inject(SprinklrChatService);
  protected readonly showLogin = this.parameters.isIcParameterOn('showLogin');
  protected readonly showRegistration = this.parameters.isIcParameterOn('showRegistration');

  constructor() {
    const injector = inject(Injector);
    this.loginHandler
      .getLoginCompletedAsObservable()
      .pipe(takeUntilDestroyed())
      .subscribe(() => afterNextRender(() => this.takeFocus(), { injector }));
  }

  /** A method and not a constant, because page URLs change with the language. */
  protected addressOf(page: 'HOME' | 'REGISTRATION'): string {
    return `/${AppNavigationRoutes[page]}`;
  }

  protected goTo(event: MouseEvent, page: 'HOME' | 'REGISTRATION'): void {
    if (event.ctrlKey || event.metaKey || event.shiftKey) return;
    event.preventDefault();
    void this.nav.navigateForward(this.addressOf(page));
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

  /** Returns the focus to the profile button, for keyboard users. */
  protected closeProfileModal(): void {
    this.showProfileModal.set(false);
    this.profileButton()?.nativeElement.focus();
  }

  /**
   * After a login, the button that opened the dialog is gone, so focus the profile button in its place. The
   * login may also have changed the shell, and with it the header.
   */
  private takeFocus(): void {
    if (this.document.activeElement === this.document.body) this.profileButton()?.nativeElement.focus();
  }
}
