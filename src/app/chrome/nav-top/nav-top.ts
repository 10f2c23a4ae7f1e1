import { Component, Injector, inject, input } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { IonBackButton } from '@ionic/angular/ion-back-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonMenuButton } from '@ionic/angular/ion-menu-button';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslatePipe } from '@ngx-translate/core';
import { CurrencyFormatPipe } from '../../core/pipes/currency-format-pipe';
import { LoginService } from '../../core/session/login-service';
import { clientPart } from '../../core/start/client-parts';
import { BalanceService } from '../../core/user/balance-service';
import type { IUserInfo } from '../../core/user/user-info';
import { UserInfoService } from '../../core/user/user-info-service';
import { ViewTypeService } from '../../core/view-type/view-type-service';
import { AppNavigationRoutes } from '../../routing/named-routes';
import { Part } from '../../shared-ui/part/part';

/** The bar at the head of every page: the way back, the brand, and the user's money or the way in. */
@Component({
  selector: 'qz-nav-top',
  imports: [CurrencyFormatPipe, IonBackButton, IonButtons, IonMenuButton, IonToolbar, Part, TranslatePipe],
  templateUrl: './nav-top.html',
  styleUrl: './nav-top.css',
  host: { '[class.hidden-buttons]': 'hideButtons()' },
})
export class NavTop {
  readonly title = input<string>();
  readonly showBack = input(false);
  readonly showLogin = input(true);
  readonly searchOnPage = input(false);
  readonly hideSearch = input(false);
  readonly hideButtons = input(false);

  protected readonly home = `/${AppNavigationRoutes.HOME}`;
  protected readonly viewType = inject(ViewTypeService).viewType;
  protected readonly user = toSignal(inject(UserInfoService).getUSerInfoSubs());
  protected readonly balance = toSignal(inject(BalanceService).getInternetBalanceSubject());
  protected readonly desktopHeader = async () =>
    (await import('../nav-top-desktop/nav-top-desktop')).NavTopDesktop;
  protected readonly bell = async () =>
    (await import('../notification-bell/notification-bell')).NotificationBell;
  private readonly injector = inject(Injector);
  private readonly nav = inject(NavController);
  private readonly login = inject(LoginService);

  protected openLogin(): void {
    clientPart(() => import('../../account/login/login-handler-service')).subscribe((part) =>
      this.injector.get(part.LoginHandlerService).openLogin(),
    );
  }

  protected goHome(event: Event): void {
    event.preventDefault();
    void this.nav.navigateBack(this.home);
  }

  /** Money moves only for those who have finished their registration. */
  protected openPayments({ registrationStatus }: IUserInfo): void {
    if (registrationStatus == null) {
      void this.nav.navigateForward(`/${AppNavigationRoutes.USER_PAYMENTS}`);
      return;
    }
    clientPart(() => import('../../registration/registration-helper-service')).subscribe(
      (part) => void this.injector.get(part.RegistrationHelperService).initRegistration(),
    );
  }

  protected logout(): void {
    void this.login.logout();
  }
}
