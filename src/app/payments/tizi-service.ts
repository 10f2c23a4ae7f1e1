import { HttpClient } from '@angular/common/http';
import { Service, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { DomainService } from '../core/settings/domain-service';

export interface TiziRequestAnswer {
  /** The address of the user's wallet. */
  readonly data?: string | null;
}

@Service()
export class TiziService {
  private readonly http = inject(HttpClient);
  private readonly domain = inject(DomainService);

  getTiziRequestUrl(): Observable<TiziRequestAnswer> {
    return this.http.get<TiziRequestAnswer>(`${this.domain.getAddress()}/tizi/request-url.json`);
  }
}
