import { Injector, Service, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslateService } from '@ngx-translate/core';
import { delay, from, map } from 'rxjs';
import type { CasinoService } from './outside-sites/casino-service';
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
import type { MenuWay } from '../routing/menu-way';

/** How long after the first screen the bottom bar keeps places for what may still come. */
const PATIENCE = 10_000;

interface CasinoWay extends MenuWay {
  /** Undefined until the platform has said it. */
  readonly isShown: boolean | undefined;
  /** Has a place in the bottom bar, too. */
  readonly isShortcut?: boolean;
  /** Where the bar opens it otherwise than the menu. */
  readonly openFromBar?: () => void;
}

/** The ways from a phone's menus into the casinos that the operator has switched on. */
@Service()
export class CasinoWays {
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

  /** From then on nothing is awaited any longer. */
  readonly hasWaited = toSignal(
    from(inject(FirstScreen).stands()).pipe(
      delay(PATIENCE),
      map(() => true),
    ),
  );

  readonly all = computed<readonly MenuWay[]>(() => this.ways().filter(({ isShown }) => isShown));

  /** Those that are awaited are among them. */
  readonly shortcuts = computed<readonly MenuWay[]>(() =>
    [...this.ways(), this.poker()]
      .filter(({ isShown, isShortcut }) => isShortcut && isShown !== false)
      .map((way) => ({
        ...way,
        open: way.openFromBar ?? way.open,
        isAwaited: way.isShown === undefined,
      })),
  );

  readonly hasPinPoker = computed(() => !!this.poker().isShown);

  /** False until the providers are known. */
  isEnableProvider(code: string | null | undefined): boolean {
    return !!this.isEnabled(code);
  }

  private readonly poker = computed<CasinoWay>(() => ({
    name: 'Poker',
    icon: 'icon-casino',
    address: `/${AppNavigationRoutes.POKER}`,
    isShown: this.parameters.isIcParameterOn('enablePinPoker') && this.isEnabled('PINPOKER'),
    isShortcut: true,
  }));

  private readonly ways = computed<readonly CasinoWay[]>(() => {
    this.language();
    // The operator changes his settings without a word, so every page asks them again.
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
      { ...games, isShown: valueOf('EASIT_URL') != null && isPartnerOn, ...this.easit('EASIT_SLOT', null) },
      {
        ...live,
        isShown: !!valueOf('casinoLiveUrl') && isPartnerOn,
        open: async () => (await this.casino()).openLiveVorivCasino(),
      },
      {
        ...live,
        isShown: !!valueOf('easitCasinoLiveUrl') && isPartnerOn,
        ...this.easit('EASIT_LIVE', 'live'),
      },
      {
        ...games,
        isShown: this.onceReachable(this.parameters.isIcParameterOn('enable_casino_lobby')),
        ...this.lobby(),
      },
      {
        ...games,
        name: casino,
        isShown: this.onceReachable(this.hasHome()),
        ...this.lobby(),
      },
      {
        ...bonus,
        isShown: !!valueOf('vorivBuyBonusUrlMob') && isPartnerOn,
        open: async () => (await this.casino()).openBuyBonusSectionVoriv(),
      },
      {
        ...bonus,
        isShown: !!valueOf('easitBuyBonusMob') && isPartnerOn,
        ...this.easit('EASIT_BUY_BONUS', 'buy-bonus'),
      },
    ];
  });

  /** Every visit draws the ways, and few are followed. */
  private async gameplay(): Promise<GameplayService> {
    return this.injector.get((await import('downloads/every-visit')).GameplayService);
  }

  private async casino(): Promise<CasinoService> {
    return this.injector.get((await import('downloads/every-visit')).CasinoService);
  }

  private isEnabled(code: string | null | undefined): boolean | undefined {
    if (!code) return false;
    return this.providersReady() ? this.providers.isEnableProvider(code) : undefined;
  }

  /** The redesigned casino stands in a frame, except in the app on iOS. */
  private easit(
    page: 'EASIT_SLOT' | 'EASIT_LIVE' | 'EASIT_BUY_BONUS',
    type: CasinoSiteRequest['type'],
  ): Pick<MenuWay, 'address' | 'open'> {
    if (!this.platform.isNative() || this.platform.isPlatformAndroid()) {
      return { address: `/${AppNavigationRoutes[page]}` };
    }
    const request = { isMobile: true, isRedesign: true, redirectParams: '', type };
    return { open: async () => (await this.gameplay()).openVorivCasinoResponsive(request) };
  }

  /** Before its lobbies are known, a way into the casino would lead nowhere. */
  private onceReachable(isOn: boolean | undefined): boolean | undefined {
    return isOn && !this.lobbyInfo() ? undefined : isOn;
  }

  /** The casino has no page besides those of its lobbies. */
  private lobby(): Pick<MenuWay, 'address' | 'branch'> {
    const lobbies = this.lobbyInfo() ?? {};
    const lobbyCode =
      firstCasinoLobby(null, lobbies) ?? Object.keys(lobbies).find((code) => code !== 'virtual');
    const { HOME, LOBBY_SEARCH, LOBBY_VIRTUAL } = AppNavigationRoutes;
    if (!lobbyCode) return { address: `/${HOME}` };
    const [address, branch] = [LOBBY_VIRTUAL, LOBBY_SEARCH].map(
      (page) => `/${fillRoute(page, { lobbyCode })}`,
    );
    return { address, branch };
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
