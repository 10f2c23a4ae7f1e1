import './every-visit';

export { BankAccountAdministrationPageModule } from '../payments/bank-accounts/bank-account-administration-page/bank-account-administration-page';
export { PayinBankAccountPageModule } from '../payments/bank-accounts/payin-bank-account-page/payin-bank-account-page';
export { PayoutBankAccountPageModule } from '../payments/bank-accounts/payout-bank-account-page/payout-bank-account-page';
export { AllsecurePaymentPageModule } from '../payments/cards/all-secure/allsecure-payment-page/allsecure-payment-page';
export { AsoftPaymentPageModule } from '../payments/cards/asoft/asoft-payment-page/asoft-payment-page';
export { PaymentCardPageModule } from '../payments/cards/hosted/payment-card-page/payment-card-page';
export { MonriPaymentPageModule } from '../payments/cards/monri/monri-payment-page/monri-payment-page';
export { AckrilaWithdrawalPageModule } from '../payments/cash/ackrila-withdrawal-page/ackrila-withdrawal-page';
export { GenerateTanPageModule } from '../payments/cash/generate-tan-page/generate-tan-page';
export { PayoutBettingShopPageModule } from '../payments/cash/payout-betting-shop-page/payout-betting-shop-page';
export { QrDepositPayinPageModule } from '../payments/cash/qr-deposit-page/qr-deposit-page';
export { UserTransferPageModule } from '../payments/transfers/user-transfer-page/user-transfer-page';
export { UserPaymentsPageModule } from '../payments/user-payments-page/user-payments-page';
export { AVoucherPageModule } from '../payments/vouchers/a-voucher-page/a-voucher-page';
export {
  ActivateKlikerVoucherPageModule,
  ActivateXbonVoucherPageModule,
  AircashABonPageModule,
  ActivateVoucherPageModule,
} from '../payments/vouchers/voucher-pages/voucher-pages';
export { MpayDepositPageModule } from '../payments/wallets/mpay-deposit-page/mpay-deposit-page';
export { MpayWithdrawalPageModule } from '../payments/wallets/mpay-withdrawal-page/mpay-withdrawal-page';
export { SpinePayPageModule } from '../payments/wallets/spine-pay-page/spine-pay-page';
export { TiziTransferPageModule } from '../payments/wallets/tizi-page/tizi-page';
export { VCashPageModule } from '../payments/wallets/v-cash-page/v-cash-page';

export { MonriConfirmationModal } from '../payments/cards/monri/monri-confirmation-modal/monri-confirmation-modal';
export { AckrilaLocationsModal } from '../payments/cash/ackrila-locations-modal/ackrila-locations-modal';
export { PaymentErrorModal } from '../payments/payment-error-modal/payment-error-modal';
