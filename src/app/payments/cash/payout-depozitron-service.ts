import { Service, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { pathOf } from '../../core/requests/path-of';
import { VudoApi } from '../../core/requests/vudo-api';
import type { VudoResponse } from '../../core/session/vudo-response';
import type { AckrilaLocation } from './cash-point';

/** Data of an accepted withdrawal. A refusal has a numeric code in its place. */
export interface AckrilaWithdrawal {
  readonly location?: AckrilaLocation;
  readonly ref_ext_tx_id?: string;
}

const JSON_REQUEST_OPTIONS = { headers: { 'Content-Type': 'application/json' } };

/** Withdrawals in cash at a partner's cash points. */
@Service()
export class PayoutDepozitronService {
  private readonly api = inject(VudoApi);

  /** Loads the cash points that can pay out this amount. */
  getLocationsForWithdrawalForSpecificAmount(
    amount: number,
  ): Observable<VudoResponse<{ readonly locationList?: readonly AckrilaLocation[] }>> {
    return this.api.get(pathOf`/ackrila/locations/${amount}.json`, {}, JSON_REQUEST_OPTIONS);
  }

  createWithdrawalRequest(request: {
    readonly location: AckrilaLocation;
    readonly amount: number;
  }): Observable<VudoResponse<AckrilaWithdrawal | number>> {
    return this.api.post('/ackrila/withdrawal/create/request.json', request, {}, JSON_REQUEST_OPTIONS);
  }

  cancelWithdrawalRequest(locationId: string, transactionId: string): Observable<VudoResponse> {
    const query = { locationId, transactionId };
    return this.api.post('/ackrila/external/cancel/request.json', null, query, JSON_REQUEST_OPTIONS);
  }
}
