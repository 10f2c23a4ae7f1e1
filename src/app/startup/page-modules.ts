import type { Routes } from '@angular/router';
import { HomePageModule as homePage } from '../prematch-screens/home/home';

type LoadPage = () => Promise<Routes>;

/*
 * Few visits open the pages of these subjects. The ways to them are a download of their own, so that the first
 * one does not grow with each of them.
 */
const account = () => import('./pages/account');
const registration = () => import('./pages/registration');
const payments = () => import('./pages/payments');
const casino = () => import('./pages/casino');

const later =
  <Name extends string>(pages: () => Promise<Readonly<Record<Name, LoadPage>>>, name: Name): LoadPage =>
  async () =>
    (await pages())[name]();

/*
 * Every page of the application, downloaded when its route is first asked for:
 * `() => import('../subject/x-page/x-page').then((m) => m.XPageModule)`, which for the subjects above stands in
 * their own file, and here `later(subject, 'XPageModule')`.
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

export const PokerPageModule = later(casino, 'PokerPageModule');

export const ContestPageModule = later(account, 'ContestPageModule');

export const DownloadPageModule: LoadPage = () =>
  import('../chrome/download-page/download-page').then((m) => m.DownloadPageModule);

export const ExpressTicketsPageModule: LoadPage = () =>
  import('../tickets/express/express-tickets-page/express-tickets-page').then(
    (m) => m.ExpressTicketsPageModule,
  );

export const KeroSportsPageModule: LoadPage = () =>
  import('../live/flash-bets/kero-sports-page/kero-sports-page').then((m) => m.KeroSportsPageModule);

export const GoogleMapsPageModule = later(account, 'GoogleMapsPageModule');

export const LiveOfferModule: LoadPage = () =>
  import('../live/live-offer/live-offer').then((m) => m.LiveOfferModule);

export const LiveMatchSpecialModule: LoadPage = () =>
  import('../live/live-match-special/live-match-special').then((m) => m.LiveMatchSpecialModule);

export const ResultsPageModule: LoadPage = () =>
  import('../results/results/results').then((m) => m.ResultsPageModule);

export const LobbyPageModule = later(casino, 'LobbyPageModule');

export const LobbySearchPageModule = later(casino, 'LobbySearchPageModule');

export const LobbyGamePageModule = later(casino, 'LobbyGamePageModule');

export const ActivateKlikerVoucherPageModule = later(payments, 'ActivateKlikerVoucherPageModule');

export const ActivateXbonVoucherPageModule = later(payments, 'ActivateXbonVoucherPageModule');

export const AsoftPaymentPageModule = later(payments, 'AsoftPaymentPageModule');

export const AircashABonPageModule = later(payments, 'AircashABonPageModule');

export const ActivateVoucherPageModule = later(payments, 'ActivateVoucherPageModule');

export const SpinePayPageModule = later(payments, 'SpinePayPageModule');

export const PayinBankAccountPageModule = later(payments, 'PayinBankAccountPageModule');

export const MpayDepositPageModule = later(payments, 'MpayDepositPageModule');

export const QrDepositPayinPageModule = later(payments, 'QrDepositPayinPageModule');

export const TiziTransferPageModule = later(payments, 'TiziTransferPageModule');

export const AVoucherPageModule = later(payments, 'AVoucherPageModule');

export const VCashPageModule = later(payments, 'VCashPageModule');

export const PaymentCardPageModule = later(payments, 'PaymentCardPageModule');

export const AllsecurePaymentPageModule = later(payments, 'AllsecurePaymentPageModule');

export const AckrilaWithdrawalPageModule = later(payments, 'AckrilaWithdrawalPageModule');

export const GenerateTanPageModule = later(payments, 'GenerateTanPageModule');

export const MpayWithdrawalPageModule = later(payments, 'MpayWithdrawalPageModule');

export const PayoutBankAccountPageModule = later(payments, 'PayoutBankAccountPageModule');

export const PayoutBettingShopPageModule = later(payments, 'PayoutBettingShopPageModule');

export const UserTransferPageModule = later(payments, 'UserTransferPageModule');

export const ChangePasswordPageModule = later(registration, 'ChangePasswordPageModule');

export const MonriPaymentPageModule = later(payments, 'MonriPaymentPageModule');

export const UserProfilePageModule = later(account, 'UserProfilePageModule');

export const UserDetailsPageModule = later(account, 'UserDetailsPageModule');

export const IdentityVerificationPageModule = later(registration, 'IdentityVerificationPageModule');

export const UserLimitsPageModule = later(account, 'UserLimitsPageModule');

export const UserPlayedTicketsPageModule: LoadPage = () =>
  import('../tickets/history/played-tickets-page/played-tickets-page').then(
    (m) => m.UserPlayedTicketsPageModule,
  );

export const UserTransactionsPageModule = later(account, 'UserTransactionsPageModule');

export const UserPaymentsPageModule = later(payments, 'UserPaymentsPageModule');

export const UserSettingsPageModule = later(account, 'UserSettingsPageModule');

export const BankAccountAdministrationPageModule = later(payments, 'BankAccountAdministrationPageModule');

export const ExternalLinkFramePageModule = later(casino, 'ExternalLinkFramePageModule');

export const OddinPageModule = later(casino, 'OddinPageModule');

export const TiketVeloraPageModule: LoadPage = () =>
  import('../tickets/sharing/tiket-velora-page/tiket-velora-page').then((m) => m.TiketVeloraPageModule);

export const RegistrationPageModule = later(registration, 'RegistrationPageModule');

export const ResetPasswordPageModule = later(registration, 'ResetPasswordPageModule');

export const FinishRegistrationPageModule = later(registration, 'FinishRegistrationPageModule');

export const IncodeLoginPageModule: LoadPage = () =>
  import('../registration/verification/incode-login-page/incode-login-page').then(
    (m) => m.IncodeLoginPageModule,
  );

export const IncodeVerificationPageModule = later(registration, 'IncodeVerificationPageModule');

export const ProofOfAddressModule = later(registration, 'ProofOfAddressModule');

export const BlockedAccessPageModule: LoadPage = () =>
  import('../shared-ui/blocked-access-page/blocked-access-page').then((m) => m.BlockedAccessPageModule);
