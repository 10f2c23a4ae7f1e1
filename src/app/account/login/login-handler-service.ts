import { Service, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslateService } from '@ngx-translate/core';
import { type Observable, Subject } from 'rxjs';
import { OverlayService } from '../../core/overlays/overlay-service';
import type { LoginError, LoginFinished, PushTopicRequest } from '../../core/session/login-records';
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

/** Turns logins, refused logins and logouts into navigation and alerts, and opens the login for everyone. */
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
  private readonly arrivals = new Subject<void>();
  private isListening = false;

  /** From the first call on every outcome of the login service is handled. */
  init(): void {
    if (this.isListening) return;
    this.isListening = true;
    this.login.authProcessFinishedObservable().subscribe((finished) => void this.goOn(finished));
    this.login.authErrorObservable().subscribe((error) => void this.showError(error));
    this.login.logoutProcessFinishedObservable().subscribe(() => {
      void this.nav.navigateBack(`/${AppNavigationRoutes.HOME}`);
    });
    this.login.getFcmObservable().subscribe((request) => void this.handleFcmObservable(request));
    this.login
      .ticketNotificationModalObservable()
      .subscribe((uuid) => this.push.openTicketNotificationModal(uuid));
    // In place of the page that was opened, so that no way leads back to it.
    if (this.settings.restrictAccess) {
      void this.nav.navigateRoot(`/${AppNavigationRoutes.BLOCKED_ACCESS}`, { replaceUrl: true });
    }
  }

  openLogin(goal: LoginGoal = {}): void {
    if (this.viewType.isViewTypeMobile()) {
      const { redirectUrl } = goal;
      const address = `/${AppNavigationRoutes.LOGIN}${loginPathSuffix(goal)}`;
      // The page that asks for it has nothing else to show, and takes its place again afterwards.
      void this.nav.navigateForward(address, { state: { redirectUrl }, replaceUrl: !!redirectUrl });
    } else {
      void this.openLoginModal(goal);
    }
  }

  openLoginModal(goal: LoginGoal): Promise<void> {
    return this.modal.open(goal);
  }

  /** After a login, once its dialog has gone and the next page stands. */
  getArrivalsAsObservable(): Observable<void> {
    return this.arrivals.asObservable();
  }

  /** A device that cannot follow the user's topic is logged in all the same. */
  async handleFcmObservable({ type, topic }: PushTopicRequest): Promise<void> {
    try {
      if (type === 'SUBSCRIBE') await this.push.subscribeTopik(topic);
      if (type === 'UNSUBSCRIBE') await this.push.unsubscribeTopik(topic);
    } catch (error) {
      console.warn('The push topic of the user was not changed', error);
    }
  }

  /** No way leads back to a phone's login page: whoever is logged in has nothing to do there. */
  private async goOn(finished: LoginFinished): Promise<void> {
    const isClosed = this.modal.close();
    this.toolbars.clearData();
    await this.nav.navigateForward(addressAfter(finished), { replaceUrl: this.viewType.isViewTypeMobile() });
    await isClosed;
    this.arrivals.next();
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

function addressAfter(finished: LoginFinished): string {
  if (finished && 'qrtkn' in finished) {
    const { qrtkn, amount } = finished;
    const values = { qrtkn: encodeURIComponent(qrtkn), amount };
    return `/${fillRoute(AppNavigationRoutes.QR_INCOME_DEPOSIT, values)}`;
  }
  return finished?.redirectUrl ?? `/${AppNavigationRoutes.HOME}`;
}
