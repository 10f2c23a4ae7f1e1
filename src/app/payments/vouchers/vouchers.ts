import { inject } from '@angular/core';
import type { Observable } from 'rxjs';
import type { VudoResponse } from '../../core/session/vudo-response';
import { ActivateVoucherService } from './activate-voucher-service';
import { AircashService } from './aircash-service';
import { VoucherType, XPayVoucherService } from './x-pay-voucher-service';

interface TypedVoucher {
  readonly code: string;
  readonly pin: string;
  readonly captcha: string;
}

type Redeem = (voucher: TypedVoucher) => Observable<VudoResponse>;

/** Both external providers sell the same kind of voucher. */
const X_PAY_VOUCHER = {
  code: 'kliker_code',
  codeError: 'voucher.fourteen_digits',
  pattern: /^\d{14}$/,
  hasPin: false,
  requiresCaptcha: true,
  terms: null,
  send: 'profile_transfer.activate',
} as const;

const redeemBy = (type: VoucherType) => (): Redeem => {
  const service = inject(XPayVoucherService);
  return ({ captcha, ...voucher }) => service.activateXPayVoucher(voucher, type, captcha);
};

/**
 * What is different on each voucher page. `redeem` is called when the page is created, so it can use `inject`.
 */
export const VOUCHERS = {
  pin: {
    title: 'profile_withdrawal.activate_voucher',
    code: 'nx_activeVoucher.inputCode',
    codeError: 'activeVoucher.code_error',
    pattern: /./,
    hasPin: true,
    requiresCaptcha: false,
    terms: null,
    places: null,
    send: 'profile_transfer.activate',
    redeem: (): Redeem => {
      const service = inject(ActivateVoucherService);
      return ({ code, pin }) => service.sendActivateVoucher(code, pin);
    },
  },
  xbon: {
    ...X_PAY_VOUCHER,
    title: 'profile_withdrawal.activate_xbon_voucher',
    places: 'xBonPlaceUrl',
    redeem: redeemBy(VoucherType.XBON),
  },
  kliker: {
    ...X_PAY_VOUCHER,
    title: 'profile_withdrawal.activate_kliker_voucher',
    places: 'klikerPlaceUrl',
    redeem: redeemBy(VoucherType.KLIKER),
  },
  aBon: {
    title: 'deposit.a-bon-voucher.title',
    code: 'aircash.enter_coupon_code',
    codeError: 'voucher.digits_only',
    pattern: /^\d+$/,
    hasPin: false,
    requiresCaptcha: false,
    terms: 'aircash.termsAndConditions',
    places: null,
    send: 'aircash.activate_coupon',
    redeem: (): Redeem => {
      const service = inject(AircashService);
      return ({ code }) => service.activateVoucher(code);
    },
  },
} as const;

export type VoucherKind = (typeof VOUCHERS)[keyof typeof VOUCHERS];
