import { HttpBackend, HttpClient } from '@angular/common/http';
import { DOCUMENT, Service, inject } from '@angular/core';
import { filter, firstValueFrom, fromEvent } from 'rxjs';
import { VudoApi } from '../requests/vudo-api';
import { responseOf, responseOrNull } from '../session/response-of';
import { AuthService } from '../session/auth-service';
import { AuthStateService } from '../session/auth-state-service';
import { isHeaderValue } from '../session/header-value';
import { dropPageQuery } from '../session/page-query';
import { CurrentSession } from '../session/current-session';
import { AppSettings, type Properties } from '../settings/app-settings';
import { DomainService } from '../settings/domain-service';
import { environment } from '../settings/environment';
import { numberOf } from '../settings/number-of';
import { ParameterUtils } from '../settings/parameter-utils';
import { ParametersService } from '../settings/parameters-service';
import { LanguageService } from '../texts/language-service';
import { StoredLanguage } from '../texts/stored-language';
import { ViewTypeService } from '../view-type/view-type-service';
import { AccessControlService } from './access-control-service';
import { takeAgentCode } from './agent-code';
import { setSplash } from './desktop-splash';
import { nextTask } from './task-queue';
import { IntegrationFacade } from './integration-facade';
import { type RetryOptions, PersistentRequests } from './persistent-requests';
import type { RestrictAccessData } from './restrict-access-data';

const PROPERTIES_RETRY: RetryOptions = { timeout: 5000, silentAttempts: 4 };
const LANGUAGES_RETRY: RetryOptions = { timeout: 15000, silentAttempts: 3 };

interface TokenPair {
  readonly token: string | null;
  readonly utkn: string | null;
}

interface AccessResponse {
  readonly vudoResponseStatus: string;
  readonly data?: RestrictAccessData;
}

/**
 * Loads everything that is needed before the first screen: the session and the edition's properties, then in
 * parallel the parameters, languages, access check and user. Runs again when the language changes.
 */
@Service()
export class AppLoadService {
  /** The kiosk's host page has sent its session. */
  loaded = false;
  isOryx = false;
  isEasit = false;

  private readonly api = inject(VudoApi);
  private readonly document = inject(DOCUMENT);
  private readonly window = this.document.defaultView!;
  private readonly settings = inject(AppSettings);
  private readonly domain = inject(DomainService);
  private readonly authState = inject(AuthStateService);
  private readonly auth = inject(AuthService);
  private readonly session = inject(CurrentSession);
  private readonly viewType = inject(ViewTypeService);
  private readonly parameterUtils = inject(ParameterUtils);
  private readonly parameters = inject(ParametersService);
  private readonly languages = inject(LanguageService);
  private readonly storedLanguage = inject(StoredLanguage);
  private readonly access = inject(AccessControlService);
  private readonly integration = inject(IntegrationFacade);
  private readonly requests = inject(PersistentRequests);
  /** Sends requests without the interceptors: no session, no added parameters, no cancellation. */
  private readonly cleanHttpClient = new HttpClient(inject(HttpBackend));

  /** Never rejects. While the platform doesn't respond, the startup waits and an overlay tells the user. */
  async initializeApp(): Promise<void> {
    const query = new URLSearchParams(this.window.location.search);
    this.integration.initIntegrationData();
    this.settings.agent = takeAgentCode(query, this.window.sessionStorage);
    const language = query.get('languageCode');
    // On later runs the user may have chosen another language than the one in the address.
    const isFirstRun = !this.settings.properties;
    if (language && isFirstRun) this.storedLanguage.store(language);

    const urlTokens = this.takeUrlTokens(query);
    const isKiosk = this.settings.application === 'KIOSK' && query.get('kiosk-debug') !== 'true';
    let tokens =
      isKiosk && !this.loaded ? await this.receiveKioskSession() : await this.restoreSession(urlTokens);
    await this.loadProperties();
    if (await this.isPartnerStart()) {
      tokens = (await this.partnerLogin()) ?? tokens;
    } else if (this.settings.application === 'DESKTOP') {
      setSplash(this.document, this.domain.getAddress(), 'desktop');
    }
    await this.loadSettingsAndUser(tokens);
  }

  /** Returns the session that was passed in the address, and removes it from there. */
  private takeUrlTokens(query: URLSearchParams): TokenPair | null {
    const [token, utkn] = [query.get('token'), query.get('utkn')];
    if (!isHeaderValue(token) || !isHeaderValue(utkn)) return null;
    dropPageQuery(this.window);
    return { token, utkn };
  }

  /**
   * Waits until the kiosk's host page sends its session in a window message. Returns `null`, as this startup
   * doesn't load the user.
   */
  private async receiveKioskSession(): Promise<null> {
    const messages = fromEvent<MessageEvent>(this.window, 'message');
    const { data } = await firstValueFrom(messages.pipe(filter(isKioskSession)));
    this.loaded = true;
    await this.session.end();
    await this.authState.trySaveToken(data.sessionId, data.rtkn, data.utkn, null);
    return null;
  }

  private async restoreSession(urlTokens: TokenPair | null): Promise<TokenPair> {
    const { authState } = this;
    await authState.reloadTokens();
    const [rtkn, cstamp] = [authState.getRtkn(), authState.getCstamp()];
    const tokens = urlTokens ?? { token: authState.getToken(), utkn: authState.getUtkn() };
    // Clear the previous user: another tab may have logged out, or the address may bring another user's session.
    if (urlTokens || this.hasExternalToken() || !tokens.token) {
      await this.session.end();
      await authState.trySaveToken(tokens.token, rtkn, tokens.utkn, cstamp);
    }
    return tokens;
  }

  private async loadProperties(): Promise<void> {
    const properties = this.cleanHttpClient.get<Properties>(`${this.domain.getVudo2Address()}properties`);
    this.settings.properties = await this.requests.sendUntilAnswered(properties, PROPERTIES_RETRY);
    await nextTask();
    this.viewType.init();
    this.settings.application ??= this.viewType.getViewTypeValue();
  }

  /** Returns whether a partner's site has opened the application and its player has to be logged in. */
  private async isPartnerStart(): Promise<boolean> {
    // The partner's token may be valid only once, so later runs keep the session that the first one opened.
    if ((this.isOryx || this.isEasit) && this.authState.isAuthenticated()) return false;
    if (this.settings.properties?.['isEasitIntegration'] === 'true') {
      this.isEasit = await firstValueFrom(this.integration.easit());
    } else {
      this.isOryx = await firstValueFrom(this.integration.oryx());
    }
    return this.isOryx || this.isEasit;
  }

  private async partnerLogin(): Promise<TokenPair | null> {
    await this.endPreviousSession();
    const login = this.isEasit ? this.integration.easitLogin() : this.integration.oryxLogin();
    const response = await responseOrNull(login);
    if (response?.vudoResponseStatus !== 'OK' || !response.data) return null;
    const { token, rtkn, utkn, cstamp } = response.data;
    await this.authState.trySaveToken(token, rtkn, utkn, cstamp);
    return { token, utkn };
  }

  private async endPreviousSession(): Promise<void> {
    const token = this.authState.getToken();
    const query = token ? `?auth-token=${encodeURIComponent(token)}` : '';
    const logout = this.cleanHttpClient.get(`${this.domain.getAddress()}/logout.html${query}`, {
      responseType: 'text',
    });
    // The login works without it. Don't log the error: its URL contains the token.
    await responseOf(logout).catch(() => undefined);
    await this.session.end();
  }

  private async loadSettingsAndUser(tokens: TokenPair | null): Promise<void> {
    // Only this request sends the external token. The others must send the session that it returns.
    if (this.hasExternalToken()) await this.auth.loadUser({ opensSession: true });

    const [parameters, icParameters, languages, access] = await Promise.all([
      this.requests.sendUntilAnswered(this.parameters.requestCoParameters()),
      this.requests.sendUntilAnswered(this.parameters.requestIcParameters()),
      this.requests.sendUntilAnswered(this.languages.getLanguages(null), LANGUAGES_RETRY),
      this.requests.sendUntilAnswered(this.api.get<AccessResponse>('/isAllowedAccess.json')),
      tokens?.token && tokens.utkn ? this.auth.loadUser() : null,
    ]);
    this.parameters.applyCoParameters(parameters);
    this.parameters.applyIcParameters(icParameters);
    this.settings.languages = languages;
    this.settings.timezoneOffsetInMs = this.timezoneOffset();
    if (access.vudoResponseStatus === 'ERROR') {
      this.settings.restrictAccess = true;
      this.settings.restrictAccessURL = access.data ?? null;
      if (access.data) this.access.setRestrictAccessData(access.data);
    }
  }

  private hasExternalToken(): boolean {
    return new URLSearchParams(this.window.location.search).has('extkn');
  }

  /** Returns the platform's UTC offset minus the device's, in milliseconds. */
  private timezoneOffset(): number {
    const platformOffset = numberOf(this.parameterUtils.getIcParameterValue('timezoneOffsetInSeconds'));
    const deviceOffset = -60_000 * new Date().getTimezoneOffset();
    return platformOffset === null ? 0 : 1000 * platformOffset - deviceOffset;
  }
}

function isKioskSession({ origin, data }: MessageEvent): boolean {
  const isComplete = data?.messageType === 'AUTH' && data.sessionId && data.rtkn && data.utkn;
  return !!isComplete && !!environment.KIOSK_ORIGIN && origin === environment.KIOSK_ORIGIN;
}
