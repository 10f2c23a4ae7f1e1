import type { Routes } from '@angular/router';
import { HomePageModule as homePage } from '../prematch-screens/home/home';

type LoadPage = () => Promise<Routes>;

const notBuilt: LoadPage = () =>
  import('../shared-ui/not-built-page/not-built-page').then((m) => m.NotBuiltPageModule);

/*
 * Every page of the application, downloaded when its route is first asked for. A page that stands takes
 * the place of `notBuilt`: `() => import('../subject/x-page/x-page').then((m) => m.XPageModule)`.
 */
/** Where nearly every visit begins: it comes with the first download. */
export const HomePageModule: LoadPage = async () => homePage;

export const LoginPageModule: LoadPage = () =>
  import('../account/login/login-page/login-page').then((m) => m.LoginPageModule);

export const OfferPageModule: LoadPage = () =>
  import('../prematch-screens/offer-page/offer-page').then((m) => m.OfferPageModule);

export const BonusOfferPageModule: LoadPage = () =>
  import('../prematch-screens/bonus-offer/bonus-offer').then((m) => m.BonusOfferPageModule);

export const TimelinePageModule: LoadPage = () =>
  import('../prematch-screens/timeline/timeline').then((m) => m.TimelinePageModule);

export const SuperOfferPageModule: LoadPage = () =>
  import('../prematch-screens/super-offer/super-offer').then((m) => m.SuperOfferPageModule);

export const TopOfferPageModule: LoadPage = () =>
  import('../prematch-screens/top-offer/top-offer').then((m) => m.TopOfferPageModule);

export const PromoTagLeaguesPageModule: LoadPage = () =>
  import('../prematch-screens/promo-tag-leagues/promo-tag-leagues').then((m) => m.PromoTagLeaguesPageModule);

export const LeaguesPageModule: LoadPage = () =>
  import('../prematch-screens/leagues/leagues').then((m) => m.LeaguesPageModule);

export const FavoritesPageModule: LoadPage = () =>
  import('../prematch-screens/favorites/favorites').then((m) => m.FavoritesPageModule);

export const MatchSpecialPageModule: LoadPage = () =>
  import('../prematch-screens/match-special/match-special').then((m) => m.MatchSpecialPageModule);

export const SuperMatchSpecialPageModule: LoadPage = () =>
  import('../prematch-screens/super-match-special/super-match-special').then(
    (m) => m.SuperMatchSpecialPageModule,
  );

export const SearchPageModule: LoadPage = () =>
  import('../prematch-screens/search/search').then((m) => m.SearchPageModule);

export const SnapOddsPageModule: LoadPage = () =>
  import('../prematch-screens/snap-odds/snap-odds').then((m) => m.SnapOddsPageModule);

export const TicketStatusPageModule: LoadPage = () =>
  import('../tickets/check/ticket-status-page/ticket-status-page').then((m) => m.TicketStatusPageModule);

export const PokerPageModule: LoadPage = notBuilt;

export const ContestPageModule: LoadPage = () =>
  import('../account/promotions/contest-page/contest-page').then((m) => m.ContestPageModule);

export const DownloadPageModule: LoadPage = notBuilt;

export const ExpressTicketsPageModule: LoadPage = () =>
  import('../tickets/express/express-tickets-page/express-tickets-page').then(
    (m) => m.ExpressTicketsPageModule,
  );

export const KeroSportsPageModule: LoadPage = () =>
  import('../live/flash-bets/kero-sports-page/kero-sports-page').then((m) => m.KeroSportsPageModule);

export const GoogleMapsPageModule: LoadPage = () =>
  import('../account/shops/google-maps-page/google-maps-page').then((m) => m.GoogleMapsPageModule);

export const LiveOfferModule: LoadPage = () =>
  import('../live/live-offer/live-offer').then((m) => m.LiveOfferModule);

export const LiveMatchSpecialModule: LoadPage = () =>
  import('../live/live-match-special/live-match-special').then((m) => m.LiveMatchSpecialModule);

export const ResultsPageModule: LoadPage = () =>
  import('../results/results/results').then((m) => m.ResultsPageModule);

export const LobbyPageModule: LoadPage = () =>
  import('../casino/lobbies/lobby-page/lobby-page').then((m) => m.LobbyPageModule);

export const LobbySearchPageModule: LoadPage = () =>
  import('../casino/lobbies/lobby-search-page/lobby-search-page').then((m) => m.LobbySearchPageModule);

export const LobbyGamePageModule: LoadPage = () =>
  import('../casino/games/game-page/game-page').then((m) => m.LobbyGamePageModule);

export const ActivateKlikerVoucherPageModule: LoadPage = () =>
  import('../payments/vouchers/voucher-page/voucher-page').then((m) => m.ActivateKlikerVoucherPageModule);

export const ActivateXbonVoucherPageModule: LoadPage = () =>
  import('../payments/vouchers/voucher-page/voucher-page').then((m) => m.ActivateXbonVoucherPageModule);

export const AsoftPaymentPageModule: LoadPage = () =>
  import('../payments/cards/asoft-payment-page/asoft-payment-page').then((m) => m.AsoftPaymentPageModule);

export const AircashABonPageModule: LoadPage = () =>
  import('../payments/vouchers/voucher-page/voucher-page').then((m) => m.AircashABonPageModule);

export const ActivateVoucherPageModule: LoadPage = () =>
  import('../payments/vouchers/voucher-page/voucher-page').then((m) => m.ActivateVoucherPageModule);

export const SpinePayPageModule: LoadPage = () =>
  import('../payments/wallets/spine-pay-page/spine-pay-page').then((m) => m.SpinePayPageModule);

export const PayinBankAccountPageModule: LoadPage = () =>
  import('../payments/bank-accounts/payin-bank-account-page/payin-bank-account-page').then(
    (m) => m.PayinBankAccountPageModule,
  );

export const MpayDepositPageModule: LoadPage = () =>
  import('../payments/wallets/mpay-deposit-page/mpay-deposit-page').then((m) => m.MpayDepositPageModule);

export const QrDepositPayinPageModule: LoadPage = () =>
  import('../payments/cash/qr-deposit-page/qr-deposit-page').then((m) => m.QrDepositPayinPageModule);

export const TiziTransferPageModule: LoadPage = () =>
  import('../payments/wallets/tizi-page/tizi-page').then((m) => m.TiziTransferPageModule);

export const AVoucherPageModule: LoadPage = () =>
  import('../payments/vouchers/a-voucher-page/a-voucher-page').then((m) => m.AVoucherPageModule);

export const VCashPageModule: LoadPage = () =>
  import('../payments/wallets/v-cash-page/v-cash-page').then((m) => m.VCashPageModule);

export const PaymentCardPageModule: LoadPage = () =>
  import('../payments/cards/payment-card-page/payment-card-page').then((m) => m.PaymentCardPageModule);

export const AllsecurePaymentPageModule: LoadPage = () =>
  import('../payments/cards/allsecure-payment-page/allsecure-payment-page').then(
    (m) => m.AllsecurePaymentPageModule,
  );

export const AckrilaWithdrawalPageModule: LoadPage = () =>
  import('../payments/cash/ackrila-withdrawal-page/ackrila-withdrawal-page').then(
    (m) => m.AckrilaWithdrawalPageModule,
  );

export const GenerateTanPageModule: LoadPage = () =>
  import('../payments/cash/generate-tan-page/generate-tan-page').then((m) => m.GenerateTanPageModule);

export const MpayWithdrawalPageModule: LoadPage = () =>
  import('../payments/wallets/mpay-withdrawal-page/mpay-withdrawal-page').then(
    (m) => m.MpayWithdrawalPageModule,
  );

export const PayoutBankAccountPageModule: LoadPage = () =>
  import('../payments/bank-accounts/payout-bank-account-page/payout-bank-account-page').then(
    (m) => m.PayoutBankAccountPageModule,
  );

export const PayoutBettingShopPageModule: LoadPage = () =>
  import('../payments/cash/payout-betting-shop-page/payout-betting-shop-page').then(
    (m) => m.PayoutBettingShopPageModule,
  );

export const UserTransferPageModule: LoadPage = () =>
  import('../payments/transfers/user-transfer-page/user-transfer-page').then((m) => m.UserTransferPageModule);

export const ChangePasswordPageModule: LoadPage = () =>
  import('../registration/password/change-password-page/change-password-page').then(
    (m) => m.ChangePasswordPageModule,
  );

export const MonriPaymentPageModule: LoadPage = () =>
  import('../payments/cards/monri-payment-page/monri-payment-page').then((m) => m.MonriPaymentPageModule);

export const UserProfilePageModule: LoadPage = () =>
  import('../account/profile/user-profile-page/user-profile-page').then((m) => m.UserProfilePageModule);

export const UserDetailsPageModule: LoadPage = () =>
  import('../account/profile/user-details-page/user-details-page').then((m) => m.UserDetailsPageModule);

export const IdentityVerificationPageModule: LoadPage = () =>
  import('../registration/verification/identity-verification-page/identity-verification-page').then(
    (m) => m.IdentityVerificationPageModule,
  );

export const UserLimitsPageModule: LoadPage = () =>
  import('../account/limits/user-limits-page/user-limits-page').then((m) => m.UserLimitsPageModule);

export const UserPlayedTicketsPageModule: LoadPage = () =>
  import('../tickets/history/played-tickets-page/played-tickets-page').then(
    (m) => m.UserPlayedTicketsPageModule,
  );

export const UserTransactionsPageModule: LoadPage = () =>
  import('../account/transactions/transactions-page/transactions-page').then(
    (m) => m.UserTransactionsPageModule,
  );

export const UserPaymentsPageModule: LoadPage = () =>
  import('../payments/user-payments-page/user-payments-page').then((m) => m.UserPaymentsPageModule);

export const UserSettingsPageModule: LoadPage = () =>
  import('../account/settings/user-settings-page/user-settings-page').then((m) => m.UserSettingsPageModule);

export const BankAccountAdministrationPageModule: LoadPage = () =>
  import('../payments/bank-accounts/bank-account-administration-page/bank-account-administration-page').then(
    (m) => m.BankAccountAdministrationPageModule,
  );

export const ExternalLinkFramePageModule: LoadPage = notBuilt;

export const OddinPageModule: LoadPage = notBuilt;

export const TiketVeloraPageModule: LoadPage = notBuilt;

export const RegistrationPageModule: LoadPage = () =>
  import('../registration/signup/registration-page/registration-page').then((m) => m.RegistrationPageModule);

export const ResetPasswordPageModule: LoadPage = () =>
  import('../registration/password/reset-password-page/reset-password-page').then(
    (m) => m.ResetPasswordPageModule,
  );

export const FinishRegistrationPageModule: LoadPage = () =>
  import('../registration/signup/finish-registration-page/finish-registration-page').then(
    (m) => m.FinishRegistrationPageModule,
  );

export const IncodeLoginPageModule: LoadPage = () =>
  import('../registration/verification/incode-login-page/incode-login-page').then(
    (m) => m.IncodeLoginPageModule,
  );

export const IncodeVerificationPageModule: LoadPage = () =>
  import('../registration/verification/incode-verification-page/incode-verification-page').then(
    (m) => m.IncodeVerificationPageModule,
  );

export const ProofOfAddressModule: LoadPage = () =>
  import('../registration/verification/proof-of-address-page/proof-of-address-page').then(
    (m) => m.ProofOfAddressModule,
  );

export const BlockedAccessPageModule: LoadPage = () =>
  import('../shared-ui/blocked-access-page/blocked-access-page').then((m) => m.BlockedAccessPageModule);
