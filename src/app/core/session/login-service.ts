/*
 * Carries a login from the form to a usable session, and ends that session again. A successful
 * response stores the tokens, switches the push topic and loads the user record, and only then is
 * the destination published. Refusals, a missing user record and logouts all end the session
 * through `CurrentSession`. Outcomes leave through subjects that don't replay, so callers must
 * subscribe before they start a login or logout.
 */
import { HttpContext, type HttpErrorResponse } from '@angular/common/http';
import { Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { type Observable, Subject, defer, takeUntil, tap } from 'rxjs';
import { requireField } from '../requests/response-operators';
import { VudoApi } from '../requests/vudo-api';
import { ParameterUtils } from '../settings/parameter-utils';
import { ParametersService } from '../settings/parameters-service';
import { dottedDate } from '../texts/day-of';
import { UserInfoService } from '../user/user-info-service';
import { responseOrNull } from './response-of';
import { AuthStateService } from './auth-state-service';
import { HttpCancelService } from './http-cancel-service';
import { ENDS_SESSION } from './http-session-interceptor-service';
import type {
  LoginResponse,
  LoginCredentials,
  LoginError,
  LoginErrorBody,
  LoginDestination,
  LoginLink,
  PushTopicRequest,
} from './login-records';
import { PushTopic } from './push-topic';
import { CurrentSession } from './current-session';

/** Sends logins and logouts to the platform and publishes the outcome. Shows no UI itself. */
@Service()
export class LoginService {
  private readonly api = inject(VudoApi);
  private readonly parameters = inject(ParameterUtils);
  private readonly parametersService = inject(ParametersService);
  private readonly authState = inject(AuthStateService);
  private readonly cancel = inject(HttpCancelService);
  private readonly userInfo = inject(UserInfoService);
  private readonly session = inject(CurrentSession);
  private readonly topic = inject(PushTopic);
  private readonly translate = inject(TranslateService);

  private readonly finished = new Subject<LoginDestination>();
  private readonly failed = new Subject<LoginError>();
  private readonly loggedOut = new Subject<null>();
  private readonly ticket = new Subject<string>();
  /**
   * Number of the newest login. A login compares its own number with this after waiting, to find
   * out whether another has overtaken it.
   */
  private latestLogin = 0;

  /** Returns immediately. The outcome is published by the observables below. */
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
    // Without an FCM token, the spread adds nothing, so both FCM fields are absent rather than
    // empty.
    const form = {
      j_username: credentials.username,
      j_password: credentials.password,
      remember_me: credentials.rememberMe,
      no_html: true,
      ...(fcmToken && { fcm_token: fcmToken, fcm_app_type: isNative ? 'APP' : 'WEB' }),
    };
    const link = { ticketUuid, userUuid, qrtkn, amount, redirectUrl };
    this.api
      .postForm<LoginResponse>('/loginProcess', form)
      // If two logins are sent at once, the first response cancels the other request, which then reports
      // nothing.
      .pipe(requireField('token'), takeUntil(this.cancel.onCancelPendingRequests()))
      .subscribe({
        next: (response) => void this.handleLoginSuccess(response, link),
        // `error.error` is the response body, which holds the status and message of a refusal.
        // After a network failure it has neither, which leads to the general message.
        error: (error: HttpErrorResponse) => this.handleLoginError(error.error),
      });
  }

  async handleLoginSuccess(response: LoginResponse, link: LoginLink = {}): Promise<void> {
    // Taken before the first `await`, so overlapping logins are numbered in the order of their
    // responses.
    const login = ++this.latestLogin;
    // Has to precede the request for the user record below, which it would otherwise cancel too.
    this.cancel.cancelPendingRequests();
    // Saving starts here but is awaited only after the topic has been switched, so the
    // subscription doesn't wait for storage.
    const saved = this.authState.trySaveToken(response.token, response.rtkn, response.utkn, response.cstamp);
    this.topic.subscribeUser(response.uuid);
    await saved;

    const record = await responseOrNull(this.userInfo.pollIUserInfo());
    // If login 1 resumes after login 2 has started, 1 differs from 2 and it stops silently. This
    // check must come before the next one: giving up here would end the session of login 2.
    if (login !== this.latestLogin) return;
    if (!record || !this.authState.isAuthenticated()) return this.giveUpLogin();
    // Saved before the outcome is published, so subscribers already find the user.
    await this.userInfo.saveIUserInfo(record);
    this.parametersService.updateCoParameters();
    this.finished.next(destinationOf(link));
    // A ticket link meant for another user is dropped without notice.
    if (link.ticketUuid && link.userUuid === record.uuid) this.ticket.next(link.ticketUuid);
  }

  handleLoginError(body: LoginErrorBody | null | undefined): void {
    // Not awaited, so the error is published while the rest of the cleanup may still be running.
    void this.session.end();
    this.publishError(body ?? {});
  }

  /** The message of a self-exclusion contains its end as a timestamp. Without an end, it is empty. */
  generateSelfExcludeMessage(message: string | null | undefined): string {
    if (!message) return this.translate.instant('self_exclude.success_msg_permanently');
    const end = new Date(Number(message));
    // A text such as 'soon' becomes `NaN` and thus an invalid date. The message then leaves out
    // the end.
    if (isNaN(end.getTime())) return this.translate.instant('user.self_excluded.success');
    const text: string = this.translate.instant('self.exclude.success_msg_period');
    return text.replace('{0}', dottedDate(end.getTime()));
  }

  /** Logs out on the device at once, without waiting for the platform. */
  async logout(fcmToken?: string | null): Promise<void> {
    // Read now, because the token is gone once `handleLogout` has run.
    const query = { fcm_token: fcmToken, 'auth-token': this.authState.getToken() };
    const context = new HttpContext().set(ENDS_SESSION, true);
    this.api.getText('/logout.html', query, { context }).subscribe({
      // Don't log the error: its URL contains the token.
      error: () => console.warn('The logout request failed. The session may still be open on the server.'),
    });
    // The request has been sent by the subscription above, so ending the session can't take its
    // token away.
    await this.handleLogout();
  }

  /**
   * Logs out if the response is `null`, as the platform then has no user for the session. Does nothing if the
   * session was replaced while the request was pending, or if it can still be reopened.
   */
  logoutIfNull<T>(request: Observable<T | null>): Observable<T | null> {
    const { authState } = this;
    // Reads the token on subscription rather than when the method is called, so an observable that
    // is kept for later compares with the session of its own request.
    return defer(() => {
      const token = authState.getToken();
      return request.pipe(
        tap((response) => {
          // Without a token but with a refresh value, the session is only interrupted, and a
          // `null` response doesn't prove that it is over.
          const canReopen = !authState.isAuthenticated() && !!authState.getRtkn();
          if (!response && !canReopen && authState.getToken() === token) void this.logout();
        }),
      );
    });
  }

  async handleLogout(): Promise<void> {
    // Subscribers hear of the logout only when the session has ended.
    await this.session.end();
    this.loggedOut.next(null);
  }

  getFcmObservable(): Observable<PushTopicRequest> {
    return this.topic.getRequests();
  }

  authProcessFinishedObservable(): Observable<LoginDestination> {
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

  /**
   * Waits for the session to end before it reports the error, unlike `handleLoginError`.
   */
  private async giveUpLogin(): Promise<void> {
    await this.session.end();
    this.publishError({});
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
        // Unless this parameter is on, the end of the exclusion isn't shown, even if the platform
        // sent it.
        return this.parameters.isIcParameterOn('self_exclude.use_time_in_message')
          ? this.generateSelfExcludeMessage(message)
          : this.translate.instant('user.self_excluded.success');
      // Also covers a missing status, as after a network failure or an empty response.
      default:
        return this.translate.instant('login.error_message');
    }
  }
}

function destinationOf({ qrtkn, amount, redirectUrl }: LoginLink): LoginDestination {
  // The QR deposit takes precedence over a redirect but needs an amount: with 0, `{ qrtkn: 'Q',
  // amount: 0, redirectUrl: '/slot' }` leads to '/slot'.
  if (qrtkn && amount) return { qrtkn, amount };
  return redirectUrl ? { redirectUrl } : null;
}
