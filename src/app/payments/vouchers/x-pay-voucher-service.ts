import { Service, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { VudoApi } from '../../core/requests/vudo-api';
import type { VudoResponse } from '../../core/session/vudo-response';

/** The external providers, by their numbers on the platform. */
export const VoucherType = { XBON: '1', KLIKER: '2' } as const;

export type VoucherType = (typeof VoucherType)[keyof typeof VoucherType];

/** Redeems vouchers of external providers. Requires a captcha. */
@Service()
export class XPayVoucherService {
  private readonly api = inject(VudoApi);

  activateXPayVoucher(
    { code }: { readonly code: string },
    voucherType: VoucherType,
    captcha: string,
  ): Observable<VudoResponse> {
    const headers = { 'Content-Type': 'application/json' };
    const voucher = { code, captcha, voucherType };
    return this.api.put('/profile/executeXPayTransaction.json', voucher, {}, { headers });
  }

  createXPayTransaction(): Observable<VudoResponse> {
    const headers = { 'Content-Type': 'application/json' };
    return this.api.get('/profile/createXPayTransaction.json', {}, { headers });
  }
}
