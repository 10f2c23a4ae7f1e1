import { Injector, inject, runInInjectionContext } from '@angular/core';
import type { CanActivateFn, RedirectFunction, Route, Routes } from '@angular/router';
import { AuthGuard } from '../core/session/auth-guard';
import type { ViewType } from '../core/settings/view-type';
import { MobileViewGuard } from '../core/view-type/mobile-view-guard';
import { HomePageModule } from '../prematch-screens/home/home';
import { localePath, localeRedirect } from '../routing/locale-path';
import { MobileLoginGuard } from '../routing/mobile-login-guard';
import { AppNavigationRoutes } from '../routing/named-routes';
import type { RouteOrigin } from '../routing/route-origin';
import { RouterService } from '../routing/router-service';
import { sequentialGuards } from '../routing/sequential-guards';

interface PageRoute extends Route {
  readonly path: string;
  readonly redirectTo?: string;
  readonly canActivate?: CanActivateFn[];
}

/** The pages of one desktop shell. */
interface RouteGroup {
  readonly shell: Exclude<Route['loadComponent'], undefined>;
  /** Runs before the guards of the pages. */
  readonly guard?: CanActivateFn;
  readonly pages: readonly PageRoute[];
}

const authGuard: CanActivateFn = () => inject(AuthGuard).canActivate();
const mobileViewGuard: CanActivateFn = () => inject(MobileViewGuard).canActivate();
const mobileLoginGuard: CanActivateFn = () => inject(MobileLoginGuard).canActivate();

/** Part of the first download, as nearly every visit starts here. */
const home = async () => ({ HomePageModule });
const account = () => import('bundles/account');
const casino = () => import('bundles/casino');
const desktop = () => import('bundles/desktop');
const everyVisit = () => import('bundles/every-visit');
const login = () => import('bundles/login');
const offer = () => import('bundles/offer');
const payments = () => import('bundles/payments');
const registration = () => import('bundles/registration');
const tickets = () => import('bundles/tickets');

const lazyGuard =
  (name: 'amlGuard' | 'incodeGuard' | 'iosExternalGameGuard' | 'pinPokerGuard'): CanActivateFn =>
  async (route, state) => {
    const injector = inject(Injector);
    const guard = (await everyVisit())[name];
    return runInInjectionContext(injector, () => guard(route, state));
  };
const amlGuard = lazyGuard('amlGuard');
const incodeGuard = lazyGuard('incodeGuard');
const iosExternalGameGuard = lazyGuard('iosExternalGameGuard');
const pinPokerGuard = lazyGuard('pinPokerGuard');

/** An unknown address may belong to a page in another language. */
const redirectUnknownAddress: RedirectFunction = ({ url }) =>
  inject(RouterService).translateAddress(url.join('/')) ?? AppNavigationRoutes.HOME;

const withAml = { canActivate: [amlGuard] };
const withVerification = { canActivate: [sequentialGuards([incodeGuard, amlGuard])] };
const withOrigin = (origin: RouteOrigin) => ({ data: { origin } });

/**
 * Returns the route of a page, which is an export of a lazy-loaded bundle. Matches only the complete rest of the
 * address, so that no page is downloaded for the address of another one.
 */
const page = <Name extends string>(
  path: string,
  bundle: () => Promise<Record<Name, Routes>>,
  name: Name,
  more?: Partial<PageRoute>,
): PageRoute => ({
  path,
  pathMatch: 'full',
  loadChildren: async () => (await bundle())[name],
  ...more,
});

const groups: readonly RouteGroup[] = [
  {
    shell: async () => (await desktop()).MainLayout,
    pages: [
      { path: '', pathMatch: 'full', redirectTo: 'home' },
      page('home', home, 'HomePageModule', withOrigin('HOME')),
      page('activate-account/:id/:em', home, 'HomePageModule', withOrigin('ACCOUNT_ACTIVATION')),
      page(
        'activate-account-with-code/:id/:em',
        home,
        'HomePageModule',
        withOrigin('ACCOUNT_ACTIVATION_WITH_CODE'),
      ),
      page('activate-account/:id/:em/:rurl', home, 'HomePageModule', withOrigin('ACCOUNT_ACTIVATION')),
      page(
        'activate-account-with-code/:id/:em/:rurl',
        home,
        'HomePageModule',
        withOrigin('ACCOUNT_ACTIVATION_WITH_CODE'),
      ),
      page('qrdeposit/:qrtkn/:amount', home, 'HomePageModule', withOrigin('QR_DEPOSIT')),
      page('login', login, 'LoginPageModule', { canActivate: [mobileLoginGuard], ...withOrigin('LOGIN') }),
      page('login/:ticketUuid/:userUuid', login, 'LoginPageModule', withOrigin('LOGIN')),
      page('qrdeposit-login/:qrtkn/:amount', login, 'LoginPageModule'),
      page('offer', offer, 'OfferPageModule', withOrigin('HOME')),
      page('offer/bonus-offer', offer, 'BonusOfferPageModule'),
      page('offer/timeline', offer, 'TimelinePageModule'),
      page('offer/super-offer', offer, 'SuperOfferPageModule'),
      page('offer/top-offer', offer, 'TopOfferPageModule', { data: { preload: true, delay: 1000 } }),
      page('offer/promo-leagues/:tag', offer, 'PromoTagLeaguesPageModule', withOrigin('PROMO')),
      page('offer/:sportName/:sportId', offer, 'LeaguesPageModule'),
      page('offer/:sportName/:sportId/:leagueName/:leagueId', offer, 'LeaguesPageModule'),
      page(
        'offer/:sportName/:sportId/:leagueGroupName/:leagueGroupId/:leagueName/:leagueId',
        offer,
        'LeaguesPageModule',
      ),
      page('favorites', offer, 'FavoritesPageModule'),
      page(
        'offer/:sport/:sportId/:league/:leagueId/special/:matchHomeAway/:matchId',
        offer,
        'MatchSpecialPageModule',
      ),
      page(
        'offer/:sport/:sportId/:league/:leagueId/special/:matchHomeAway/:matchId/:useMatchCode',
        offer,
        'MatchSpecialPageModule',
      ),
      page('super-match-special/:matchId', offer, 'SuperMatchSpecialPageModule'),
      page('search', offer, 'SearchPageModule'),
      page('search/snap', offer, 'SnapOddsPageModule', { canActivate: [mobileViewGuard] }),
      page('ticket-status', tickets, 'TicketStatusPageModule'),
      page('poker', casino, 'PokerPageModule', { canActivate: [amlGuard, pinPokerGuard] }),
      page('poker-game', casino, 'PokerPageModule', {
        canActivate: [amlGuard, iosExternalGameGuard, pinPokerGuard],
      }),
      page('contest', account, 'ContestPageModule'),
      page('download', everyVisit, 'DownloadPageModule'),
      page('fast-bets', tickets, 'ExpressTicketsPageModule'),
      page('kero-sports', offer, 'KeroSportsPageModule', { ...withAml, ...withOrigin('KERO_SPORTS') }),
      page('kero-sports/:externalId', offer, 'KeroSportsPageModule', {
        ...withAml,
        ...withOrigin('KERO_SPORTS'),
      }),
      page('bet-places', account, 'GoogleMapsPageModule'),
    ],
  },
  {
    shell: async () => (await desktop()).LiveLayout,
    pages: [
      page('live-offer', offer, 'LiveOfferModule'),
      page(
        'live-offer/:sport/:sportId/:specialWord/:matchHomeAway/:matchCode',
        offer,
        'LiveMatchSpecialModule',
        withOrigin('LIVE_SPECIAL'),
      ),
      page('live-offer/:sportName/:sport', offer, 'LiveOfferModule'),
    ],
  },
  {
    shell: async () => (await desktop()).ResultsLayout,
    pages: [page('results', offer, 'ResultsPageModule')],
  },
  {
    shell: async () => (await desktop()).VirutalLobbyLayout,
    pages: [
      page('lobby-virtual/:lobbyCode', casino, 'LobbyPageModule', {
        data: { implementationName: 'virtual', title: 'lobby-virtual' },
      }),
      page('game/search/:lobbyCode', casino, 'LobbySearchPageModule', {
        ...withAml,
        data: { implementationName: 'home', title: 'game-search' },
      }),
      page('lobby-game/:provider/:gameId/:gameName', casino, 'LobbyGamePageModule', {
        ...withAml,
        data: { title: 'game', showHeader: false, showFooter: false },
      }),
    ],
  },
  {
    shell: async () => (await desktop()).ProfileLayout,
    guard: authGuard,
    pages: [
      page('bank-payin/activate-kliker-voucher', payments, 'ActivateKlikerVoucherPageModule', withAml),
      page('bank-payin/activate-xbon-voucher', payments, 'ActivateXbonVoucherPageModule', withAml),
      page('bank-payin/asoft-payment', payments, 'AsoftPaymentPageModule', withAml),
      page('bank-payin/asoft-payment/:id', payments, 'AsoftPaymentPageModule', withAml),
      page('bank-payin/a-bon', payments, 'AircashABonPageModule', withAml),
      page('bank-payin/activate-voucher', payments, 'ActivateVoucherPageModule', withAml),
      page('bank-payin/ips-scan', payments, 'SpinePayPageModule', withAml),
      page('bank-payin/payin-bank-account', payments, 'PayinBankAccountPageModule', withAml),
      page('bank-payin/mpay-deposit', payments, 'MpayDepositPageModule', withAml),
      page('bank-payin/qr-deposit', payments, 'QrDepositPayinPageModule', withAml),
      page('bank-payin/tizi', payments, 'TiziTransferPageModule', withAml),
      page('bank-payin/a-voucher', payments, 'AVoucherPageModule', withAml),
      page('bank-payin/v-cash', payments, 'VCashPageModule', withAml),
      page('bank-payin/t-cash', payments, 'VCashPageModule', withAml),
      page('bank-payin/card-payment', payments, 'PaymentCardPageModule', withAml),
      page('bank-payin/all-secure', payments, 'AllsecurePaymentPageModule', withAml),
      page('bank-payout/depozitron-withdrawal', payments, 'AckrilaWithdrawalPageModule', withVerification),
      page('bank-payout/generate-tan', payments, 'GenerateTanPageModule', withVerification),
      page('bank-payout/mpay-withdrawal', payments, 'MpayWithdrawalPageModule', withVerification),
      page('bank-payout/payout-bank-account', payments, 'PayoutBankAccountPageModule', withVerification),
      page('bank-payout/payout-betting-shop', payments, 'PayoutBettingShopPageModule', withVerification),
      page('bank-payout/transfer-to-friend', payments, 'UserTransferPageModule', withVerification),
      page('bank-payin/bet-places', account, 'GoogleMapsPageModule'),
      page('change-password', registration, 'ChangePasswordPageModule'),
      page('bank-payin/monri-payment', payments, 'MonriPaymentPageModule', withAml),
      page('profile', account, 'UserProfilePageModule', { canActivate: [mobileViewGuard] }),
      page('profile-details', account, 'UserDetailsPageModule'),
      page('profile-identity-verification', registration, 'IdentityVerificationPageModule'),
      page('profile-limits', account, 'UserLimitsPageModule'),
      page('profile-played-tickets', tickets, 'UserPlayedTicketsPageModule'),
      page('profile-transactions', account, 'UserTransactionsPageModule'),
      page('user-payments', payments, 'UserPaymentsPageModule'),
      page('user-settings', account, 'UserSettingsPageModule'),
      page('bank-account-administration', payments, 'BankAccountAdministrationPageModule'),
    ],
  },
  {
    shell: async () => (await desktop()).ExternalLinksLayout,
    guard: amlGuard,
    pages: [
      page('external-frame/:link', casino, 'ExternalLinkFramePageModule'),
      page('external-frame/:link/:action', casino, 'ExternalLinkFramePageModule'),
      page('esport', casino, 'OddinPageModule', withOrigin('ODDIN')),
      page('esport/:oddinUrl', casino, 'OddinPageModule', withOrigin('ODDIN')),
      page('tiket-velora', tickets, 'TiketVeloraPageModule', withOrigin('TIKET_VELORA')),
    ],
  },
  {
    shell: async () => (await desktop()).RegistrationLayout,
    pages: [
      page('registration', registration, 'RegistrationPageModule'),
      page('reset-password', registration, 'ResetPasswordPageModule', withOrigin('RESET_PASSWORD')),
      page('finish-registration', registration, 'FinishRegistrationPageModule', { canActivate: [authGuard] }),
      page('incode-login', login, 'IncodeLoginPageModule'),
      page('incode-verification', registration, 'IncodeVerificationPageModule'),
      page('proof-of-address', registration, 'ProofOfAddressModule', { data: { type: 'proof-of-address' } }),
      page('proof-of-bank-account', registration, 'ProofOfAddressModule', {
        data: { type: 'proof-of-bank-account' },
      }),
    ],
  },
  {
    shell: async () => (await desktop()).EmptyLayout,
    pages: [page('ban', everyVisit, 'BlockedAccessPageModule')],
  },
];

/**
 * Returns the routes of a view type, with untranslated paths. On the desktop, all groups have the same path, and
 * the router takes the first one with a matching page. On phones, pages have no shell, but the guard of their
 * group still applies. Every call creates new objects, as the translation changes them.
 */
export function buildAppRoutes(viewType: ViewType | null, isLanguageInAddress: boolean): Routes {
  return [
    ...(isLanguageInAddress ? [{ path: '', pathMatch: 'full', redirectTo: 'locale' } as const] : []),
    ...(viewType === 'MOBILE' ? groups.flatMap(withoutShell) : groups.map(withShell)),
    // The link in the email for a new password leads to this address.
    { path: 'user-login', redirectTo: () => AppNavigationRoutes.LOGIN },
    { path: '**', redirectTo: redirectUnknownAddress },
  ];
}

function withShell({ shell, guard, pages }: RouteGroup): Route {
  return {
    path: localePath(''),
    loadComponent: shell,
    canActivate: guard && [guard],
    children: pages.map((entry) => ({ ...entry })),
  };
}

function withoutShell({ guard, pages }: RouteGroup): Routes {
  return pages.map(({ path, redirectTo, canActivate, ...entry }) => ({
    ...entry,
    path: localePath(path),
    ...(redirectTo && { redirectTo: localeRedirect(redirectTo) }),
    canActivate: guard ? [sequentialGuards([guard, ...(canActivate ?? [])])] : canActivate,
  }));
}
