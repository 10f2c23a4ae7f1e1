import { Service, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { VudoApi } from '../requests/vudo-api';
import type { LoginResponse } from '../session/login-records';

export interface PartnerLoginResponse {
  readonly vudoResponseStatus: string;
  readonly data?: LoginResponse;
}

/** Logs the partner's player in with the data that the partner has passed in the address. */
@Service()
export class IntegrationService {
  private readonly api = inject(VudoApi);

  oryxLogin(body: object): Observable<PartnerLoginResponse> {
    return this.api.post('/oryx/login.json', body);
  }

  easitLogin(body: object): Observable<PartnerLoginResponse> {
    return this.api.post('/easit/login.json', body);
  }
}
