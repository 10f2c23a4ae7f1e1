import { Service, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { VudoApi } from '../../core/requests/vudo-api';
import type { VudoResponse } from '../../core/session/vudo-response';

/** Redeems the operator's own vouchers, which have a code and a PIN. */
@Service()
export class ActivateVoucherService {
  private readonly api = inject(VudoApi);

  sendActivateVoucher(code: string, pin: string): Observable<VudoResponse> {
    return this.api.postForm('/profile/activateVoucher.json', { code, pin });
  }
}
