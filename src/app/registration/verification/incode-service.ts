import { HttpErrorResponse } from '@angular/common/http';
import { Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { type Observable, Subject } from 'rxjs';
import { AccountStatusHub } from '../../account/notifications/account-status-hub';
import type { NotificationData, UserNotification } from '../../account/notifications/user-notification';
import { orNull } from '../../core/requests/answered';
import { VudoApi } from '../../core/requests/vudo-api';
import { answerOf } from '../../core/session/answer-of';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { UserInfoService } from '../../core/user/user-info-service';
import { IdentificationStatus } from '../../core/user/user-status';
import { AppNavigationRoutes } from '../../routing/named-routes';
import { PhoneAddress } from './phone-address';

/** How far a proof by documents is. Nothing at all means that none is asked for. */
export const IncodeVerificationStatus = {
  VALID: 'VALID',
  IN_PROGRESS: 'IN_PROGRESS',
  REQUIRED: 'Y',
} as const;

export interface AllowedToVerifyResult {
  readonly success: boolean;
  /** Why not, for the user; null when he may. */
  readonly message: string | null;
}

/** The address at which the outside service goes on; a refusal puts its reason there. */
export interface SessionStart {
  readonly string?: string | null;
}

const FACE_LOGIN_SETTINGS = ['incode.scriptUrl', 'incode.apiKey', 'incode.apiUrl'];

const CONTACT_SUPPORT = 406;
/** The user record that this client holds is out of date. */
const RECORD_CHANGED = 409;

/** The client's side of the identity checks by an outside service, which the platform brokers. */
@Service()
export class IncodeService {
  private readonly api = inject(VudoApi);
  private readonly parameters = inject(ParameterUtils);
  private readonly userInfo = inject(UserInfoService);
  private readonly addresses = inject(PhoneAddress);
  private readonly translate = inject(TranslateService);

  private readonly identificationStatus = new Subject<NotificationData>();

  constructor() {
    inject(AccountStatusHub).incodeStatus.subscribe((notification) =>
      this.sendIncodeIdentificationStatus(notification),
    );
  }

  isIncodeEnabled(): boolean {
    return !!this.parameters.getParameterValue('VUDO_ENABLE_INCODE');
  }

  isIncodeLoginEnabled(): boolean {
    const isSwitchedOn = !!this.parameters.getParameterValue('VUDO_ENABLE_INCODE_FACE_LOGIN');
    return isSwitchedOn && FACE_LOGIN_SETTINGS.every((key) => !!this.parameters.getIcParameterValue(key));
  }

  /** Without a country the platform knows by itself where the user is and where to lead him back. */
  initOnboardingSession(country: string | null, redirect: string): Observable<SessionStart> {
    return this.api.postForm(
      '/incode/initOnboardingSession.html',
      country === null ? {} : { country, redirect },
    );
  }

  initProofOfAddressSession(documentType: string): Observable<SessionStart> {
    const redirect = this.getUrlForIncodeMobileVerification();
    return this.api.postForm('/incode/initProofOfAddressSession.html', { redirect, documentType });
  }

  /** Never fails: whatever goes wrong is a refusal with its reason. */
  async checkIfUserIsAllowedToVerify(): Promise<AllowedToVerifyResult> {
    try {
      await answerOf(this.isUserIsAllowedToVerify());
      return { success: true, message: null };
    } catch (error) {
      return { success: false, message: await this.reasonOf(error) };
    }
  }

  /** Any answer means yes; the platform says no by the status of its answer. */
  isUserIsAllowedToVerify(): Observable<unknown> {
    return this.api.getText('/incode/isUserIsAllowedToVerify.html');
  }

  isProofOfAddressRequired(): Observable<string | null> {
    return this.api.get<string>('/incode/isProofOfAddressRequired.html').pipe(orNull);
  }

  isProofOfBankAccountRequired(): Observable<string | null> {
    return this.api.get<string>('/incode/isProofOfBankAccountRequired.html').pipe(orNull);
  }

  /**
   * Why the outside service was not reached, for the user. A proof by documents has no refusals of its
   * own: whatever the platform answers there is a matter for the support.
   */
  async reasonOf(error: unknown, isProof = false): Promise<string> {
    const { status, error: body } = error instanceof HttpErrorResponse ? error : { status: 0, error: null };
    if (isProof ? status > 0 : status === CONTACT_SUPPORT) {
      return this.translate.getAsync('incode.error.contact_support');
    }
    if (status === RECORD_CHANGED) this.userInfo.pollAndSaveIUserInfo(false);
    return reasonIn(body) ?? this.translate.getAsync('global.error');
  }

  /** Only the end of a check is news: that it is asked for stands in the user record. */
  sendIncodeIdentificationStatus({ notificationType, data }: UserNotification): void {
    if (notificationType !== 'ICUSER_IDENTIFICATION_STATUS_CHANGE' || !data) return;
    const { VERIFIED, FAILED } = IdentificationStatus;
    if ([VERIFIED, FAILED].map(String).includes(data.identificationStatus ?? '')) {
      this.identificationStatus.next(data);
    }
  }

  /** Nothing is replayed: a screen hears what happens while it is shown. */
  getIncodeIdentificationStatusSubject(): Observable<NotificationData> {
    return this.identificationStatus.asObservable();
  }

  /** Where the outside service leads the user when he has sent his documents. */
  getUrlForIncodeMobileVerification(): string {
    return this.addresses.of(AppNavigationRoutes.USER_PAYMENTS);
  }
}

/** The platform's own words in the body of a refusal, which arrives as text where a text was asked for. */
function reasonIn(body: unknown): string | null {
  try {
    const answer = (typeof body === 'string' ? JSON.parse(body) : body) as SessionStart | null;
    return answer?.string || null;
  } catch {
    return null;
  }
}
