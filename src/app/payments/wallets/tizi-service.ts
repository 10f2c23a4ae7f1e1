import { Service, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { VudoApi } from '../../core/requests/vudo-api';

export interface TiziResponse {
  /** The address of the user's wallet. */
  readonly data?: string | null;
  /** The reason if there is no address. */
  readonly message?: string | null;
}

@Service()
export class TiziService {
  private readonly api = inject(VudoApi);

  getTiziRequestUrl(): Observable<TiziResponse> {
    return this.api.get('/tizi/request-url.json');
  }
}
