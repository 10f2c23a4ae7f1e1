import { Injector, Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { BehaviorSubject, type Observable, Subject, filter, map, tap } from 'rxjs';
import { withDecoder } from '../push/with-decoder';
import { requireField } from '../requests/response-operators';
import { VudoApi } from '../requests/vudo-api';
import { AuthStateService } from '../session/auth-state-service';
import { LatestResponse } from '../session/latest-response';
import { ViewTypeService } from '../view-type/view-type-service';
import { AppSettings, type ParameterType, type ParameterValue } from './app-settings';
import type { ParameterUpdate } from './parameter-update';
import { ParameterUtils } from './parameter-utils';

export interface ServerParameters {
  readonly parameterTypeMap: Record<string, ParameterType>;
  readonly parameterValueMap: Record<string, ParameterValue>;
}

/** Applies pushed parameter changes, reloads the parameters on request, and sets the displayed currency. */
@Service()
export class ParametersService {
  /** Raw bodies of pushed changes. Those published before `initParametersUpdate()` are lost. */
  readonly parametersUpdateSubject = new Subject<string>();

  private readonly api = inject(VudoApi);
  private readonly settings = inject(AppSettings);
  private readonly utils = inject(ParameterUtils);
  private readonly authState = inject(AuthStateService);
  private readonly viewType = inject(ViewTypeService);
  private readonly translate = inject(TranslateService);
  private readonly injector = inject(Injector);
  private readonly coParametersUpdated$ = new BehaviorSubject(false);
  private readonly coParameters = new LatestResponse<ServerParameters>('the server parameters');
  private readonly icParameters = new LatestResponse<Record<string, unknown>>('the instance parameters');
  /** Token of the session in which the server parameters were last requested. */
  private requestToken: string | null = null;

  constructor() {
    this.coParameters.asObservable().subscribe((response) => {
      this.applyCoParameters(response);
      this.setCcy();
      this.coParametersUpdated$.next(true);
    });
    this.icParameters.asObservable().subscribe((response) => this.applyIcParameters(response));
  }

  updateParameter(body: string): void {
    this.parametersUpdateSubject.next(body);
  }

  /** Call this only once, as every call adds a subscription. */
  initParametersUpdate(): void {
    this.updates().subscribe((update) => this.utils.updateParameter(update));
  }

  /** Pushed changes, without those that can't be decoded. */
  updates(): Observable<ParameterUpdate> {
    return this.parametersUpdateSubject.pipe(
      withDecoder(this.injector),
      map(([body, messages]) => {
        const compressed = messages.decodeMessage<string>(body, false);
        return compressed ? messages.decodeMessage<ParameterUpdate>(compressed, true) : null;
      }),
      filter((update) => !!update),
    );
  }

  updateCoParameters(): void {
    this.coParameters.poll(this.requestCoParameters());
  }

  /**
   * Reloads the server parameters if the session has changed since they were requested. Some are set for a single
   * user.
   */
  updateCoParametersOfNewSession(): void {
    if (this.authState.getToken() !== this.requestToken) this.updateCoParameters();
  }

  updateIcParams(): void {
    const request = this.requestIcParameters().pipe(
      tap((response) => {
        if (!Object.keys(response).length) throw new Error('The response is empty');
      }),
    );
    this.icParameters.poll(request);
  }

  coParametersUpdated(): Observable<boolean> {
    return this.coParametersUpdated$.asObservable();
  }

  requestCoParameters(): Observable<ServerParameters> {
    this.requestToken = this.authState.getToken();
    return this.api.get<ServerParameters>('/parametersData.json').pipe(requireField('parameterValueMap'));
  }

  requestIcParameters(): Observable<Record<string, unknown>> {
    const instance_code = this.settings.properties?.instanceCode ?? '';
    const application = String(this.viewType.getViewTypeValueForFeature('icParams'));
    return this.api.get('/iParameters.json', { instance_code, application });
  }

  applyCoParameters(response: ServerParameters): void {
    this.settings.parameterTypeMap = response.parameterTypeMap;
    this.settings.parameterValueMap = response.parameterValueMap;
  }

  /** Properties override instance parameters with the same key. */
  applyIcParameters(response: Record<string, unknown>): void {
    this.settings.icParams = { ...response, ...this.settings.properties };
  }

  /** Sets the displayed currency: its text in the current language, or else the platform's name for it. */
  setCcy(): void {
    const currency = this.utils.getParameterValue<string>('B_VALUTA');
    const key = `user.ccy_${currency}`;
    // texts: user.ccy_*
    const translation: string = this.translate.instant(key);
    this.settings.ccyForDisplay = translation && translation !== key ? translation : currency;
  }
}
