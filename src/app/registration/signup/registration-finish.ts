import { Service, inject } from '@angular/core';
import { AppsFlyerService } from '../../analytics/apps-flyer-service';
import { GoogleAnalyticsService } from '../../analytics/google-analytics-service';
import { answerOrNull } from '../../core/session/answer-of';
import type { VudoResponse } from '../../core/session/vudo-response';
import type { IUserForm } from '../../core/user/user-form';
import { UserInfoService } from '../../core/user/user-info-service';
import { ScriptLoaderService } from '../../outside/script-loader-service';
import { DeviceFingerprint } from './device-fingerprint';
import { RegistrationService } from './registration-service';

/** Sends the second step of a registration, and tells everybody who counts the finished ones. */
@Service()
export class RegistrationFinish {
  private readonly registration = inject(RegistrationService);
  private readonly fingerprint = inject(DeviceFingerprint);
  private readonly scripts = inject(ScriptLoaderService);
  private readonly analytics = inject(GoogleAnalyticsService);
  private readonly appsFlyer = inject(AppsFlyerService);
  private readonly userInfo = inject(UserInfoService);

  /** Null when there was no answer. */
  async send(form: IUserForm): Promise<VudoResponse | null> {
    const deviceFingerprint = await this.fingerprint.read();
    const request = this.registration.saveRegistrationFormSecondStep({
      ...form,
      ...(deviceFingerprint && { deviceFingerprint }),
    });
    const answer = await answerOrNull(request);
    if (answer?.vudoResponseStatus === 'OK') void this.tell();
    return answer;
  }

  private async tell(): Promise<void> {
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
