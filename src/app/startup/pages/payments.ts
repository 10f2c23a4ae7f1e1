import type { Routes } from '@angular/router';

type LoadPage = () => Promise<Routes>;

export const ActivateKlikerVoucherPageModule: LoadPage = () =>
  import('../../payments/vouchers/voucher-page/voucher-page').then((m) => m.ActivateKlikerVoucherPageModule);

export const ActivateXbonVoucherPageModule: LoadPage = () =>
  import('../../payments/vouchers/voucher-page/voucher-page').then((m) => m.ActivateXbonVoucherPageModule);

export const AsoftPaymentPageModule: LoadPage = () =>
  import('../../payments/cards/asoft/asoft-payment-page/asoft-payment-page').then(
    (m) => m.AsoftPaymentPageModule,
  );

export const AircashABonPageModule: LoadPage = () =>
  import('../../payments/vouchers/voucher-page/voucher-page').then((m) => m.AircashABonPageModule);

export const ActivateVoucherPageModule: LoadPage = () =>
  import('../../payments/vouchers/voucher-page/voucher-page').then((m) => m.ActivateVoucherPageModule);

export const SpinePayPageModule: LoadPage = () =>
  import('../../payments/wallets/spine-pay-page/spine-pay-page').then((m) => m.SpinePayPageModule);

export const PayinBankAccountPageModule: LoadPage = () =>
  import('../../payments/bank-accounts/payin-bank-account-page/payin-bank-account-page').then(
    (m) => m.PayinBankAccountPageModule,
  );

export const MpayDepositPageModule: LoadPage = () =>
  import('../../payments/wallets/mpay-deposit-page/mpay-deposit-page').then((m) => m.MpayDepositPageModule);

export const QrDepositPayinPageModule: LoadPage = () =>
  import('../../payments/cash/qr-deposit-page/qr-deposit-page').then((m) => m.QrDepositPayinPageModule);

export const TiziTransferPageModule: LoadPage = () =>
  import('../../payments/wallets/tizi-page/tizi-page').then((m) => m.TiziTransferPageModule);

export const AVoucherPageModule: LoadPage = () =>
  import('../../payments/vouchers/a-voucher-page/a-voucher-page').then((m) => m.AVoucherPageModule);

export const VCashPageModule: LoadPage = () =>
  import('../../payments/wallets/v-cash-page/v-cash-page').then((m) => m.VCashPageModule);

export const PaymentCardPageModule: LoadPage = () =>
  import('../../payments/cards/hosted/payment-card-page/payment-card-page').then(
    (m) => m.PaymentCardPageModule,
  );

export const AllsecurePaymentPageModule: LoadPage = () =>
  import('../../payments/cards/all-secure/allsecure-payment-page/allsecure-payment-page').then(
    (m) => m.AllsecurePaymentPageModule,
  );

export const AckrilaWithdrawalPageModule: LoadPage = () =>
  import('../../payments/cash/ackrila-withdrawal-page/ackrila-withdrawal-page').then(
    (m) => m.AckrilaWithdrawalPageModule,
  );

export const GenerateTanPageModule: LoadPage = () =>
  import('../../payments/cash/generate-tan-page/generate-tan-page').then((m) => m.GenerateTanPageModule);

export const MpayWithdrawalPageModule: LoadPage = () =>
  import('../../payments/wallets/mpay-withdrawal-page/mpay-withdrawal-page').then(
    (m) => m.MpayWithdrawalPageModule,
  );

export const PayoutBankAccountPageModule: LoadPage = () =>
  import('../../payments/bank-accounts/payout-bank-account-page/payout-bank-account-page').then(
    (m) => m.PayoutBankAccountPageModule,
  );

export const PayoutBettingShopPageModule: LoadPage = () =>
  import('../../payments/cash/payout-betting-shop-page/payout-betting-shop-page').then(
    (m) => m.PayoutBettingShopPageModule,
  );

export const UserTransferPageModule: LoadPage = () =>
  import('../../payments/transfers/user-transfer-page/user-transfer-page').then(
    (m) => m.UserTransferPageModule,
  );

export const MonriPaymentPageModule: LoadPage = () =>
  import('../../payments/cards/monri/monri-payment-page/monri-payment-page').then(
    (m) => m.MonriPaymentPageModule,
  );

export const UserPaymentsPageModule: LoadPage = () =>
  import('../../payments/user-payments-page/user-payments-page').then((m) => m.UserPaymentsPageModule);

export const BankAccountAdministrationPageModule: LoadPage = () =>
  import('../../payments/bank-accounts/bank-account-administration-page/bank-account-administration-page').then(
    (m) => m.BankAccountAdministrationPageModule,
  );
