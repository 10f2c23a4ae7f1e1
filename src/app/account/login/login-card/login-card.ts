import { Component, DestroyRef, inject, input, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { form, required } from '@angular/forms/signals';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslatePipe } from '@ngx-translate/core';
import { first, firstValueFrom, map, merge } from 'rxjs';
import { InAppBrowserService } from '../../../core/device/in-app-browser-service';
import { UtilsService } from '../../../core/device/utils-service';
import { responseOrNull } from '../../../core/session/response-of';
import { LoginService } from '../../../core/session/login-service';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import { TiziService } from '../../../payments/wallets/tizi-service';
import { IncodeService } from '../../../registration/verification/incode-service';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import { FORM_IMPORTS } from '../../../shared-ui/forms/form-imports';
import { SendButton } from '../../../shared-ui/forms/send-button';
import { FcmService } from '../../push-messages/fcm-service';
import { LoginHandlerService } from '../login-handler-service';
import { LoginModal } from '../login-modal';
import { partnerGameAddress } from '../partner-game';

/** Login form, with buttons for the password reset, the registration and the face login. */
@Component({
  selector: 'qz-login',
  imports: [FORM_IMPORTS, SendButton, TranslatePipe],
  templateUrl: './login-card.html',
  styleUrl: './login-card.css',
})
export class LoginCard {
  /** Ticket to show after the login, if the user with `userUuid` logs in. */
  readonly ticketUuid = input<string | null>();
  readonly userUuid = input<string | null>();
  /** Token of a QR deposit to continue after the login. */
  readonly qrtkn = input<string | null>();
  readonly amount = input<string | null>();
  readonly fromTizi = input(false);
  readonly easitGameId = input<string | null>();
  readonly vorivGameId = input<string | null>();
  /** Page to open after the login. */
  readonly redirectUrl = input<string | null>();

  private readonly modal = inject(LoginModal);
  protected readonly credentials = signal({
    username: this.modal.takeRefusedName(),
    password: '',
    rememberMe: false,
  });
  protected readonly loginForm = form(
    this.credentials,
    (path) => {
      required(path.username, { message: 'form.required' });
      required(path.password, { message: 'form.required' });
    },
    { submission: { action: () => this.login() } },
  );

  private readonly loginService = inject(LoginService);
  private readonly push = inject(FcmService);
  private readonly utils = inject(UtilsService);
  private readonly incode = inject(IncodeService);
  private readonly tizi = inject(TiziService);
  private readonly browser = inject(InAppBrowserService);
  private readonly nav = inject(NavController);
  private readonly parameters = inject(ParameterUtils);
  private readonly destroyRef = inject(DestroyRef);

  protected readonly showRegistration = this.parameters.isIcParameterOn('showRegistration');
  protected readonly showFaceLogin =
    this.utils.isMobileDevice() && this.incode.isIncodeEnabled() && this.incode.isIncodeLoginEnabled();
  private readonly shouldLowerCaseUsername = this.parameters.isIcParameterOn('convertUsernameToLowercase');

  constructor() {
    // If the login is the first page, the response can arrive before the rest of the app has started.
    inject(LoginHandlerService).init();
    const finished = this.loginService.authProcessFinishedObservable();
    finished.pipe(first(), takeUntilDestroyed()).subscribe(() => {
      if (this.fromTizi()) void this.openTizi();
    });
  }

  protected openResetPassword(): void {
    this.navigateTo(AppNavigationRoutes.RESET_PASSWORD);
  }

  protected openRegistration(): void {
    this.navigateTo(AppNavigationRoutes.REGISTRATION);
  }

  protected openFaceLogin(): void {
    this.navigateTo(AppNavigationRoutes.INCODE_LOGIN);
  }

  /** `LoginHandlerService` handles the outcome. */
  private async login(): Promise<void> {
    const pushToken = await this.push.getTokenForLogin();
    // The user may have left the page while the push token was fetched.
    if (this.destroyRef.destroyed) return;
    this.credentials.update((typed) => {
      // Keyboards add a space after a word that they complete.
      const username = typed.username.trim();
      return { ...typed, username: this.shouldLowerCaseUsername ? username.toLowerCase() : username };
    });
    const finished = this.loginService.authProcessFinishedObservable().pipe(map(() => false));
    const refused = this.loginService.authErrorObservable().pipe(map(() => true));
    const outcome = merge(finished, refused).pipe(takeUntilDestroyed(this.destroyRef));
    const isRefused = firstValueFrom(outcome, { defaultValue: false });
    this.loginService.authenticate(
      this.credentials(),
      this.ticketUuid(),
      this.userUuid(),
      pushToken,
      this.utils.isNative(),
      this.qrtkn(),
      Number(this.amount()),
      partnerGameAddress({ easitGameId: this.easitGameId(), vorivGameId: this.vorivGameId() }) ||
        this.redirectUrl(),
    );
    if (await isRefused) this.modal.keepRefusedName(this.credentials().username);
  }

  private async openTizi(): Promise<void> {
    const response = await responseOrNull(this.tizi.getTiziRequestUrl());
    if (response?.data) this.browser.openExternalLinkInDefaultBrowser(response.data);
  }

  private navigateTo(route: string): void {
    void this.modal.close();
    void this.nav.navigateForward(`/${route}`);
  }
}
