import { Injector, Service, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslateService } from '@ngx-translate/core';
import { delay, from, map } from 'rxjs';
import type { CasinoService } from './external-sites/casino-service';
import type { CasinoSiteRequest, GameplayService } from './games/gameplay-service';
import { LobbyService } from './lobbies/lobby-service';
import { ProvidersService } from './games/providers-service';
import { PlatformService } from '../core/device/platform-service';
import { AppSettings } from '../core/settings/app-settings';
import { ParameterUtils } from '../core/settings/parameter-utils';
import { FirstScreen } from '../core/start/first-screen';
import { LocaleStateService } from '../core/texts/locale-state-service';
import { fillRoute } from '../routing/fill-route';
import { AppNavigationRoutes } from '../routing/named-routes';
import { NavService } from '../routing/nav-service';
import { firstCasinoLobby } from '../toolbar/lobby-route';
import type { MenuLink } from '../routing/menu-link';

/** How long the bottom bar reserves space for entries that are still loading, in ms after the first screen. */
const LOADING_TIMEOUT = 10_000;

interface CasinoMenuEntry extends MenuLink {
  /** `undefined` while the data that decides is still loading. */
  readonly isShown: boolean | undefined;
  /** Also shown in the bottom bar. */
  readonly isShortcut?: boolean;
  /** Opens the casino from the bottom bar, if this differs from the menu. */
  readonly openFromBar?: () => void;
}

/** Entries in the phone's menu and bottom bar for the casinos that the operator has switched on. */
@Service()
export class CasinoMenuEntries {
  private readonly parameters = inject(ParameterUtils);
  private readonly properties = inject(AppSettings).properties;
  private readonly platform = inject(PlatformService);
  private readonly translate = inject(TranslateService);
  private readonly providers = inject(ProvidersService);
  private readonly lobbies = inject(LobbyService);
  private readonly injector = inject(Injector);

  private readonly language = toSignal(inject(LocaleStateService).localeState);
  private readonly address = toSignal(inject(NavService).getCurrentRouteUrlAsObservable());
  private readonly providersReady = toSignal(this.providers.isProvidersDataReady());
  private readonly lobbyInfo = toSignal(this.lobbies.getILobbiesInfo(), { initialValue: null });
  private readonly hasHome = toSignal(
    this.lobbies.getCasinoHomeRoomsConfiguration().pipe(map((home) => !!home?.casinoHomeRooms.length)),
  );

  /** `true` once `LOADING_TIMEOUT` is over. The bottom bar then drops the entries that are still loading. */
  readonly hasTimedOut = toSignal(
    from(inject(FirstScreen).whenShown()).pipe(
      delay(LOADING_TIMEOUT),
      map(() => true),
    ),
  );

  readonly all = computed<readonly MenuLink[]>(() => this.entries().filter(({ isShown }) => isShown));

  /** Entries of the bottom bar, including those that are still loading (`isAwaited`). */
  readonly shortcuts = computed<readonly MenuLink[]>(() =>
    [...this.entries(), this.poker()]
      .filter(({ isShown, isShortcut }) => isShortcut && isShown !== false)
      .map((entry) => ({
        ...entry,
        open: entry.openFromBar ?? entry.open,
        isAwaited: entry.isShown === undefined,
      })),
  );

  readonly hasPinPoker = computed(() => !!this.poker().isShown);

  /** Returns `false` until the providers are loaded. */
  isEnableProvider(code: string | null | undefined): boolean {
    return !!this.isEnabled(code);
  }

  private readonly poker = computed<CasinoMenuEntry>(() => ({
    name: 'Poker',
    icon: 'icon-casino',
    address: `/${AppNavigationRoutes.POKER}`,
    isShown: this.parameters.isIcParameterOn('enablePinPoker') && this.isEnabled('PINPOKER'),
    isShortcut: true,
  }));

  private readonly entries = computed<readonly CasinoMenuEntry[]>(() => {
    this.language();
    // Settings can change at any time and are not signals, so read them again after every navigation.
    this.address();
    const valueOf = (name: string) => this.parameters.getIcParameterValue(name);
    const isPartnerOn = this.isEnabled(valueOf('provider3'));
    const casino = this.translate.instant('header.main_menu_casino');
    const games = { name: this.gamesName(), icon: 'icon-casino--slot', isShortcut: true };
    const live = { name: this.liveName(), icon: 'icon-live-casino' };
    const bonus = { name: this.translate.instant('voriv.buyBonus'), icon: 'icon-casino--buyBonus' };
    return [
      {
        ...games,
        isShown: !!this.properties?.['VORIV_URL'] && isPartnerOn,
        open: async () => (await this.gameplay()).openVorivCasino(),
        openFromBar: async () => (await this.casino()).openVorivCasino(),
      },
      {
        ...games,
        isShown: valueOf('EASIT_URL') != null && isPartnerOn,
        ...this.easitLink('EASIT_SLOT', null),
      },
      {
        ...live,
        isShown: !!valueOf('casinoLiveUrl') && isPartnerOn,
        open: async () => (await this.casino()).openLiveVorivCasino(),
      },
      {
        ...live,
        isShown: !!valueOf('easitCasinoLiveUrl') && isPartnerOn,
        ...this.easitLink('EASIT_LIVE', 'live'),
      },
      {
        ...games,
        isShown: this.pendingUntilLobbiesLoad(this.parameters.isIcParameterOn('enable_casino_lobby')),
        ...this.lobbyLink(),
      },
      {
        ...games,
        name: casino,
        isShown: this.pendingUntilLobbiesLoad(this.hasHome()),
        ...this.lobbyLink(),
      },
      {
        ...bonus,
        isShown: !!valueOf('vorivBuyBonusUrlMob') && isPartnerOn,
        open: async () => (await this.casino()).openBuyBonusSectionVoriv(),
      },
      {
        ...bonus,
        isShown: !!valueOf('easitBuyBonusMob') && isPartnerOn,
        ...this.easitLink('EASIT_BUY_BONUS', 'buy-bonus'),
      },
    ];
  });

  /** Loaded on demand: the entries are drawn on every visit, but rarely tapped. */
  private async gameplay(): Promise<GameplayService> {
    return this.injector.get((await import('bundles/every-visit')).GameplayService);
  }

  private async casino(): Promise<CasinoService> {
    return this.injector.get((await import('bundles/every-visit')).CasinoService);
  }

  private isEnabled(code: string | null | undefined): boolean | undefined {
    if (!code) return false;
    return this.providersReady() ? this.providers.isEnableProvider(code) : undefined;
  }

  /** The redesigned casino opens in an iframe, except in the iOS app. */
  private easitLink(
    page: 'EASIT_SLOT' | 'EASIT_LIVE' | 'EASIT_BUY_BONUS',
    type: CasinoSiteRequest['type'],
  ): Pick<MenuLink, 'address' | 'open'> {
    if (!this.platform.isNative() || this.platform.isPlatformAndroid()) {
      return { address: `/${AppNavigationRoutes[page]}` };
    }
    const request = { isMobile: true, isRedesign: true, redirectParams: '', type };
    return { open: async () => (await this.gameplay()).openVorivCasinoResponsive(request) };
  }

  /** Returns `undefined` until the lobbies are loaded, because the entry has no page to open before. */
  private pendingUntilLobbiesLoad(isOn: boolean | undefined): boolean | undefined {
    return isOn && !this.lobbyInfo() ? undefined : isOn;
  }

  /** The casino has no start page of its own, so the entry opens its first lobby. */
  private lobbyLink(): Pick<MenuLink, 'address' | 'branch'> {
    const lobbies = this.lobbyInfo() ?? {};
    const lobbyCode =
      firstCasinoLobby(null, lobbies) ?? Object.keys(lobbies).find((code) => code !== 'virtual');
    const { HOME, LOBBY_SEARCH, LOBBY_VIRTUAL } = AppNavigationRoutes;
    if (!lobbyCode) return { address: `/${HOME}` };
    return {
      address: `/${fillRoute(LOBBY_VIRTUAL, { lobbyCode })}`,
      branch: `/${fillRoute(LOBBY_SEARCH, { lobbyCode })}`,
    };
  }

  private gamesName(): string {
    return this.translate.instant(this.isSerbian() ? 'lob.slot' : 'header.main_menu_casino');
  }

  private liveName(): string {
    if (this.parameters.isIcParameterOn('iosReview')) {
      return `${this.translate.instant('offer.top')} ${this.translate.instant('global.games')}`;
    }
    return this.translate.instant(this.isSerbian() ? 'global.live_slot' : 'header.main_menu_live_casino');
  }

  private isSerbian(): boolean {
    return this.properties?.instanceCode === 'korrs';
  }
}
