import { Service, inject } from '@angular/core';
import { from } from 'rxjs';
import { AppsFlyerService } from '../../analytics/apps-flyer-service';
import { GoogleAnalyticsService } from '../../analytics/google-analytics-service';
import { UserRequests } from '../../core/session/user-requests';
import type { VudoResponse } from '../../core/session/vudo-response';
import type { IUserForm } from '../../core/user/user-form';
import { UserInfoService } from '../../core/user/user-info-service';
import { ScriptLoaderService } from '../../third-party/script-loader-service';
import { DeviceFingerprint } from './device-fingerprint';
import { RegistrationService } from './registration-service';

/**
 * Sends the second step of a registration, and reports finished registrations to analytics and marketing
 * scripts.
 */
@Service()
export class RegistrationFinish {
  private readonly registration = inject(RegistrationService);
  private readonly fingerprint = inject(DeviceFingerprint);
  private readonly scripts = inject(ScriptLoaderService);
  private readonly analytics = inject(GoogleAnalyticsService);
  private readonly appsFlyer = inject(AppsFlyerService);
  private readonly userInfo = inject(UserInfoService);
  private readonly userRequests = inject(UserRequests);

  /** Returns `null` if there was no response, and `undefined` if another user is logged in by now. */
  async send(form: IUserForm): Promise<VudoResponse | null | undefined> {
    const deviceFingerprint = await this.userRequests.responseFor(from(this.fingerprint.read()));
    if (deviceFingerprint === undefined) return undefined;
    const request = this.registration.saveRegistrationFormSecondStep({
      ...form,
      ...(deviceFingerprint && { deviceFingerprint }),
    });
    const response = await this.userRequests.responseFor(request);
    if (response?.vudoResponseStatus === 'OK') void this.reportRegistration();
    return response;
  }

  private async reportRegistration(): Promise<void> {
    void this.scripts.loadGoogleTagConfirmedRegistration();
    void this.scripts.loadFBPixelFinish();
    void this.scripts.loadTrafficJunkyRegistrationFinish();
    void this.scripts.loadTwitterRegistrationFinish();
    this.analytics.sendRegistrationWithStepEvent('step_3');
    void this.appsFlyer.completeRegistration();
    const user = await this.userInfo.getIUserInfo();
    void this.scripts.loadSportradarRegistrationFinish(user?.uuid);
  }
}
