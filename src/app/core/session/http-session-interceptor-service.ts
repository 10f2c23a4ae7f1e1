import {
  HttpContextToken,
  type HttpErrorResponse,
  type HttpEvent,
  type HttpHandlerFn,
  type HttpHeaders,
  type HttpInterceptorFn,
  type HttpRequest,
  HttpResponse,
  type HttpResponseBase,
} from '@angular/common/http';
import { DOCUMENT, Service, inject } from '@angular/core';
import { type Observable, takeUntil, tap } from 'rxjs';
import { PlatformClock } from '../requests/platform-clock';
import { VudoApi } from '../requests/vudo-api';
import { AppSettings } from '../settings/app-settings';
import { DomainService } from '../settings/domain-service';
import { ParameterUtils } from '../settings/parameter-utils';
import { LocaleStateService } from '../texts/locale-state-service';
import { AuthService } from './auth-service';
import { AuthStateService } from './auth-state-service';
import { isHeaderValue } from './header-value';
import { HttpCancelService } from './http-cancel-service';
import { NavigationService } from './navigation-service';
import { dropPageQuery } from './page-query';
import { isOperatorAddress, isPlatformAddress } from './platform-address';
import { VersionInfoService } from './version-info-service';

/** The longest delay of a browser's timer in milliseconds. With a longer one, the timer fires immediately. */
const MAX_TIMER_DELAY = 2147483647;

/**
 * Set on the request that ends a session. The next login does not cancel it, and its response does not affect
 * the next session.
 */
export const ENDS_SESSION = new HttpContextToken(() => false);

/** The session with which a request was sent. */
interface SentSession {
  readonly token: string | null;
  readonly rtkn: string | null;
  readonly replacementCount: number;
}

/**
 * Intercepts every request. Adds the session, the client version and the language to it. The headers of the
 * response can renew or end the session, or set its duration, before the caller gets the response.
 */
@Service()
export class HttpSessionInterceptorService {
  private readonly api = inject(VudoApi);
  private readonly settings = inject(AppSettings);
  private readonly domain = inject(DomainService);
  private readonly parameters = inject(ParameterUtils);
  private readonly authState = inject(AuthStateService);
  private readonly auth = inject(AuthService);
  private readonly cancel = inject(HttpCancelService);
  private readonly locale = inject(LocaleStateService);
  private readonly navigation = inject(NavigationService);
  private readonly version = inject(VersionInfoService);
  private readonly clock = inject(PlatformClock);
  private readonly document = inject(DOCUMENT);

  private readonly shouldCheckIfSessionExpired =
    this.settings.properties?.['shouldCheckIfSessionExpired'] === 'true';
  private timeoutId: ReturnType<typeof setTimeout> | undefined;
  private sessionDuration: number | undefined;

  intercept(request: HttpRequest<unknown>, next: HttpHandlerFn): Observable<HttpEvent<unknown>> {
    const sent = request.clone({
      setHeaders: this.addedHeaders(request.url),
      setParams: this.addedParameters(request.url),
    });
    const sentSession: SentSession = {
      ...this.currentSession(),
      // Only requests to the platform contain the tokens.
      token: sent.headers.get('x-auth-token'),
      rtkn: sent.headers.get('rtkn'),
    };
    if (request.context.get(ENDS_SESSION)) return next(sent);
    return next(sent).pipe(
      takeUntil(this.cancel.onCancelPendingRequests()),
      tap({
        next: (event) => {
          if (!(event instanceof HttpResponse)) return;
          if (this.comesFromOperator(event)) this.clock.update(Date.parse(event.headers.get('date') ?? ''));
          this.handleLogin(event, sentSession);
          this.handleSessionExpiration(event);
        },
        error: (error: HttpErrorResponse) => this.handleLogin(error, sentSession),
      }),
    );
  }

  /**
   * Renews or ends the session according to the response headers. Late responses must not affect a newer
   * session: only a response to the current token can end it, and none restores the session of a user who has
   * logged out or was replaced by another one, even in another tab.
   */
  handleLogin(response: HttpResponseBase, sentSession = this.currentSession()): void {
    if (!response.headers || !this.comesFromOperator(response)) return;
    const auth = response.headers.get('auth');
    if (auth === 'false') this.handleLostSession(sentSession);
    if (auth === 'true') this.handleNewSession(response.headers, sentSession);
  }

  handleSessionExpiration(response: HttpResponseBase): void {
    if (!this.shouldCheckIfSessionExpired || !this.authState.isAuthenticated()) return;
    if (!response.headers.has('auth') || !this.comesFromOperator(response)) return;
    const duration = Number(response.headers.get('auth-expiration-date'));
    if (duration > 0) {
      this.sessionDuration = Math.min(duration, MAX_TIMER_DELAY);
      this.startTimer('Session expires at');
    }
  }

  checkLastInteractionTime(): void {
    if (!this.authState.isAuthenticated()) return;
    this.checkIfSessionExpired().subscribe({
      next: ({ data }) => {
        if (data) {
          console.log('HttpSessionInterceptorService info: Session expired');
          this.auth.sessionExpired();
        } else {
          this.startTimer("Session isn't expired, it will expire at");
        }
      },
      // Don't log the error: its URL contains the token.
      error: () => console.warn('Could not check whether the session has expired'),
    });
  }

  checkIfSessionExpired(): Observable<{ data: boolean }> {
    return this.api.get('/checkIfSessionExpired.json', { session: this.authState.getToken() });
  }

  private handleLostSession(sentSession: SentSession): void {
    const state = this.authState;
    if (!state.isAuthenticated() || sentSession.token !== state.getToken()) return;
    void this.auth.authenticateInternal(null, state.getRtkn(), null, state.getCstamp());
    this.auth.sessionExpired();
    void this.navigation.goHome('root');
  }

  private handleNewSession(headers: HttpHeaders, sentSession: SentSession): void {
    const token = headers.get('auth-token');
    if (!token || this.hasUserLeft(sentSession)) return;
    const state = this.authState;
    const isExternal = headers.get('extknLogin') === 'true';
    // When a remembered session is restored, the user stays on the current page.
    const isRestored = !isExternal && !state.isAuthenticated() && !!state.getRtkn();
    // A lost session has no `utkn` any more, so a restored one gets it from the response.
    const utkn = (isExternal ? null : state.getUtkn()) ?? headers.get('utkn');
    void this.auth.authenticateInternal(token, headers.get('rtkn'), utkn, state.getCstamp());
    if (!isRestored && this.settings.properties?.['skipHomeRedirectionAfterExternalLogin'] !== 'true') {
      void this.navigation.goHome('root');
    }
  }

  private currentSession(): SentSession {
    const state = this.authState;
    return { token: state.getToken(), rtkn: state.getRtkn(), replacementCount: state.getReplacementCount() };
  }

  /** Returns whether the user has logged out or was replaced by another one since the request was sent. */
  private hasUserLeft(sentSession: SentSession): boolean {
    const state = this.authState;
    if (sentSession.replacementCount !== state.getReplacementCount()) return true;
    // A visitor has no tokens, and a lost session that can be reopened has only the `rtkn`.
    if (!sentSession.token) return sentSession.rtkn !== state.getRtkn();
    return !state.getToken() && !state.getRtkn();
  }

  private startTimer(note: string): void {
    const duration = this.sessionDuration!;
    clearTimeout(this.timeoutId);
    console.log(`HttpSessionInterceptorService info: ${note}`, new Date(Date.now() + duration));
    this.timeoutId = setTimeout(() => this.checkLastInteractionTime(), duration);
  }

  private addedHeaders(address: string): Record<string, string> {
    const headers: Record<string, string | null> = { agent: this.settings.agent };
    const context = this.settings.properties?.context;
    if (isPlatformAddress(address, context, this.document.baseURI, this.configuredAddresses())) {
      headers['x-auth-token'] = this.authState.getToken();
      headers['rtkn'] = this.authState.getRtkn();
      headers['utkn'] = this.authState.getUtkn();
      headers['cstamp'] = this.authState.getCstamp();
      headers['extkn'] = this.takeExternalToken();
    }
    return Object.fromEntries(
      Object.entries(headers).filter((entry): entry is [string, string] => isHeaderValue(entry[1])),
    );
  }

  /** The external token is sent with only one request. Reading it removes it from the page's address. */
  private takeExternalToken(): string | null {
    const window = this.document.defaultView!;
    const extkn = new URLSearchParams(window.location.search).get('extkn');
    if (extkn) dropPageQuery(window);
    return extkn;
  }

  private addedParameters(address: string): Record<string, string> {
    const { key, value } = this.version.getClientVersion();
    const locale = this.locale.getLocale();
    const urlWithoutLocale = this.parameters.getIcParameterValue('luckySixTicketDetailsUrl');
    const needsLocale = locale && !(urlWithoutLocale && address.includes(urlWithoutLocale));
    return needsLocale ? { [key]: value, locale } : { [key]: value };
  }

  private comesFromOperator(response: HttpResponseBase): boolean {
    return isOperatorAddress(response.url ?? '', this.document.baseURI, this.configuredAddresses());
  }

  private configuredAddresses(): string[] {
    const { vudoAddress, restApiAddress, vudo2MobileAddress, isPlatformBrowser } = this.domain;
    return isPlatformBrowser ? [] : [vudoAddress, restApiAddress, vudo2MobileAddress];
  }
}

export const httpSessionInterceptor: HttpInterceptorFn = (request, next) =>
  inject(HttpSessionInterceptorService).intercept(request, next);
