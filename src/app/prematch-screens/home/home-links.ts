import { HttpErrorResponse } from '@angular/common/http';
import { Service, inject } from '@angular/core';
import type { Navigation, Params } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslateService } from '@ngx-translate/core';
import { catchError, map, of, throwError } from 'rxjs';
import { LoginHandlerService } from '../../account/login/login-handler-service';
import { GoogleAnalyticsService } from '../../analytics/google-analytics-service';
import { CasinoService } from '../../casino/external-sites/casino-service';
import { InAppBrowserService } from '../../core/device/in-app-browser-service';
import { PlatformService } from '../../core/device/platform-service';
import { escapeHtml } from '../../core/overlays/escape-html';
import { isRefusal } from '../../core/requests/response-operators';
import { REQUEST_TIMEOUT, responseOrNull } from '../../core/session/response-of';
import { AuthService } from '../../core/session/auth-service';
import { AuthStateService } from '../../core/session/auth-state-service';
import { UserRequests } from '../../core/session/user-requests';
import { AppSettings } from '../../core/settings/app-settings';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { addressInLanguage } from '../../core/texts/address-in-language';
import { ViewTypeService } from '../../core/view-type/view-type-service';
import { ScriptLoaderService } from '../../third-party/script-loader-service';
import { QrdepositService } from '../../payments/cash/qrdeposit-service';
import { RegistrationHelperService } from '../../registration/registration-helper-service';
import { RegistrationService } from '../../registration/signup/registration-service';
import { fillRoute } from '../../routing/fill-route';
import { AppNavigationRoutes } from '../../routing/named-routes';
import type { RouteOrigin } from '../../routing/route-origin';
import { UserDialogs } from '../../shared-ui/user-dialogs';

/**
 * Timeout for up to three requests: if the response is lost, the deposit is sent again, and then the balance is
 * checked.
 */
const DEPOSIT_TIMEOUT = 3 * REQUEST_TIMEOUT;

/** A link from outside that has opened the home page. */
export interface HomeLink {
  readonly origin: RouteOrigin;
  /** On a desktop, the login isn't a page of its own but a dialog on the home page. */
  readonly isLoginLink: boolean;
  readonly params: Params;
  readonly query: Params;
  readonly navigation: Navigation;
}

/** Handles links to the home page: activates an account, redeems a deposit or opens another page. */
@Service()
export class HomeLinks {
  private readonly analytics = inject(GoogleAnalyticsService);
  private readonly auth = inject(AuthService);
  private readonly authState = inject(AuthStateService);
  private readonly browser = inject(InAppBrowserService);
  private readonly casino = inject(CasinoService);
  private readonly dialogs = inject(UserDialogs);
  private readonly login = inject(LoginHandlerService);
  private readonly nav = inject(NavController);
  private readonly parameters = inject(ParameterUtils);
  private readonly platform = inject(PlatformService);
  private readonly qrDeposits = inject(QrdepositService);
  private readonly registration = inject(RegistrationService);
  private readonly registrationHelper = inject(RegistrationHelperService);
  private readonly scripts = inject(ScriptLoaderService);
  private readonly settings = inject(AppSettings);
  private readonly translate = inject(TranslateService);
  private readonly userRequests = inject(UserRequests);
  private readonly viewType = inject(ViewTypeService);

  private lastNavigationId: number | null = null;

  /** A link without its parameters only shows the page. */
  async openLink({ origin, isLoginLink, params, query, navigation }: HomeLink): Promise<void> {
    if (navigation.id === this.lastNavigationId || isRepeatedNavigation(navigation)) return;
    this.lastNavigationId = navigation.id;
    const { id, em, rurl, qrtkn, amount } = params;
    if (origin === 'QR_DEPOSIT') {
      if (qrtkn && amount) await this.confirmDeposit(qrtkn, amount);
    } else if (origin === 'ACCOUNT_ACTIVATION') {
      if (id && em) await this.activate(id, em, rurl);
    } else if (origin === 'ACCOUNT_ACTIVATION_WITH_CODE') {
      if (id && em) await this.askForCode(id, em, rurl);
    } else if (isLoginLink) {
      if (!this.viewType.isViewTypeMobile()) this.login.openLogin();
    } else if (!this.platform.isNative()) {
      await this.openLinkedPage(query);
    }
  }

  private async openLinkedPage({ wayOfPayIn, casinoRedirect, action }: Params): Promise<void> {
    if (wayOfPayIn === 'true') {
      const address = this.parameters.getIcParameterValue('externalLinks.depositPaymentType');
      if (!address) return;
      await this.browser.openExternalLinkInModal(
        addressInLanguage(address, this.translate.getCurrentLang() ?? ''),
      );
    } else if (casinoRedirect === 'true') {
      await this.casino.redirectToVorivCasino(action || undefined);
    }
  }

  private async confirmDeposit(qrtkn: string, amount: string): Promise<void> {
    if (!this.authState.isAuthenticated()) {
      const values = { qrtkn: encodeURIComponent(qrtkn), amount: encodeURIComponent(amount) };
      // Clear the navigation stack: if the home page stayed in it, it would not receive the same link again.
      await this.nav.navigateRoot(`/${fillRoute(AppNavigationRoutes.QR_DEPOSIT_LOGIN, values)}`);
      return;
    }
    await this.nav.navigateForward(`/${AppNavigationRoutes.HOME}`);
    // The dialog closes when the user changes. So wait until the user is known, or another user could get the
    // money.
    await this.auth.isSameUser();
    const question: string = this.translate.instant('qrdeposit.accept');
    const { role } = await this.dialogs.ask({
      header: this.translate.instant('profile.deposit'),
      message: question
        .replace('{0}', () => escapeHtml(amount))
        .replace('{1}', () => escapeHtml(this.settings.ccyForDisplay)),
      buttons: [
        { text: this.translate.instant('global.cancel'), role: 'cancel' },
        { text: this.translate.instant('global.yes'), role: 'confirm' },
      ],
    });
    if (role === 'confirm') await this.redeem(qrtkn, amount);
  }

  private async redeem(qrtkn: string, amount: string): Promise<void> {
    const request = this.qrDeposits.deposit(qrtkn, Number(amount)).pipe(
      map((): string => this.translate.instant('profile.payment_done')),
      catchError((error) => {
        const reason = error instanceof HttpErrorResponse && error.status && error.error?.message;
        if (reason) return of(escapeHtml(reason));
        return isRefusal(error)
          ? of<string>(this.translate.instant('global.error'))
          : throwError(() => error);
      }),
    );
    const message = await this.userRequests.responseFor(request, DEPOSIT_TIMEOUT);
    if (message === undefined) return;
    // Without a response, the money may have been deposited nevertheless.
    await this.dialogs.ask({ message: message ?? this.translate.instant('payment.no_answer') });
  }

  private async activate(id: string, em: string, returnAddress?: string): Promise<void> {
    const response = await responseOrNull(this.registration.activateAccount(id, em));
    if (!response) return;
    this.reportActivation();
    const { message, vudoResponseStatus } = response;
    const title = await this.translate.getAsync('registration.dialog_title');
    await this.registrationHelper.activationAlert(title, message, vudoResponseStatus, returnAddress);
    if (vudoResponseStatus === 'OK') this.analytics.sendRegistrationWithStepEvent('step_2');
  }

  private async askForCode(id: string, em: string, returnAddress?: string): Promise<void> {
    this.reportActivation();
    const text = await this.translate.getAsync('user.enter_activation_code');
    await this.registrationHelper.activationCodeDialog(text, id, em, returnAddress);
  }

  private reportActivation(): void {
    this.scripts.loadSportradarRegistrationStart();
    this.scripts.loadFBPixelRegistrationActivate();
    this.scripts.loadGoogleTagRegistrationActivate();
  }
}

/**
 * Returns whether the page is only opened again, by going back or by a change between phone and desktop layout.
 */
function isRepeatedNavigation({ trigger, finalUrl, previousNavigation }: Navigation): boolean {
  return trigger === 'popstate' || `${finalUrl}` === `${previousNavigation?.finalUrl}`;
}
