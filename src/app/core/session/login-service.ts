import { HttpClient, type HttpErrorResponse, HttpParams } from '@angular/common/http';
import { Service, inject } from '@angular/core';
import { formatDate } from '@angular/common';
import { TranslateService } from '@ngx-translate/core';
import { type Observable, Subject } from 'rxjs';
import { DomainService } from '../settings/domain-service';
import { ParameterUtils } from '../settings/parameter-utils';
import { ParametersService } from '../settings/parameters-service';
import { UserInfoService } from '../user/user-info-service';
import { answerOf, answerOrNull } from './answer-of';
import { AuthStateService } from './auth-state-service';
import { HttpCancelService } from './http-cancel-service';
import type {
  LoginAnswer,
  LoginCredentials,
  LoginError,
  LoginErrorBody,
  LoginFinished,
  LoginLink,
  PushTopicRequest,
} from './login-records';
import { UriParameterCodec } from './uri-parameter-codec';

/** Logs in and out against the platform and publishes the outcome; shows no screen itself. */
@Service()
export class LoginService {
  /** The device push topic of the user who logged in last. */
  fcmTopik: string | null = null;

  private readonly http = inject(HttpClient);
  private readonly domain = inject(DomainService);
  private readonly parameters = inject(ParameterUtils);
  private readonly parametersService = inject(ParametersService);
  private readonly authState = inject(AuthStateService);
  private readonly cancel = inject(HttpCancelService);
  private readonly userInfo = inject(UserInfoService);
  private readonly translate = inject(TranslateService);

  private readonly fcm = new Subject<PushTopicRequest>();
  private readonly finished = new Subject<LoginFinished>();
  private readonly failed = new Subject<LoginError>();
  private readonly loggedOut = new Subject<null>();
  private readonly ticket = new Subject<string>();

  /** Returns at once; the outcome arrives on the streams. */
  authenticate(
    credentials: LoginCredentials,
    ticketUuid?: string | null,
    userUuid?: string | null,
    fcmToken?: string | null,
    isNative = false,
    qrtkn?: string | null,
    amount?: number | null,
    redirectUrl?: string | null,
  ): void {
    let body = new HttpParams({ encoder: new UriParameterCodec() })
      .set('j_username', credentials.username)
      .set('j_password', credentials.password)
      .set('remember_me', String(credentials.rememberMe))
      .set('no_html', 'true');
    if (fcmToken) body = body.set('fcm_token', fcmToken).set('fcm_app_type', isNative ? 'APP' : 'WEB');

    const headers = { 'Content-Type': 'application/x-www-form-urlencoded; charset=UTF-8' };
    const login = this.http.post<LoginAnswer | null>(`${this.domain.getAddress()}/loginProcess`, body, {
      headers,
    });
    answerOf(login).then(
      (answer) => this.handleLoginSuccess(answer, { ticketUuid, userUuid, qrtkn, amount, redirectUrl }),
      (error: HttpErrorResponse) => this.handleLoginError(error.error),
    );
  }

  async handleLoginSuccess(answer: LoginAnswer | null, link: LoginLink = {}): Promise<void> {
    if (!answer) {
      await this.authState.dropSession();
      this.unsubscribeTopic(this.fcmTopik);
      await this.userInfo.clearIUserInfo();
      this.publishError({});
      return;
    }
    this.cancel.cancelPendingRequests();
    const saved = this.authState.keepToken(answer.token, answer.rtkn, answer.utkn, answer.cstamp);
    this.fcmTopik = topicOf(answer.uuid);
    this.fcm.next({ type: 'SUBSCRIBE', topic: this.fcmTopik });
    await saved;

    const record = await answerOrNull(this.userInfo.pollIUserInfo());
    if (!record) {
      await this.authState.dropSession();
      this.unsubscribeTopic(this.fcmTopik);
      this.publishError({});
      return;
    }
    await this.userInfo.saveIUserInfo(record);
    this.parametersService.updateCoParameters();
    this.finished.next(whereTo(link));
    if (link.ticketUuid && link.userUuid === record.uuid) this.ticket.next(link.ticketUuid);
  }

  handleLoginError(body: LoginErrorBody | null | undefined): void {
    void this.authState.dropSession();
    this.publishError(body ?? {});
  }

  /** The message of a self-exclusion holds the moment of its end, or nothing when it has none. */
  generateSelfExcludeMessage(message: string | null | undefined): string {
    const end = Number(message);
    if (!message || !Number.isFinite(end))
      return this.translate.instant('self_exclude.success_msg_permanently');
    const text: string = this.translate.instant('self.exclude.success_msg_period');
    return text.replace('{0}', () => formatDate(end, 'dd.MM.yyyy', 'en'));
  }

  /** The local logout happens whatever the platform answers; resolves when it is done. */
  async logout(fcmToken?: string | null): Promise<void> {
    const values = Object.entries({ fcm_token: fcmToken, 'auth-token': this.authState.getToken() });
    const query = values
      .filter(([, value]) => value)
      .map(([key, value]) => `${key}=${encodeURIComponent(value!)}`);
    const address = `${this.domain.getAddress()}/logout.html`;
    await answerOrNull(
      this.http.get(query.length ? `${address}?${query.join('&')}` : address, { responseType: 'text' }),
    );
    await this.handleLogout();
  }

  async handleLogout(): Promise<void> {
    // After a restart no login of this run has set the topic, but the device is still subscribed.
    const user = await this.userInfo.getIUserInfo();
    await this.authState.dropSession();
    this.unsubscribeTopic(this.fcmTopik ?? (user && topicOf(user.uuid)));
    await this.userInfo.clearIUserInfo();
    this.userInfo.iUserInfoData.next(null);
    this.loggedOut.next(null);
  }

  getFcmObservable(): Observable<PushTopicRequest> {
    return this.fcm.asObservable();
  }

  authProcessFinishedObservable(): Observable<LoginFinished> {
    return this.finished.asObservable();
  }

  authErrorObservable(): Observable<LoginError> {
    return this.failed.asObservable();
  }

  logoutProcessFinishedObservable(): Observable<null> {
    return this.loggedOut.asObservable();
  }

  ticketNotificationModalObservable(): Observable<string> {
    return this.ticket.asObservable();
  }

  private unsubscribeTopic(topic: string | null): void {
    if (topic) this.fcm.next({ type: 'UNSUBSCRIBE', topic });
  }

  private publishError({ status, message }: LoginErrorBody): void {
    this.failed.next({
      title: this.translate.instant('login.dialog_header'),
      message: this.errorMessage(status, message),
      errorStatus: status,
    });
  }

  private errorMessage(status: string | undefined, message: string | undefined): string {
    switch (status) {
      case '1':
        return this.translate.instant('login.user_not_activated');
      case '2':
        return this.translate.instant('login.bad_instance_code');
      case '4':
        return this.translate.instant('server.unavailable');
      case '5':
        return this.parameters.isIcParameterOn('self_exclude.use_time_in_message')
          ? this.generateSelfExcludeMessage(message)
          : this.translate.instant('user.self_excluded.success');
      default:
        return this.translate.instant('login.error_message');
    }
  }
}

function topicOf(userUuid: string): string {
  return `user_${userUuid}`;
}

function whereTo({ qrtkn, amount, redirectUrl }: LoginLink): LoginFinished {
  if (qrtkn && amount) return { qrtkn, amount };
  return redirectUrl ? { redirectUrl } : null;
}
