import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { EMPTY, type Observable, catchError, filter, map, merge, scan, startWith, switchMap } from 'rxjs';
import type { CasinoGame } from '../../casino/games/casino-game';
import { LobbyService } from '../../casino/lobbies/lobby-service';
import { ProvidersService } from '../../casino/games/providers-service';
import { InAppBrowserService } from '../../core/device/in-app-browser-service';
import { InfoPages } from '../../core/device/info-pages';
import { ImageService } from '../../core/images/image-service';
import { AppSettings } from '../../core/settings/app-settings';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { FirstScreen } from '../../core/start/first-screen';
import { LocaleStateService } from '../../core/texts/locale-state-service';
import { KeroService } from '../../live/flash-bets/kero-service';
import { fillRoute, toUrlSegment } from '../../routing/fill-route';
import { AppNavigationRoutes } from '../../routing/named-routes';
import { NavService } from '../../routing/nav-service';
import { OfferNavService } from '../../routing/offer-nav-service';
import { SideScroll } from '../../shared-ui/side-scroll/side-scroll';
import { ToolbarService } from '../../toolbar/toolbar-service';
import type { ToolbarSlot } from '../../toolbar/toolbar-slot';
import { type ToolbarEntry, lobbyFilter, promotionClass } from './toolbar-entry';

type EntryName =
  | 'f_menu.offer'
  | 'global.games'
  | 'global.live'
  | 'global.live_slot'
  | 'goToOldSiteText'
  | 'header.main_menu_casino'
  | 'header.main_menu_live_casino'
  | 'kero.menu_item'
  | 'lob.slot'
  | 'offer.top'
  | 'promo.heading_title'
  | 'router.home.results'
  | 'ticket.velora.header'
  | 'title.vip_club'
  | 'voriv.buyBonus';

/** Whether the current URL must equal the entry's address, or only contain it. */
type Match = 'whole' | 'part';

/** Main menu of the desktop: fixed entries of the edition, mixed with those that the operator has configured. */
@Component({
  selector: 'qz-scroll-toolbar',
  imports: [NgTemplateOutlet, SideScroll, TranslatePipe],
  templateUrl: './scroll-toolbar.html',
  styleUrl: './scroll-toolbar.css',
})
export class ScrollToolbar {
  private readonly nav = inject(NavController);
  private readonly translate = inject(TranslateService);
  private readonly browser = inject(InAppBrowserService);
  private readonly infoPages = inject(InfoPages);
  private readonly images = inject(ImageService);
  private readonly parameters = inject(ParameterUtils);
  private readonly properties = inject(AppSettings).properties;
  private readonly offerNav = inject(OfferNavService);
  private readonly toolbar = inject(ToolbarService);
  private readonly lobbies = inject(LobbyService);
  private readonly providers = inject(ProvidersService);

  private readonly language = toSignal(inject(LocaleStateService).localeState);
  private readonly current = toSignal(inject(NavService).getCurrentRouteUrlAsObservable());
  private readonly hasProviders = toSignal(this.providers.isProvidersDataReady());
  private readonly hasFlashBets = toSignal(inject(KeroService).areEventsAvailableObservable());
  private readonly lobbyInfoMap = toSignal(this.lobbies.getILobbiesInfo(), { initialValue: null });
  private readonly configurations = this.toolbar.getToolbarConfiguration().pipe(filter((slots) => !!slots));
  private readonly toolbarConfig = toSignal(this.configurations);
  private readonly gameAddresses = toSignal(
    this.configurations.pipe(switchMap((slots) => this.addressesOfGames(slots))),
  );

  private readonly isFirstPage = !inject(FirstScreen).wasShown;
  private readonly instanceCode = this.properties?.instanceCode;
  private readonly oldSiteLink = this.parameters.getIcParameterValue('externalLinks.oldSiteLink');
  private readonly hasOldSite = this.parameters.isIcParameterOn('goToOldSiteButton');
  private readonly hasCommunity = this.parameters.isIcParameterOn('enableTicketVelora');
  private readonly isAppStoreReview = this.parameters.isIcParameterOn('iosReview');

  /** On the first page, the entries are not known until the platform has responded. */
  protected readonly isLoading = computed(
    () => this.isFirstPage && !(this.toolbarConfig() && this.lobbyInfoMap() && this.hasProviders()),
  );

  protected readonly mainEntries = computed(() => {
    const routes = AppNavigationRoutes;
    const isOffer = this.offerNav.isCurrentRouteOffer(this.address());
    return entries(
      { ...this.page(this.text('f_menu.offer'), routes.HOME), isSelected: isOffer },
      this.page(this.text('global.live'), routes.LIVE_OFFER),
      ...this.casinoSites(),
      ...lobbyFilter(this.toolbarConfig(), true).map((slot) => this.configuredEntry(slot)),
      this.infoPages.has('promoLink')
        ? this.externalPage(this.text('promo.heading_title'), 'promoLink')
        : this.page(this.text('promo.heading_title'), routes.PROMO),
      this.instanceCode === 'kormk' && this.results(),
      this.hasCommunity && this.page(this.text('ticket.velora.header'), routes.TIKET_VELORA, 'part'),
      this.hasOldSite && {
        name: this.text('goToOldSiteText'),
        open: () => this.oldSiteLink && this.browser.openExternalLinkInDefaultBrowser(this.oldSiteLink),
      },
    );
  });

  protected readonly secondaryEntries = computed(() =>
    entries(
      this.hasProviders() &&
        this.providers.isEnableProvider('ODDIN') &&
        this.page('ESPORTS', AppNavigationRoutes.ODDIN, 'part'),
      this.hasFlashBets() &&
        this.page(this.capitals('kero.menu_item'), AppNavigationRoutes.KERO_SPORTS, 'part'),
      ...lobbyFilter(this.toolbarConfig(), false).map((slot) => this.configuredEntry(slot)),
      this.instanceCode !== 'kormk' && this.results(),
      this.infoPages.has('menuLinks.vipClub') &&
        this.externalPage(this.capitals('title.vip_club'), 'menuLinks.vipClub'),
    ),
  );

  /** Leaves a click with Ctrl, Cmd or Shift to the browser, which opens a new tab or window. */
  protected follow(event: MouseEvent, entry: ToolbarEntry): void {
    if (entry.address && (event.ctrlKey || event.metaKey || event.shiftKey)) return;
    event.preventDefault();
    entry.open();
  }

  /** Returns the entries of external casinos whose provider is enabled. */
  private casinoSites(): (ToolbarEntry | false)[] {
    const routes = AppNavigationRoutes;
    const provider = this.parameters.getIcParameterValue('provider3');
    if (!this.hasProviders() || !this.providers.isEnableProvider(provider)) return [];
    const has = (parameter: string) => !!this.parameters.getIcParameterValue(parameter);
    const slots = this.text(this.instanceCode === 'korrs' ? 'lob.slot' : 'header.main_menu_casino');
    const live = this.liveCasinoName();
    const buyBonus = this.text('voriv.buyBonus');
    return [
      !!this.properties?.['VORIV_URL'] && this.page(slots, routes.VORIV_SLOT),
      this.parameters.getIcParameterValue('EASIT_URL') != null && this.page(slots, routes.EASIT_SLOT),
      has('casinoLiveUrl') && this.page(live, routes.VORIV_LIVE, 'part'),
      has('easitCasinoLiveUrl') && this.page(live, routes.EASIT_LIVE, 'part'),
      has('vorivBuyBonusUrlDesk') && this.page(buyBonus, routes.BUY_BONUS),
      has('easitBuyBonus') && this.page(buyBonus, routes.EASIT_BUY_BONUS, 'part'),
    ];
  }

  private liveCasinoName(): string {
    if (this.isAppStoreReview) return `${this.text('offer.top')} ${this.text('global.games')}`;
    return this.text(this.instanceCode === 'korrs' ? 'global.live_slot' : 'header.main_menu_live_casino');
  }

  private results(): ToolbarEntry {
    return this.page(this.capitals('router.home.results'), AppNavigationRoutes.RESULTS);
  }

  private page(name: string, route: string, match: Match = 'whole'): ToolbarEntry {
    const address = `/${route}`;
    return {
      name,
      address,
      isSelected: match === 'whole' ? this.address() === address : this.address().includes(route),
      open: () => void this.nav.navigateForward(address),
    };
  }

  private externalPage(name: string, parameter: string): ToolbarEntry {
    return { name, open: () => this.infoPages.open(parameter) };
  }

  private configuredEntry(slot: ToolbarSlot): ToolbarEntry | false {
    const lobbies = this.lobbyInfoMap();
    if (!this.displaySlot(slot)) return false;
    const selectedAt = this.routeOf(slot);
    // These may open something other than a page, so they get no address for opening in a new tab.
    const isLink = slot.type === 'LINK' || slot.type === 'PROMO_URL';
    const page = !isLink && this.toolbar.generatePageNavigationRoute(slot, lobbies);
    return {
      name: slot.caption ?? slot.label ?? '',
      address: page ? `/${page}` : selectedAt,
      isSelected: !!selectedAt && this.address() === selectedAt,
      picture: slot.iconId == null ? null : this.images.getImageForResourceId(String(slot.iconId)),
      classes: promotionClass(slot),
      open: () => this.toolbar.processToolbarNavigation(slot, lobbies),
    };
  }

  /** Hides tournaments, and lobbies that are not loaded yet. */
  private displaySlot({ type, params }: ToolbarSlot): boolean {
    if (type === 'LOBBY') return !!this.lobbyInfoMap()?.[String(params?.['LOBBY_CODE'])];
    return type !== 'TOURNAMENTS' && type !== 'TOURNAMENT';
  }

  /** Returns the URL at which a configured entry counts as selected. */
  private routeOf(slot: ToolbarSlot): string | undefined {
    switch (slot.type) {
      case 'GAME':
        return this.gameAddresses()?.get(slot);
      case 'POKER':
        return `/${AppNavigationRoutes.POKER}`;
      case 'CONTEST':
        return `/${AppNavigationRoutes.CONTEST}`;
      case 'LOBBY':
        return `/${fillRoute(AppNavigationRoutes.LOBBY_VIRTUAL, { lobbyCode: String(slot.params?.['LOBBY_CODE']) })}`;
      default:
        return undefined;
    }
  }

  /** The URL of a game ends with its name, which has to be requested from the platform. */
  private addressesOfGames(slots: readonly ToolbarSlot[]): Observable<ReadonlyMap<ToolbarSlot, string>> {
    const games = slots.filter(({ type }) => type === 'GAME');
    const found = games.map((slot) =>
      this.lobbies
        .getCasinoGameByIdAndProvider(String(slot.params?.['GAME_ID']), String(slot.params?.['PROVIDER']))
        .pipe(
          catchError(() => EMPTY),
          filter((game) => !!game),
          map((game) => [slot, addressOfGame(game)] as const),
        ),
    );
    const none: ReadonlyMap<ToolbarSlot, string> = new Map();
    return merge(...found).pipe(
      scan((known, [slot, address]) => new Map(known).set(slot, address), none),
      startWith(none),
    );
  }

  private address(): string {
    return this.current()?.currentRoute ?? '';
  }

  /** Reads `language` so that the text is translated again when the language changes. */
  private text(key: EntryName): string {
    this.language();
    return this.translate.instant(key);
  }

  private capitals(key: EntryName): string {
    return this.text(key).toLocaleUpperCase();
  }
}

function addressOfGame({ provider, gid, gameName }: CasinoGame): string {
  const values = { provider, gameId: gid, gameName: toUrlSegment(gameName) };
  return `/${fillRoute(AppNavigationRoutes.LOBBY_GAME, values)}`;
}

function entries(...all: readonly (ToolbarEntry | false | null | undefined | '')[]): ToolbarEntry[] {
  return all.filter((entry) => !!entry);
}
