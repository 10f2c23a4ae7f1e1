import { Service, inject } from '@angular/core';
import { distinctUntilChanged, filter, first, map, of, pairwise } from 'rxjs';
import { NotificationService } from '../account/notifications/notification-service';
import { PlatformService } from '../core/device/platform-service';
import { hasStoredAnswer } from '../third-party/cookie-consent';
import { ScriptLoaderService } from '../third-party/script-loader-service';
import { LoginService } from '../core/session/login-service';
import { AppSettings } from '../core/settings/app-settings';
import { ParameterUtils } from '../core/settings/parameter-utils';
import { ParametersService } from '../core/settings/parameters-service';
import { FirstScreen } from '../core/start/first-screen';
import { UserInfoService } from '../core/user/user-info-service';
import { ViewTypeService } from '../core/view-type/view-type-service';
import { TicketService } from '../tickets/ticket-service';
import { ConsentAnswer } from './consent-answer';

/** Loads the scripts of third parties after the first page is shown. */
@Service()
export class ThirdPartyScripts {
  private readonly consentAnswer = inject(ConsentAnswer);
  private readonly firstScreen = inject(FirstScreen);
  private readonly login = inject(LoginService);
  private readonly notifications = inject(NotificationService);
  private readonly parameters = inject(ParameterUtils);
  private readonly parametersService = inject(ParametersService);
  private readonly platform = inject(PlatformService);
  private readonly scripts = inject(ScriptLoaderService);
  private readonly settings = inject(AppSettings);
  private readonly tickets = inject(TicketService);
  private readonly userInfo = inject(UserInfoService);
  private readonly viewType = inject(ViewTypeService);
  private isSubscribed = false;

  /** Runs on every reload, because third parties need to know who the user is. */
  async load(): Promise<void> {
    await this.firstScreen.whenShown();
    this.scripts.loadParties('start');
    if (this.viewType.isViewTypeMobile()) this.scripts.loadParties('start on a phone');
    if (this.isSubscribed) return;
    this.isSubscribed = true;
    this.subscribe();
  }

  /** Subscribes once to the consent, logins, logouts, deposits and parameters. */
  private subscribe(): void {
    const isAnswered = hasStoredAnswer(localStorage) || this.platform.isNative();
    const answer = isAnswered ? of(undefined) : this.consentAnswer.pipe(first());
    answer.subscribe(() => void this.scripts.initScripts());

    // When a user leaves, closes their inbox and their chat, even if another tab has ended the session.
    const users = this.userInfo.iUserInfoData.pipe(
      map((user) => user?.uuid),
      distinctUntilChanged(),
      pairwise(),
    );
    users.pipe(filter(([previous]) => !!previous)).subscribe(() => {
      void this.scripts.logoutFastTrackScript();
      void this.scripts.updateSprinklrUser();
    });
    this.login.authProcessFinishedObservable().subscribe(() => {
      const user = this.userInfo.iUserInfoData.value;
      if (user) this.scripts.loadSportradarLogin(user.uuid);
    });
    this.notifications.getDepositMessageAsObservable().subscribe(({ amount }) => {
      this.scripts.loadFBPixelDeposit(amount, this.settings.ccyForDisplay);
    });
    this.tickets
      .getPrematchMatchObservable()
      .subscribe((match) => this.scripts.loadSportradarMatchBetSlip(match));
    this.parametersService
      .coParametersUpdated()
      .pipe(filter(() => !!this.parameters.getParameterValue('VUDO_ENABLE_MONRI')))
      .subscribe(() => this.scripts.loadMonriScript());
  }
}
