/**
 * Payment methods for deposits in the order of the menu, each with the server parameter that switches it on. A
 * method without a route has its page on the operator's own site, at an address that the service worker ignores.
 */
export const DEPOSIT_METHODS = [
  {
    route: 'ASOFT_PAYMENT',
    switchedBy: 'VUDO_ASOFT_IPG_ENABLE',
    icon: 'icon-payin-card',
    text: 'profile.payin_card',
  },
  {
    route: 'MONRI_PAYMENT',
    switchedBy: 'VUDO_ENABLE_MONRI',
    icon: 'icon-payin-card',
    text: 'profile.payin_card',
  },
  {
    route: 'All_SECURE',
    switchedBy: 'VUDO_ENABLE_ALLSECURE',
    icon: 'icon-payin-card',
    text: 'profile.payin_card',
  },
  {
    route: 'PAYMENT_CARD',
    switchedBy: 'VUDO_ENABLE_CARD_PAYMENT',
    icon: 'icon-payin-card',
    text: 'profile.payin_card',
  },
  {
    route: 'BET_PLACES_PAYIN',
    switchedBy: 'VUDO_ENABLE_MONRI',
    icon: 'icon-bet-places',
    text: 'profile.payin_on_location',
  },
  {
    route: 'ACTIVATE_KLIKER_VOUCHER',
    switchedBy: 'VUDO_ENABLE_KLIKER',
    icon: 'icon-activate-klicker-voucher',
    text: 'profile_withdrawal.activate_kliker_voucher',
  },
  {
    route: 'ACTIVATE_XBON_VOUCHER',
    switchedBy: 'VUDO_ENABLE_XBON',
    icon: 'icon-activate-xbon-voucher',
    text: 'profile_withdrawal.activate_xbon_voucher',
  },
  {
    route: 'PAYIN_BANK_ACCOUNT',
    switchedBy: 'VUDO_ENABLE_PAYMENT_BY_ACCOUNT',
    icon: 'icon-payment-by-account',
    text: 'profile.payin_bank_account',
  },
  {
    route: null,
    address: '/activate-i-pay-voucher',
    switchedBy: 'VUDO_ENABLE_IPAY',
    icon: 'icon-activate-ipay',
    text: 'profile_withdrawal.activate_ipay_voucher',
  },
  {
    route: 'ACTIVATE_VOUCHER',
    switchedBy: 'VUDO_VOUCHER_ENABLE',
    icon: 'icon-activate-voucher',
    text: 'profile_withdrawal.activate_voucher',
  },
  {
    route: 'MPAY_DEPOSIT',
    switchedBy: 'VUDO_ENABLE_MPAY_DEPOSIT',
    icon: 'icon-payment-mpay',
    text: 'profile.mpay_deposit',
  },
  {
    route: 'QR_DEPOSIT',
    switchedBy: 'ENABLE_MOBILE_QR_DEPOSIT_PAYIN',
    icon: 'icon-payment-korpay',
    text: 'qr.deposit_payin',
  },
  {
    route: 'SPINE_PAY',
    switchedBy: 'VUDO_ENABLE_SPINE_PAY',
    icon: 'icon-payment-pinepay',
    text: 'deposit.ips_scan.title',
  },
  {
    route: 'A_BON_PAYIN',
    switchedBy: 'VUDO_ENABLE_AIRCASH',
    icon: 'icon-activate-voucher',
    text: 'deposit.a-bon-voucher.title',
  },
  {
    route: 'TIZI_PAYIN',
    switchedBy: 'VUDO_ENABLE_TIZI',
    icon: 'icon-withdrawal-tizi',
    text: 'tizi_transfer.title',
  },
  {
    route: 'A_VOUCHER_PAYIN',
    switchedBy: 'VUDO_ENABLE_AVOUCER',
    icon: 'icon-activate-voucher payment-avoucher',
    text: 'aVoucher_pay_in',
  },
  { route: 'V_CASH', switchedBy: 'VUDO_ENABLE_TCASH', icon: 'icon-withdrawal vcash', text: 'vcash_payment' },
  { route: 'T_CASH', switchedBy: 'VUDO_ENABLE_TCASH', icon: 'icon-withdrawal tcash', text: 'tcash_payment' },
] as const;

/** Payment methods for withdrawals. */
export const WITHDRAWAL_METHODS = [
  {
    route: 'TRANSFER_TO_FRIEND',
    switchedBy: 'VUDO_TRANSFER_ENABLE',
    icon: 'icon-send-to-friend',
    text: 'profile_transfer.send_to_friend',
  },
  {
    route: 'PAYOUT_BETTING_SHOP',
    switchedBy: 'VUDO_ENABLE_PAYOUT_BETTING_SHOP',
    icon: 'icon-withdrawal-betting-shop',
    text: 'profile_withdrawal.betting_shop',
  },
  {
    route: 'PAYOUT_BANK_ACCOUNT',
    switchedBy: 'VUDO_WITHDRAWAL_BANK_REQUEST_ALLOWED',
    icon: 'icon-withdrawal-bank-account',
    text: 'profile_withdrawal.bank_account',
  },
  {
    route: 'GENERATE_TAN',
    switchedBy: 'VUDO_ENABLE_GENERATE_TAN',
    icon: 'icon-generate-tan',
    text: 'nx_payout.generate.tan',
  },
  {
    route: 'MPAY_WITHDRAWAL',
    switchedBy: 'VUDO_ENABLE_MPAY_WITHDRAWAL',
    icon: 'icon-withdrawal-mpay',
    text: 'profile.mpay_withdrawal',
  },
  {
    route: 'DEPOZITRON_WITHDRAWAL',
    switchedBy: 'VUDO_ENABLE_ACKRILA_WITHDRAWAL',
    icon: 'icon-withdrawal-depozitron',
    text: 'profile.depozitron_withdrawal',
  },
] as const;

export type PaymentMethod = (typeof DEPOSIT_METHODS)[number] | (typeof WITHDRAWAL_METHODS)[number];

/** What determines which payment methods are offered. */
export interface PaymentMethodConditions {
  readonly isOn: (parameter: string) => boolean;
  /** The wallet has two brands. `true` for V-Cash, `false` for T-Cash. */
  readonly isVcash: boolean;
  readonly country: string | null | undefined;
  readonly tiziCountries: readonly string[];
}

export function availableMethods(
  methods: readonly PaymentMethod[],
  { isOn, isVcash, country, tiziCountries }: PaymentMethodConditions,
): PaymentMethod[] {
  return methods.filter(({ route, switchedBy }) => {
    if (!isOn(switchedBy)) return false;
    if (route === 'TIZI_PAYIN') return !!country && tiziCountries.includes(country);
    if (route === 'V_CASH') return isVcash;
    if (route === 'T_CASH') return !isVcash;
    return true;
  });
}
