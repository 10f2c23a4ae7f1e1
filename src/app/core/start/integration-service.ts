import { HttpClient } from '@angular/common/http';
import { Service, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import type { LoginAnswer } from '../session/login-records';
import { DomainService } from '../settings/domain-service';

export interface PartnerLoginAnswer {
  readonly vudoResponseStatus: string;
  readonly data?: LoginAnswer;
}

/** Logs a partner's player in with what the partner handed over. */
@Service()
export class IntegrationService {
  private readonly http = inject(HttpClient);
  private readonly domain = inject(DomainService);

  oryxLogin(body: object): Observable<PartnerLoginAnswer> {
    return this.http.post<PartnerLoginAnswer>(`${this.domain.getAddress()}/oryx/login.json`, body);
  }

  easitLogin(body: object): Observable<PartnerLoginAnswer> {
    return this.http.post<PartnerLoginAnswer>(`${this.domain.getAddress()}/easit/login.json`, body);
  }
}
