import { Service, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { VudoApi } from '../../core/requests/vudo-api';
import type { VudoResponse } from '../../core/session/vudo-response';

/** Redeems the coupons of an external payment provider. */
@Service()
export class AircashService {
  private readonly api = inject(VudoApi);

  activateVoucher(couponCode: string): Observable<VudoResponse> {
    const headers = { 'Content-Type': 'application/json' };
    return this.api.post('/aircash/activate-a-bon.html.html', {}, { couponCode }, { headers });
  }
}
