import { Service, inject } from '@angular/core';
import { type Observable, distinctUntilChanged, map } from 'rxjs';
import { AppSettings } from '../settings/app-settings';
import { type PartnerLoginResponse, IntegrationService } from './integration-service';
import { type IntegrationData, IntegrationState } from './integration-state';

/** Reads the state of a start inside a partner's site, and logs the partner's player in. */
@Service()
export class IntegrationFacade {
  private readonly partner = inject(IntegrationService);
  private readonly settings = inject(AppSettings);
  private readonly state = inject(IntegrationState);

  initIntegrationData(): void {
    this.state.initIntegrationData(new URLSearchParams(window.location.search));
  }

  loading(): Observable<boolean> {
    return this.select((state) => state.loading);
  }

  error(): Observable<IntegrationData['error']> {
    return this.select((state) => state.error);
  }

  ready(): Observable<boolean> {
    return this.select((state) => state.ready);
  }

  platformSnapshot(): string | null {
    return this.state.value.platform;
  }

  oryx(): Observable<boolean> {
    return this.select((state) => !!state.playMode);
  }

  easit(): Observable<boolean> {
    return this.select((state) => !!state.token);
  }

  integration(): Observable<boolean> {
    return this.select(() => this.integrationSnapshot());
  }

  integrationSnapshot(): boolean {
    return this.settings.properties?.['integration'] === 'true';
  }

  oryxLogin(): Observable<PartnerLoginResponse> {
    const { token, currency, version } = this.state.value;
    return this.partner.oryxLogin({ token, currency, version });
  }

  easitLogin(): Observable<PartnerLoginResponse> {
    const { token, languageCode, currency } = this.state.value;
    return this.partner.easitLogin({ accessCode: token, languageCode, currency });
  }

  private select<T>(read: (state: IntegrationData) => T): Observable<T> {
    return this.state.pipe(map(read), distinctUntilChanged());
  }
}
