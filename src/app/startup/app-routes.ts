import { Injector, inject, runInInjectionContext } from '@angular/core';
import type { CanActivateFn, LoadChildrenCallback, RedirectFunction, Route, Routes } from '@angular/router';
import { AuthGuard } from '../core/session/auth-guard';
import type { ViewType } from '../core/settings/view-type';
import { MobileViewGuard } from '../core/view-type/mobile-view-guard';
import * as shells from './layout-shells';
import { localePath, localeRedirect } from '../routing/locale-path';
import { MobileLoginGuard } from '../routing/mobile-login-guard';
import { AppNavigationRoutes } from '../routing/named-routes';
import type * as guards from './page-guards';
import * as pages from './page-modules';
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
  /** Asked before the guards of the pages. */
  readonly guard?: CanActivateFn;
  readonly pages: readonly PageRoute[];
}

const authGuard: CanActivateFn = () => inject(AuthGuard).canActivate();
const mobileViewGuard: CanActivateFn = () => inject(MobileViewGuard).canActivate();
const mobileLoginGuard: CanActivateFn = () => inject(MobileLoginGuard).canActivate();

/** Downloaded once a page asks for it. */
const later =
  (name: keyof typeof guards): CanActivateFn =>
  async (route, state) => {
    const injector = inject(Injector);
    const { [name]: guard } = await import('./page-guards');
    return runInInjectionContext(injector, () => guard(route, state));
  };
const amlGuard = later('amlGuard');
const incodeGuard = later('incodeGuard');
const iosExternalGameGuard = later('iosExternalGameGuard');
const pinPokerGuard = later('pinPokerGuard');

/** An address that the table lacks may be that of a page in another language. */
const elsewhere: RedirectFunction = ({ url }) =>
  inject(RouterService).translateAddress(url.join('/')) ?? AppNavigationRoutes.HOME;

const withAml = { canActivate: [amlGuard] };
const withVerification = { canActivate: [sequentialGuards([incodeGuard, amlGuard])] };
const from = (origin: RouteOrigin) => ({ data: { origin } });

/** Takes the whole rest of the address, so that no page is downloaded for the address of another. */
const page = (path: string, loadChildren: LoadChildrenCallback, more?: Partial<PageRoute>): PageRoute => ({
  path,
  pathMatch: 'full',
  loadChildren,
  ...more,
});

const groups: readonly RouteGroup[] = [
  {
    shell: shells.MainLayout,
    pages: [
      { path: '', pathMatch: 'full', redirectTo: 'home' },
      page('home', pages.HomePageModule, from('HOME')),
      page('activate-account/:id/:em', pages.HomePageModule, from('ACCOUNT_ACTIVATION')),
      page('activate-account-with-code/:id/:em', pages.HomePageModule, from('ACCOUNT_ACTIVATION_WITH_CODE')),
      page('activate-account/:id/:em/:rurl', pages.HomePageModule, from('ACCOUNT_ACTIVATION')),
      page(
        'activate-account-with-code/:id/:em/:rurl',
        pages.HomePageModule,
        from('ACCOUNT_ACTIVATION_WITH_CODE'),
      ),
      page('qrdeposit/:qrtkn/:amount', pages.HomePageModule, from('QR_DEPOSIT')),
      page('login', pages.LoginPageModule, { canActivate: [mobileLoginGuard], ...from('LOGIN') }),
      page('login/:ticketUuid/:userUuid', pages.LoginPageModule, from('LOGIN')),
      page('qrdeposit-login/:qrtkn/:amount', pages.LoginPageModule),
      page('offer', pages.OfferPageModule, from('HOME')),
      page('offer/bonus-offer', pages.BonusOfferPageModule),
      page('offer/timeline', pages.TimelinePageModule),
      page('offer/super-offer', pages.SuperOfferPageModule),
      page('offer/top-offer', pages.TopOfferPageModule, { data: { preload: true, delay: 1000 } }),
      page('offer/promo-leagues/:tag', pages.PromoTagLeaguesPageModule, from('PROMO')),
      page('offer/:sportName/:sportId', pages.LeaguesPageModule),
      page('offer/:sportName/:sportId/:leagueName/:leagueId', pages.LeaguesPageModule),
      page(
        'offer/:sportName/:sportId/:leagueGroupName/:leagueGroupId/:leagueName/:leagueId',
        pages.LeaguesPageModule,
      ),
      page('favorites', pages.FavoritesPageModule),
      page(
        'offer/:sport/:sportId/:league/:leagueId/special/:matchHomeAway/:matchId',
        pages.MatchSpecialPageModule,
      ),
      page(
        'offer/:sport/:sportId/:league/:leagueId/special/:matchHomeAway/:matchId/:useMatchCode',
        pages.MatchSpecialPageModule,
      ),
      page('super-match-special/:matchId', pages.SuperMatchSpecialPageModule),
      page('search', pages.SearchPageModule),
      page('search/snap', pages.SnapOddsPageModule, { canActivate: [mobileViewGuard] }),
      page('ticket-status', pages.TicketStatusPageModule),
      page('poker', pages.PokerPageModule, { canActivate: [amlGuard, pinPokerGuard] }),
      page('poker-game', pages.PokerPageModule, {
        canActivate: [amlGuard, iosExternalGameGuard, pinPokerGuard],
      }),
      page('contest', pages.ContestPageModule),
      page('download', pages.DownloadPageModule),
      page('fast-bets', pages.ExpressTicketsPageModule),
      page('kero-sports', pages.KeroSportsPageModule, { ...withAml, ...from('KERO_SPORTS') }),
      page('kero-sports/:externalId', pages.KeroSportsPageModule, { ...withAml, ...from('KERO_SPORTS') }),
      page('bet-places', pages.GoogleMapsPageModule),
    ],
  },
  {
    shell: shells.LiveLayout,
    pages: [
      page('live-offer', pages.LiveOfferModule),
      page(
        'live-offer/:sport/:sportId/:specialWord/:matchHomeAway/:matchCode',
        pages.LiveMatchSpecialModule,
        from('LIVE_SPECIAL'),
      ),
      page('live-offer/:sportName/:sport', pages.LiveOfferModule),
    ],
  },
  { shell: shells.ResultsLayout, pages: [page('results', pages.ResultsPageModule)] },
  {
    shell: shells.VirutalLobbyLayout,
    pages: [
      page('lobby-virtual/:lobbyCode', pages.LobbyPageModule, {
        data: { implementationName: 'virtual', title: 'lobby-virtual' },
      }),
      page('game/search/:lobbyCode', pages.LobbySearchPageModule, {
        ...withAml,
        data: { implementationName: 'home', title: 'game-search' },
      }),
      page('lobby-game/:provider/:gameId/:gameName', pages.LobbyGamePageModule, {
        ...withAml,
        data: { title: 'game', showHeader: false, showFooter: false },
      }),
    ],
  },
  {
    shell: shells.ProfileLayout,
    guard: authGuard,
    pages: [
      page('bank-payin/activate-kliker-voucher', pages.ActivateKlikerVoucherPageModule, withAml),
      page('bank-payin/activate-xbon-voucher', pages.ActivateXbonVoucherPageModule, withAml),
      page('bank-payin/asoft-payment', pages.AsoftPaymentPageModule, withAml),
      page('bank-payin/asoft-payment/:id', pages.AsoftPaymentPageModule, withAml),
      page('bank-payin/a-bon', pages.AircashABonPageModule, withAml),
      page('bank-payin/activate-voucher', pages.ActivateVoucherPageModule, withAml),
      page('bank-payin/ips-scan', pages.SpinePayPageModule, withAml),
      page('bank-payin/payin-bank-account', pages.PayinBankAccountPageModule, withAml),
      page('bank-payin/mpay-deposit', pages.MpayDepositPageModule, withAml),
      page('bank-payin/qr-deposit', pages.QrDepositPayinPageModule, withAml),
      page('bank-payin/tizi', pages.TiziTransferPageModule, withAml),
      page('bank-payin/a-voucher', pages.AVoucherPageModule, withAml),
      page('bank-payin/v-cash', pages.VCashPageModule, withAml),
      page('bank-payin/t-cash', pages.VCashPageModule, withAml),
      page('bank-payin/card-payment', pages.PaymentCardPageModule, withAml),
      page('bank-payin/all-secure', pages.AllsecurePaymentPageModule, withAml),
      page('bank-payout/depozitron-withdrawal', pages.AckrilaWithdrawalPageModule, withVerification),
      page('bank-payout/generate-tan', pages.GenerateTanPageModule, withVerification),
      page('bank-payout/mpay-withdrawal', pages.MpayWithdrawalPageModule, withVerification),
      page('bank-payout/payout-bank-account', pages.PayoutBankAccountPageModule, withVerification),
      page('bank-payout/payout-betting-shop', pages.PayoutBettingShopPageModule, withVerification),
      page('bank-payout/transfer-to-friend', pages.UserTransferPageModule, withVerification),
      page('bank-payin/bet-places', pages.GoogleMapsPageModule),
      page('change-password', pages.ChangePasswordPageModule),
      page('bank-payin/monri-payment', pages.MonriPaymentPageModule, withAml),
      page('profile', pages.UserProfilePageModule, { canActivate: [mobileViewGuard] }),
      page('profile-details', pages.UserDetailsPageModule),
      page('profile-identity-verification', pages.IdentityVerificationPageModule),
      page('profile-limits', pages.UserLimitsPageModule),
      page('profile-played-tickets', pages.UserPlayedTicketsPageModule),
      page('profile-transactions', pages.UserTransactionsPageModule),
      page('user-payments', pages.UserPaymentsPageModule),
      page('user-settings', pages.UserSettingsPageModule),
      page('bank-account-administration', pages.BankAccountAdministrationPageModule),
    ],
  },
  {
    shell: shells.ExternalLinksLayout,
    guard: amlGuard,
    pages: [
      page('external-frame/:link', pages.ExternalLinkFramePageModule),
      page('external-frame/:link/:action', pages.ExternalLinkFramePageModule),
      page('esport', pages.OddinPageModule, from('ODDIN')),
      page('esport/:oddinUrl', pages.OddinPageModule, from('ODDIN')),
      page('tiket-velora', pages.TiketVeloraPageModule, from('TIKET_VELORA')),
    ],
  },
  {
    shell: shells.RegistrationLayout,
    pages: [
      page('registration', pages.RegistrationPageModule),
      page('reset-password', pages.ResetPasswordPageModule, from('RESET_PASSWORD')),
      page('finish-registration', pages.FinishRegistrationPageModule, { canActivate: [authGuard] }),
      page('incode-login', pages.IncodeLoginPageModule),
      page('incode-verification', pages.IncodeVerificationPageModule),
      page('proof-of-address', pages.ProofOfAddressModule, { data: { type: 'proof-of-address' } }),
      page('proof-of-bank-account', pages.ProofOfAddressModule, { data: { type: 'proof-of-bank-account' } }),
    ],
  },
  { shell: shells.EmptyLayout, pages: [page('ban', pages.BlockedAccessPageModule)] },
];

/**
 * The table of a view type, in neutral words. On the desktop the groups share one path: the router takes
 * the first whose pages match the rest of the address. On phones the pages stand alone, under their
 * group's guard. Every call builds new entries, for the translation to write into.
 */
export function buildAppRoutes(viewType: ViewType | null, isLanguageInAddress: boolean): Routes {
  return [
    ...(isLanguageInAddress ? [{ path: '', pathMatch: 'full', redirectTo: 'locale' } as const] : []),
    ...(viewType === 'MOBILE' ? groups.flatMap(standingAlone) : groups.map(inShell)),
    { path: '**', redirectTo: elsewhere },
  ];
}

function inShell({ shell, guard, pages }: RouteGroup): Route {
  return {
    path: localePath(''),
    loadComponent: shell,
    canActivate: guard && [guard],
    children: pages.map((entry) => ({ ...entry })),
  };
}

function standingAlone({ guard, pages }: RouteGroup): Routes {
  return pages.map(({ path, redirectTo, canActivate, ...entry }) => ({
    ...entry,
    path: localePath(path),
    ...(redirectTo && { redirectTo: localeRedirect(redirectTo) }),
    canActivate: guard ? [sequentialGuards([guard, ...(canActivate ?? [])])] : canActivate,
  }));
}
