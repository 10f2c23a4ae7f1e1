import { HttpBackend, HttpClient } from '@angular/common/http';
import { DOCUMENT, Service, inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';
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
import { ParametersService, type ServerParameters } from '../settings/parameters-service';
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

type StartupResponses = readonly [
  parameters: ServerParameters,
  icParameters: Record<string, unknown>,
  languages: string[],
  access: AccessResponse,
  user: unknown,
];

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

    const [token, utkn] = [query.get('token'), query.get('utkn')];
    const urlTokens = isHeaderValue(token) && isHeaderValue(utkn) ? { token, utkn } : null;
    if (urlTokens) dropPageQuery(this.window);

    const isKiosk = this.settings.application === 'KIOSK' && query.get('kiosk-debug') !== 'true';
    if (isKiosk && !this.loaded) await this.addListeners();
    else await this.checkToken(urlTokens);
  }

  /** The kiosk's host page sends the session in a window message. The startup waits for it. */
  private async addListeners(): Promise<void> {
    await new Promise<void>((resolve) => {
      const listener = async (event: MessageEvent) => {
        if (!this.receiveMessage(event)) return;
        this.window.removeEventListener('message', listener);
        const { sessionId, rtkn, utkn } = event.data;
        await this.session.end();
        await this.authState.trySaveToken(sessionId, rtkn, utkn, null);
        resolve();
      };
      this.window.addEventListener('message', listener);
    });
    await this.getAppPropertiesAndBootstrap({ token: null, utkn: null });
  }

  private receiveMessage({ origin, data }: MessageEvent): boolean {
    const complete = data?.messageType === 'AUTH' && data.sessionId && data.rtkn && data.utkn;
    if (this.loaded || !complete || !environment.KIOSK_ORIGIN || origin !== environment.KIOSK_ORIGIN)
      return false;
    this.loaded = true;
    return true;
  }

  private async checkToken(urlTokens: TokenPair | null): Promise<void> {
    const { authState } = this;
    await authState.reloadTokens();
    const [rtkn, cstamp] = [authState.getRtkn(), authState.getCstamp()];
    const pair = urlTokens ?? { token: authState.getToken(), utkn: authState.getUtkn() };
    // Clear the previous user: another tab may have logged out, or the address may bring another user's session.
    if (urlTokens || this.hasExternalToken() || !pair.token) {
      await this.session.end();
      await authState.trySaveToken(pair.token, rtkn, pair.utkn, cstamp);
    }
    await this.getAppPropertiesAndBootstrap(pair);
  }

  private async getAppPropertiesAndBootstrap(pair: TokenPair): Promise<void> {
    const settings = this.settings;
    const properties = this.cleanHttpClient.get<Properties>(`${this.domain.getVudo2Address()}properties`);
    settings.properties = await this.requests.sendUntilAnswered(properties, PROPERTIES_RETRY);
    await nextTask();
    this.viewType.init();
    settings.application ??= this.viewType.getViewTypeValue();

    const isEasitPlatform = settings.properties['isEasitIntegration'] === 'true';
    const isPartner = await firstValueFrom(
      isEasitPlatform ? this.integration.easit() : this.integration.oryx(),
    );
    // The partner's token may be valid only once, so later runs keep the session that the first one opened.
    const holdsPartnerSession = (this.isOryx || this.isEasit) && this.authState.isAuthenticated();
    if (isPartner && !holdsPartnerSession) {
      if (isEasitPlatform) this.isEasit = true;
      else this.isOryx = true;
      await this.pollInitialDataAndBootstrap((await this.partnerLogin()) ?? pair);
    } else {
      if (settings.application === 'DESKTOP') setSplash(this.document, this.domain.getAddress(), 'desktop');
      await this.pollInitialDataAndBootstrap(pair);
    }
  }

  private async partnerLogin(): Promise<TokenPair | null> {
    await this.endPreviousSession();
    const login = this.isEasit ? this.integration.easitLogin() : this.integration.oryxLogin();
    const answer = await responseOrNull(login);
    if (answer?.vudoResponseStatus !== 'OK' || !answer.data) return null;
    const { token, rtkn, utkn, cstamp } = answer.data;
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

  private async pollInitialDataAndBootstrap(pair: TokenPair): Promise<void> {
    // Only this request sends the external token. The others must send the session that it returns.
    if (this.hasExternalToken()) await this.auth.loadUser({ opensSession: true });

    const access = this.api.get<AccessResponse>('/isAllowedAccess.json');
    const answers = await Promise.all([
      this.requests.sendUntilAnswered(this.parameters.requestCoParameters()),
      this.requests.sendUntilAnswered(this.parameters.requestIcParameters()),
      this.requests.sendUntilAnswered(this.languages.getLanguages(null), LANGUAGES_RETRY),
      this.requests.sendUntilAnswered(access),
      pair.token && pair.utkn ? this.auth.loadUser() : null,
    ]);
    this.combineRequests(answers);
  }

  private hasExternalToken(): boolean {
    return new URLSearchParams(this.window.location.search).has('extkn');
  }

  private combineRequests([parameters, icParameters, languages, access]: StartupResponses): void {
    this.parameters.applyCoParameters(parameters);
    this.parameters.applyIcParameters(icParameters);
    this.settings.languages = languages;
    if (access.vudoResponseStatus === 'ERROR') {
      this.settings.restrictAccess = true;
      this.settings.restrictAccessURL = access.data ?? null;
      if (access.data) this.access.setRestrictAccessData(access.data);
    }
    const platformOffset = numberOf(this.parameterUtils.getIcParameterValue('timezoneOffsetInSeconds'));
    const deviceOffset = -60000 * new Date().getTimezoneOffset();
    this.settings.timezoneOffsetInMs = platformOffset === null ? 0 : 1000 * platformOffset - deviceOffset;
  }
}
