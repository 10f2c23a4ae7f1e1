import { Service, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslateService } from '@ngx-translate/core';
import { CasinoService } from '../casino/casino-service';
import { type CasinoSiteRequest, GameplayService } from '../casino/gameplay-service';
import { LobbyService } from '../casino/lobby-service';
import { ProvidersService } from '../casino/providers-service';
import { PlatformService } from '../core/device/platform-service';
import { AppSettings } from '../core/settings/app-settings';
import { ParameterUtils } from '../core/settings/parameter-utils';
import { LocaleStateService } from '../core/texts/locale-state-service';
import { fillRoute } from '../routing/fill-route';
import { AppNavigationRoutes } from '../routing/named-routes';
import { NavService } from '../routing/nav-service';
import { firstCasinoLobby } from '../toolbar/lobby-route';
import type { MenuWay } from './menu-way';

interface CasinoWay extends MenuWay {
  readonly isShown: boolean;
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
  private readonly casino = inject(CasinoService);
  private readonly gameplay = inject(GameplayService);

  private readonly language = toSignal(inject(LocaleStateService).localeState);
  private readonly address = toSignal(inject(NavService).getCurrentRouteUrlAsObservable());
  private readonly providersReady = toSignal(this.providers.isProvidersDataReady());
  private readonly lobbyInfo = toSignal(this.lobbies.getILobbiesInfo(), { initialValue: null });
  private readonly home = toSignal(this.lobbies.getCasinoHomeRoomsConfiguration());

  readonly all = computed<readonly MenuWay[]>(() => this.ways().filter(({ isShown }) => isShown));

  readonly shortcuts = computed<readonly MenuWay[]>(() =>
    this.ways()
      .filter(({ isShown, isShortcut }) => isShown && isShortcut)
      .map((way) => ({ ...way, open: way.openFromBar ?? way.open })),
  );

  readonly hasPinPoker = computed(
    () => this.parameters.isIcParameterOn('enablePinPoker') && this.isEnableProvider('PINPOKER'),
  );

  /** False until the providers are known. */
  isEnableProvider(code: string | null | undefined): boolean {
    return !!this.providersReady() && this.providers.isEnableProvider(code);
  }

  private readonly ways = computed<readonly CasinoWay[]>(() => {
    this.language();
    // The operator changes his settings without a word, so every page asks them again.
    this.address();
    const valueOf = (name: string) => this.parameters.getIcParameterValue(name);
    const isPartnerOn = this.isEnableProvider(valueOf('provider3'));
    const hasVoriv = isPartnerOn && !!this.properties?.['VORIV_URL'];
    const casino = this.translate.instant('header.main_menu_casino');
    const games = { name: this.gamesName(), icon: 'icon-casino--slot', isShortcut: true };
    const live = { name: this.liveName(), icon: 'icon-live-casino' };
    const bonus = { name: this.translate.instant('voriv.buyBonus'), icon: 'icon-casino--buyBonus' };
    return [
      {
        ...games,
        isShown: hasVoriv,
        open: () => void this.gameplay.openVorivCasino(),
        openFromBar: () => void this.casino.openVorivCasino(),
      },
      { ...games, isShown: isPartnerOn && valueOf('EASIT_URL') != null, ...this.easit('EASIT_SLOT', null) },
      {
        ...live,
        isShown: isPartnerOn && !!valueOf('casinoLiveUrl'),
        open: () => void this.casino.openLiveVorivCasino(),
      },
      {
        ...live,
        isShown: isPartnerOn && !!valueOf('easitCasinoLiveUrl'),
        ...this.easit('EASIT_LIVE', 'live'),
      },
      {
        ...games,
        isShown: this.parameters.isIcParameterOn('enable_casino_lobby'),
        address: this.lobbyAddress(),
      },
      {
        ...games,
        name: casino,
        isShown: !!this.home()?.casinoHomeRooms.length,
        address: this.lobbyAddress(),
      },
      {
        ...bonus,
        isShown: isPartnerOn && !!valueOf('vorivBuyBonusUrlMob'),
        open: () => void this.casino.openBuyBonusSectionVoriv(),
      },
      {
        ...bonus,
        isShown: isPartnerOn && !!valueOf('easitBuyBonusMob'),
        ...this.easit('EASIT_BUY_BONUS', 'buy-bonus'),
      },
    ];
  });

  /** The redesigned casino stands in a frame, except in the app on iOS. */
  private easit(
    page: 'EASIT_SLOT' | 'EASIT_LIVE' | 'EASIT_BUY_BONUS',
    type: CasinoSiteRequest['type'],
  ): Pick<MenuWay, 'address' | 'open'> {
    if (!this.platform.isNative() || this.platform.isPlatformAndroid()) {
      return { address: `/${AppNavigationRoutes[page]}` };
    }
    const request = { isMobile: true, isRedesign: true, redirectParams: '', type };
    return { open: () => void this.gameplay.openVorivCasinoResponsive(request) };
  }

  /** The casino has no page besides those of its lobbies. */
  private lobbyAddress(): string {
    const lobbyCode = firstCasinoLobby(null, this.lobbyInfo() ?? {});
    const { HOME, LOBBY_VIRTUAL } = AppNavigationRoutes;
    return `/${lobbyCode ? fillRoute(LOBBY_VIRTUAL, { lobbyCode }) : HOME}`;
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
