import { HttpErrorResponse } from '@angular/common/http';
import { Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { type Observable, Subject } from 'rxjs';
import { AccountStatusHub } from '../../account/notifications/account-status-hub';
import type { NotificationData, UserNotification } from '../../account/notifications/user-notification';
import { nullIfNoContent } from '../../core/requests/response-operators';
import { VudoApi } from '../../core/requests/vudo-api';
import { responseOf } from '../../core/session/response-of';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { UserInfoService } from '../../core/user/user-info-service';
import { IdentificationStatus } from '../../core/user/user-status';
import { AppNavigationRoutes } from '../../routing/named-routes';
import { SiteAddress } from './site-address';

/** Status of a proof by documents. An empty response means that none is required. */
export const IncodeVerificationStatus = {
  VALID: 'VALID',
  IN_PROGRESS: 'IN_PROGRESS',
  REQUIRED: 'Y',
} as const;

export interface AllowedToVerifyResult {
  readonly success: boolean;
  /** The reason, as a text for the user; `null` if they are allowed to. */
  readonly message: string | null;
}

/** The address at which the external service continues. If refused, it contains the reason. */
export interface SessionStart {
  readonly string?: string | null;
}

const FACE_LOGIN_SETTINGS = ['incode.scriptUrl', 'incode.apiKey', 'incode.apiUrl'];

const CONTACT_SUPPORT_STATUS = 406;
/** The client's copy of the user record is outdated. */
const RECORD_CHANGED_STATUS = 409;

/** Identity checks by an external service, which are started through the platform. */
@Service()
export class IncodeService {
  private readonly api = inject(VudoApi);
  private readonly parameters = inject(ParameterUtils);
  private readonly userInfo = inject(UserInfoService);
  private readonly addresses = inject(SiteAddress);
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

  /** If `country` is `null`, the platform determines the country and the return address itself. */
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

  /** Never rejects: any error is returned as a refusal with its reason. */
  async checkIfUserIsAllowedToVerify(): Promise<AllowedToVerifyResult> {
    try {
      await responseOf(this.isUserIsAllowedToVerify());
      return { success: true, message: null };
    } catch (error) {
      return { success: false, message: await this.getErrorText(error) };
    }
  }

  /** Any successful response means yes. The platform refuses with an error status. */
  isUserIsAllowedToVerify(): Observable<unknown> {
    return this.api.getText('/incode/isUserIsAllowedToVerify.html');
  }

  isProofOfAddressRequired(): Observable<string | null> {
    return this.api.get<string>('/incode/isProofOfAddressRequired.html').pipe(nullIfNoContent);
  }

  isProofOfBankAccountRequired(): Observable<string | null> {
    return this.api.get<string>('/incode/isProofOfBankAccountRequired.html').pipe(nullIfNoContent);
  }

  /**
   * Returns a text for the user that explains why the external service could not be started. For a proof by
   * documents, every error response of the platform refers the user to the support.
   */
  async getErrorText(error: unknown, isProof = false): Promise<string> {
    const { status, error: body } = error instanceof HttpErrorResponse ? error : { status: 0, error: null };
    if (isProof ? status > 0 : status === CONTACT_SUPPORT_STATUS) {
      return this.translate.getAsync('incode.error.contact_support');
    }
    if (status === RECORD_CHANGED_STATUS) this.userInfo.pollAndSaveIUserInfo(false);
    return parseErrorText(body) ?? this.translate.getAsync('global.error');
  }

  /** Emits only finished checks. Whether a check is required is stored in the user record. */
  sendIncodeIdentificationStatus({ notificationType, data }: UserNotification): void {
    if (notificationType !== 'ICUSER_IDENTIFICATION_STATUS_CHANGE' || !data) return;
    const { VERIFIED, FAILED } = IdentificationStatus;
    if ([VERIFIED, FAILED].map(String).includes(data.identificationStatus ?? '')) {
      this.identificationStatus.next(data);
    }
  }

  /** Late subscribers don't get past events: a screen only reacts to what happens while it is open. */
  getIncodeIdentificationStatusSubject(): Observable<NotificationData> {
    return this.identificationStatus.asObservable();
  }

  /** The external service returns the user to this address after they have sent their documents. */
  getUrlForIncodeMobileVerification(): string {
    return this.addresses.of(AppNavigationRoutes.USER_PAYMENTS);
  }
}

/**
 * Returns the platform's text from the body of a refusal. If the request expects text, the body is a JSON
 * string.
 */
function parseErrorText(body: unknown): string | null {
  try {
    const response = (typeof body === 'string' ? JSON.parse(body) : body) as SessionStart | null;
    return response?.string || null;
  } catch {
    return null;
  }
}
