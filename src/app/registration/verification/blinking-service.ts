import { Service, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { AccountStatusHub } from '../../account/notifications/account-status-hub';
import type { NotificationType } from '../../account/notifications/notification-types';
import { VudoApi } from '../../core/requests/vudo-api';
import { CacheRegistrationService } from '../../core/session/cache-registration-service';
import { LoginService } from '../../core/session/login-service';
import type { VudoResponse } from '../../core/session/vudo-response';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { UserInfoService } from '../../core/user/user-info-service';
import { DocumentStatus, IdentificationStatus } from '../../core/user/user-status';

/** Status of a video identification, and the address at which it continues. */
export interface BlinkingSession {
  readonly status?: 'PENDING' | 'COMPLETED' | string | null;
  readonly url?: string | null;
}

const VERIFICATION = '/blinking/initVerificationBlinking.html';
/** How long the response may be cached, in ms. */
const SESSION_LIFETIME = 30_000;
const JSON_TYPE = { headers: { 'Content-Type': 'application/json' } };

/** Video identification by an external service, which is started through the platform. */
@Service()
export class BlinkingService {
  private readonly api = inject(VudoApi);
  private readonly parameters = inject(ParameterUtils);
  private readonly userInfo = inject(UserInfoService);
  private readonly cache = inject(CacheRegistrationService);
  private readonly hub = inject(AccountStatusHub);

  constructor() {
    inject(LoginService)
      .authProcessFinishedObservable()
      .subscribe(() => this.cache.deleteFromCache(this.api.addressOf(VERIFICATION)));
  }

  initVerificationBlinking(): Observable<VudoResponse<BlinkingSession>> {
    this.cache.addToCache(this.api.addressOf(VERIFICATION), SESSION_LIFETIME);
    return this.api.get(VERIFICATION, {}, JSON_TYPE);
  }

  initRegistrationBlinking(): Observable<VudoResponse<BlinkingSession>> {
    return this.api.get('/blinking/initRegistrationBlinking.html', {}, JSON_TYPE);
  }

  getBlinkingCustomerId(): Observable<string> {
    return this.api.getText('/blinking/getBlinkingCustomerId.html');
  }

  sendBlinkingRegistrationStatus(type: NotificationType): void {
    this.hub.blinkingStatus.next(type);
  }

  /** Emits the type of every notification about the user's status. Late subscribers don't get past ones. */
  getBlinkingRegistrationStatusSubject(): Observable<NotificationType> {
    return this.hub.blinkingStatus.asObservable();
  }

  /** Returns whether the registration takes the user's data from the identification. */
  isBlinkingEnabled(): boolean {
    return !!this.parameters.getParameterValue('BLINKING_ENABLE');
  }

  isBlinkingVerificationEnabled(): boolean {
    return !!this.parameters.getParameterValue('BLINKING_VERIFICATION_ENABLE');
  }

  /** Returns whether the user has completed the verification; `undefined` if no user is logged in. */
  async isBlinkingFinished(): Promise<boolean | undefined> {
    const user = await this.userInfo.getIUserInfo();
    if (!user) return undefined;
    const { documentStatus, identificationStatus, registrationStatus } = user;
    return (
      (documentStatus ?? DocumentStatus.VERIFIED) === DocumentStatus.VERIFIED &&
      (identificationStatus ?? IdentificationStatus.VERIFIED) === IdentificationStatus.VERIFIED &&
      registrationStatus == null
    );
  }
}
