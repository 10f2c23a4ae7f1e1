import { Service, inject } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import type { Observable } from 'rxjs';
import { PlatformService } from '../core/device/platform-service';
import { convertCurrency } from '../third-party/marketing-payloads';
import { PlatformClock } from '../core/requests/platform-clock';
import { ParameterUtils } from '../core/settings/parameter-utils';
import { type DepositMessage, isFirstDeposit } from '../core/user/deposit-message';
import { UserInfoService } from '../core/user/user-info-service';

/**
 * Reports finished registrations and deposits, by which the operator measures its campaigns. Only in the native
 * app.
 */
@Service()
export class AppsFlyerService {
  private readonly platform = inject(PlatformService);
  private readonly parameters = inject(ParameterUtils);
  private readonly userInfo = inject(UserInfoService);
  private readonly clock = inject(PlatformClock);

  /** Reports deposits without waiting until the SDK has started, as that can take long or fail. */
  initialize(deposits: Observable<DepositMessage>): void {
    const devKey = this.parameters.getIcParameterValue('appsflyer.dev_key');
    if (!this.platform.isNative() || !devKey) return;
    void this.startSdk(devKey);
    deposits.subscribe(({ amount, depositUuid }) => {
      if (amount) void this.depositSuccessful(amount, depositUuid);
    });
  }

  completeRegistration(): Promise<void> {
    return this.log('af_complete_registration');
  }

  async depositSuccessful(amount: number, depositUuid: string): Promise<void> {
    const eventName = (await this.isUserFirstTransaction()) ? 'af_first_time_deposit' : 'af_deposit_payment';
    const eventValue = { af_revenue: amount, af_currency: this.getCurrency(), af_content_id: depositUuid };
    await this.log(eventName, eventValue);
  }

  async isUserFirstTransaction(): Promise<boolean> {
    return isFirstDeposit(await this.userInfo.getIUserInfo(), this.clock.now());
  }

  getCurrency(): string {
    return convertCurrency(this.parameters.getParameterValue<string>('B_VALUTA') ?? '').toUpperCase();
  }

  private async startSdk(devKey: string): Promise<void> {
    const appId = this.platform.isPlatformIos()
      ? this.parameters.getIcParameterValue('appsflyer.ios_app_id')
      : null;
    try {
      const { AppsFlyer } = await import('appsflyer-capacitor-plugin');
      const response = await AppsFlyer.initSDK({
        // Android identifies the app by its package name. The plugin's types don't allow `null`.
        appID: appId!,
        devKey,
        isDebug: Capacitor.DEBUG ?? false,
        waitForATTUserAuthorization: 10,
        minTimeBetweenSessions: 6,
        registerOnDeepLink: true,
        registerConversionListener: true,
        registerOnAppOpenAttribution: false,
        deepLinkTimeout: 4000,
        useReceiptValidationSandbox: true,
        useUninstallSandbox: true,
      });
      console.log('AppsFlyer Success!', response);
    } catch (error) {
      console.log('AppsFlyer Failed!', error);
    }
  }

  private async log(eventName: string, eventValue?: object): Promise<void> {
    if (!this.platform.isNative()) return;
    try {
      const { AppsFlyer } = await import('appsflyer-capacitor-plugin');
      await AppsFlyer.logEvent({ eventName, eventValue });
    } catch (error) {
      console.warn(`Could not report the event ${eventName}:`, error);
    }
  }
}
