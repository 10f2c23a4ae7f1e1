import { Service, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslateService } from '@ngx-translate/core';
import { type Observable, Subject } from 'rxjs';
import { OverlayService } from '../../core/overlays/overlay-service';
import type { LoginError, LoginDestination, PushTopicRequest } from '../../core/session/login-records';
import { LoginService } from '../../core/session/login-service';
import { AppSettings } from '../../core/settings/app-settings';
import { ViewTypeService } from '../../core/view-type/view-type-service';
import { fillRoute } from '../../routing/fill-route';
import { AppNavigationRoutes } from '../../routing/named-routes';
import { ToolbarService } from '../../toolbar/toolbar-service';
import { FcmService } from '../push-messages/fcm-service';
import { LoginModal } from './login-modal';
import { type LoginGoal, loginPathSuffix } from './partner-game';

const PASSWORD_EXPIRED = '6';

/** Opens the login. Navigates and shows alerts after logins, failed logins and logouts. */
@Service()
export class LoginHandlerService {
  private readonly login = inject(LoginService);
  private readonly push = inject(FcmService);
  private readonly modal = inject(LoginModal);
  private readonly nav = inject(NavController);
  private readonly overlays = inject(OverlayService);
  private readonly translate = inject(TranslateService);
  private readonly viewType = inject(ViewTypeService);
  private readonly settings = inject(AppSettings);
  private readonly toolbars = inject(ToolbarService);
  private readonly loginCompleted = new Subject<void>();
  private isListening = false;

  /** Starts to handle the events of the login service. Further calls do nothing. */
  init(): void {
    if (this.isListening) return;
    this.isListening = true;
    this.login.authProcessFinishedObservable().subscribe((finished) => void this.openNextPage(finished));
    this.login.authErrorObservable().subscribe((error) => void this.showError(error));
    this.login.logoutProcessFinishedObservable().subscribe(() => {
      void this.nav.navigateBack(`/${AppNavigationRoutes.HOME}`);
    });
    this.login.getFcmObservable().subscribe((request) => void this.handleFcmObservable(request));
    this.login
      .ticketNotificationModalObservable()
      .subscribe((uuid) => this.push.openTicketNotificationModal(uuid));
    // Replaces the opened page, so that the user can't go back to it.
    if (this.settings.restrictAccess) {
      void this.nav.navigateRoot(`/${AppNavigationRoutes.BLOCKED_ACCESS}`, { replaceUrl: true });
    }
  }

  openLogin(goal: LoginGoal = {}): void {
    if (this.viewType.isViewTypeMobile()) {
      const { redirectUrl } = goal;
      const address = `/${AppNavigationRoutes.LOGIN}${loginPathSuffix(goal)}`;
      // The page that requires the login has nothing else to show. It is replaced now and opened again after the
      // login.
      void this.nav.navigateForward(address, { state: { redirectUrl }, replaceUrl: !!redirectUrl });
    } else {
      void this.openLoginModal(goal);
    }
  }

  openLoginModal(goal: LoginGoal): Promise<void> {
    return this.modal.open(goal);
  }

  /** Emits after a login, when the dialog is closed and the next page is open. */
  getLoginCompletedAsObservable(): Observable<void> {
    return this.loginCompleted.asObservable();
  }

  /** Subscribes to or unsubscribes from the user's push topic. If that fails, the login continues. */
  async handleFcmObservable({ type, topic }: PushTopicRequest): Promise<void> {
    try {
      if (type === 'SUBSCRIBE') await this.push.subscribeTopik(topic);
      if (type === 'UNSUBSCRIBE') await this.push.unsubscribeTopik(topic);
    } catch (error) {
      console.warn('Could not change the push topic of the user:', error);
    }
  }

  /**
   * On mobile, the next page replaces the login page in the history: a logged-in user doesn't need to go back to
   * it.
   */
  private async openNextPage(finished: LoginDestination): Promise<void> {
    const modalClosed = this.modal.close();
    this.toolbars.clearData();
    await this.nav.navigateForward(addressAfter(finished), { replaceUrl: this.viewType.isViewTypeMobile() });
    await modalClosed;
    this.loginCompleted.next();
  }

  private async showError({ title, message, errorStatus }: LoginError): Promise<void> {
    await this.modal.close();
    const reset = {
      text: this.translate.instant('title.reset_password'),
      handler: () => void this.nav.navigateRoot(`/${AppNavigationRoutes.RESET_PASSWORD}`),
    };
    const isExpired = errorStatus === PASSWORD_EXPIRED;
    await this.overlays.alert({
      header: title,
      message: isExpired ? this.translate.instant('login.password_expired') : message,
      buttons: isExpired ? [reset] : undefined,
    });
  }
}

function addressAfter(finished: LoginDestination): string {
  if (finished && 'qrtkn' in finished) {
    const { qrtkn, amount } = finished;
    const values = { qrtkn: encodeURIComponent(qrtkn), amount };
    return `/${fillRoute(AppNavigationRoutes.QR_INCOME_DEPOSIT, values)}`;
  }
  return finished?.redirectUrl ?? `/${AppNavigationRoutes.HOME}`;
}
