import { Service, type Signal, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslateService } from '@ngx-translate/core';
import { type Observable, Subject, concat, defaultIfEmpty, map, of, switchMap, tap } from 'rxjs';
import type { LobbiesInfo } from '../casino/lobbies/lobby';
import { BufferedSubject } from '../core/hubs/buffered-subject';
import { PromoSpecialService, PromoSpecialType } from '../core/hubs/promo-special-service';
import { nullIfNoContent } from '../core/requests/response-operators';
import { pathOf } from '../core/requests/path-of';
import { RestApi } from '../core/requests/rest-api';
import { VudoApi } from '../core/requests/vudo-api';
import { responseOrNull } from '../core/session/response-of';
import { LatestResponse } from '../core/session/latest-response';
import { ParameterUtils } from '../core/settings/parameter-utils';
import type { ApplicationType, ViewType } from '../core/settings/view-type';
import { TranslationsService } from '../core/texts/translations-service';
import { firstCasinoLobby, lobbyRoute, lobbyNavigationEvent, roomNavigationEvent } from './lobby-route';
import type { MenuGames } from './menu-games';
import { type SportsAndLeagues, sportsAndLeaguesOf } from './offered-slots';
import { BatchedRequest } from './batched-request';
import {
  type CaptionResponse,
  type CaptionRequest,
  captionRequest,
  withCaptions,
  withLongAndShortCaptions,
} from './slot-captions';
import {
  type SlotContext,
  itemRoute,
  landingPageNavigation,
  pageRoute,
  routeContaining,
  toolbarNavigation,
} from './slot-navigation';
import type { ToolbarRouteMap } from './toolbar-route-map';
import type { SlotParams, ToolbarNavigationEvent, ToolbarSlot, ToolbarSlots } from './toolbar-slot';

export interface ToolbarConfigOptions {
  readonly sideMenuConfigEnabled?: boolean;
  readonly casinoEnabled?: boolean;
  readonly navMenuConfigEnabled?: boolean;
}

const MOBILE_TOOLBAR = '/getToolbarConfigForMobileAppResourceId.json';
const SIDE_MENU = '/getSideMenuConfigForMobileAppResourceId.json';

const UNCACHED = {
  'Cache-Control': 'no-store, no-cache, must-revalidate, proxy-revalidate, max-age=0',
  Pragma: 'no-cache',
  Expires: '0',
};

/** A toolbar whose sports and leagues are shown only while the offer contains them. */
class OfferToolbar {
  readonly slots: LatestResponse<ToolbarSlots>;
  readonly offered: LatestResponse<SportsAndLeagues | null>;
  readonly offeredNow: Signal<SportsAndLeagues | null>;

  constructor(name: string) {
    this.slots = new LatestResponse(name);
    this.offered = new LatestResponse(`the sports and leagues of ${name}`);
    this.offeredNow = toSignal(this.offered.asObservable(), { initialValue: null });
  }

  clear(): void {
    this.slots.publish(null);
    this.offered.publish(null);
  }
}

/**
 * Loads the toolbars and menus that the operator configures on the platform, in the user's language, and opens
 * their items.
 */
@Service()
export class ToolbarService {
  /** The addresses that items can lead to, `null` until `init` is called. */
  routes: ToolbarRouteMap | null = null;

  private readonly api = inject(VudoApi);
  private readonly rest = inject(RestApi);
  private readonly parameters = inject(ParameterUtils);
  private readonly translate = inject(TranslateService);
  private readonly promotions = inject(PromoSpecialService);
  private readonly translations = inject(TranslationsService);
  private readonly navigation = new BufferedSubject<ToolbarNavigationEvent>();
  private readonly gameTaps = new BufferedSubject<SlotParams | null | undefined>();
  private readonly promo = new Subject<string>();
  private readonly toolbar = new OfferToolbar('the toolbar');
  private readonly sideMenu = new OfferToolbar('the side menu');
  private readonly casinoToolbar = new LatestResponse<ToolbarSlots>('the casino toolbar');
  private readonly navMenu = new LatestResponse<unknown>('the navigation menu');
  private readonly kioskToolbar = new LatestResponse<unknown>('the toolbar of kiosks');
  private readonly landingPage = new LatestResponse<unknown>('the landing page');
  private readonly offered = new BatchedRequest((slots, language) =>
    this.rest.post<SportsAndLeagues>(
      pathOf`/offer/${language}/isExistSportsAndLeagues`,
      sportsAndLeaguesOf(slots),
    ),
  );
  private readonly names = new BatchedRequest((slots, language) =>
    this.rest
      .post<CaptionResponse>(
        pathOf`/translate/${language}/getTranslatedSportsAndLeagues`,
        this.captionRequest(slots),
      )
      .pipe(nullIfNoContent),
  );
  private readonly tournaments = this.parameters.getTournamentIds();
  private games: MenuGames | null = null;

  init(routes: ToolbarRouteMap): void {
    this.routes = routes;
  }

  /** Must be called once, with the service that starts the games of the items. */
  initGames(games: MenuGames): void {
    this.games = games;
    this.gameTaps
      .asObservable()
      .subscribe((params) => void games.start(String(params?.['GAME_ID']), String(params?.['PROVIDER'])));
  }

  /** Emits every navigation once. Those from before the first subscription go to the first subscriber. */
  navigateObservable(): Observable<ToolbarNavigationEvent> {
    return this.navigation.asObservable();
  }

  pollLandingHomeConfigWithResourceId(deviceType: ViewType | null): void {
    this.landingPage.poll(
      this.fetchSlots('/getVudoLandingHomeConfigResourceId.json', { deviceType: String(deviceType) }),
    );
  }

  /** Loads all toolbars and menus for a language and an application type. */
  pollResponsiveToolbarConfig(
    language: string,
    application: ApplicationType | null,
    { sideMenuConfigEnabled = true, casinoEnabled = true, navMenuConfigEnabled = true }: ToolbarConfigOptions,
  ): void {
    const isMobile = application === 'MOBILE';
    if (isMobile) this.pollToolbarConfigForMobileWithResourceId(language);
    else this.pollToolbarConfigForDesktopWithResourceId(language);
    if (sideMenuConfigEnabled) this.pollSideMenuConfigForMobileWithResourceId(language);
    if (navMenuConfigEnabled) {
      if (isMobile) this.pollNavMenuConfigForMobileWithResourceId();
      else this.pollNavMenuConfigForDesktopWithResourceId();
    }
    if (casinoEnabled) this.pollCasinoToolbar(language);
  }

  pollToolbarConfigForMobileWithResourceId(language: string): void {
    this.pollSlots(this.toolbar, this.fetchSlots(MOBILE_TOOLBAR), language);
  }

  pollToolbarConfigForDesktopWithResourceId(language: string, isKiosk?: boolean): void {
    this.pollSlots(
      this.toolbar,
      this.fetchSlots('/getToolbarConfigForDesktopResourceId.json', { isKiosk }),
      language,
    );
  }

  pollSideMenuConfigForMobileWithResourceId(language: string): void {
    this.pollSlots(this.sideMenu, this.fetchSlots(SIDE_MENU), language);
  }

  pollNavMenuConfigForMobileWithResourceId(): void {
    this.navMenu.poll(this.fetchSlots('/getNavMenuConfigForMobileResourceId.json'));
  }

  pollNavMenuConfigForDesktopWithResourceId(): void {
    this.navMenu.poll(this.fetchSlots('/getNavMenuConfigForDesktopResourceId.json'));
  }

  pollToolbarConfigForKioskWithResourceId(): void {
    this.kioskToolbar.poll(this.fetchSlots('/getToolbarConfigForKioskResourceId.json'));
  }

  /** Loads the phone's toolbars. The main toolbar is requested without any caches. */
  pollToolbarConfigWithResourceId(language: string, _resourceId?: unknown, casinoEnabled = true): void {
    this.pollSlots(this.toolbar, this.fetchSlots(MOBILE_TOOLBAR, {}, { headers: UNCACHED }), language);
    this.pollSideMenuConfigForMobileWithResourceId(language);
    if (casinoEnabled) this.pollCasinoToolbar(language);
  }

  /**
   * Loads the side menu with short captions. It first shows the items of the toolbar, until its own items are
   * loaded.
   */
  pollToolbarConfigWithResourceId1(language: string, annex: string): void {
    const slotsAt = (path: string) =>
      this.fetchSlots(path).pipe(switchMap((slots) => this.withShortCaptions(slots, language, annex)));
    this.sideMenu.slots.poll(concat(slotsAt(MOBILE_TOOLBAR), slotsAt(SIDE_MENU)));
    this.pollCasinoToolbar(language);
  }

  /** Clears the toolbars of the previous user. The next user's toolbars come with a reload. */
  clearData(): void {
    this.toolbar.clear();
    this.sideMenu.clear();
  }

  /** The toolbar that was loaded last, for the phone or the desktop. */
  getToolbarConfiguration(): Observable<ToolbarSlots> {
    return this.toolbar.slots.asObservable();
  }

  getDesktopToolbarConfiguration(): Observable<ToolbarSlots> {
    return this.getToolbarConfiguration();
  }

  getToolbarStackConfiguration(): Observable<ToolbarSlots> {
    return this.sideMenu.slots.asObservable();
  }

  getCasinoToolbarConfiguration(): Observable<ToolbarSlots> {
    return this.casinoToolbar.asObservable();
  }

  getNavMenuConfigSubject(): Observable<unknown> {
    return this.navMenu.asObservable();
  }

  getKioskToolbarConfiguration(): Observable<unknown> {
    return this.kioskToolbar.asObservable();
  }

  getLandingPageConfiguration(): Observable<unknown> {
    return this.landingPage.asObservable();
  }

  /**
   * Returns whether the target of a toolbar item is currently available. Reads signals, so templates update when
   * this changes.
   */
  displaySlot(slot: ToolbarSlot | null | undefined, lobbies: LobbiesInfo | null | undefined): boolean {
    if (!slot) return false;
    const param = (name: string) => String(slot.params?.[name]);
    switch (slot.type) {
      case 'SPORT':
      case 'LEAGUE':
        return this.show(slot);
      case 'LOBBY':
        return !!lobbies?.[param('LOBBY_CODE')];
      case 'ROOM':
        return !!lobbies?.[param('ROOM_LOBBY_CODE')];
      case 'EVEN_POKER':
        return !!this.games?.isEvenPokerEnabled();
      case 'TOURNAMENTS':
        return this.tournaments.length > 0;
      case 'TOURNAMENT':
        return this.tournaments.includes(param('TOURNAMENT_ID'));
      case 'CONTEST':
        return (
          this.parameters.getParameterValue('VUDO_SHOW_CONTEST') === true &&
          !!this.parameters.getParameterValue('B_CONTEST_CODE')
        );
      default:
        return true;
    }
  }

  /** Returns whether the offer contains the sport or league of a toolbar item. */
  show({ type, params }: ToolbarSlot): boolean {
    if (type === 'SPORT') return this.existsInOffer(true, true, params?.['SPORT_ID']);
    if (type === 'LEAGUE') return this.existsInOffer(true, false, params?.['LEAGUE_ID']);
    return false;
  }

  existsInOffer(inToolbar: boolean, isSport: boolean, id: unknown): boolean {
    const offered = (inToolbar ? this.toolbar : this.sideMenu).offeredNow();
    return (isSport ? offered?.sportTypes : offered?.leagueIds)?.includes(id) ?? false;
  }

  /** Handles a tap on an item of a toolbar or menu. */
  processToolbarNavigation(slot: ToolbarSlot, lobbies: LobbiesInfo | null): void {
    if (!this.openGameOrCupCenter(slot)) this.navigate(slot, lobbies, toolbarNavigation);
  }

  /** Handles a tap on an item of the landing page. */
  processLandingPageNavigation(slot: ToolbarSlot, lobbies: LobbiesInfo | null): void {
    if (slot.type === 'PROMO') this.promo.next('promo-page');
    else if (!this.openGameOrCupCenter(slot)) this.navigate(slot, lobbies, landingPageNavigation);
  }

  /** Returns the address of an item, or an empty string if it has none. */
  generatePageNavigationRoute(slot: ToolbarSlot, lobbies: LobbiesInfo | null): string {
    const context = this.slotContext(lobbies);
    return context ? pageRoute(slot, context) : '';
  }

  getToolbarRouteFromSlot(slot: ToolbarSlot): string | undefined {
    const context = this.slotContext(null);
    return context && itemRoute(slot, context);
  }

  getNavigationRouteForPath(path: string): string | undefined {
    return this.routes ? routeContaining(path, this.routes) : undefined;
  }

  /** Does not replay earlier values. */
  getPromoSubject(): Observable<string> {
    return this.promo.asObservable();
  }

  openPoker(pokerId: string): void {
    this.processToolbarNavigation({ type: 'POKER', caption: null, params: { POKER_ID: pokerId } }, null);
  }

  openLobby(lobbyCode: string, lobbies: LobbiesInfo | null, roomCode?: string): void {
    const lobby = lobbies?.[lobbyCode];
    if (lobby && this.routes) this.navigation.next(lobbyNavigationEvent(lobby, this.routes.lobby, roomCode));
  }

  openLobbyWithRoom(lobbyCode: string, lobbies: LobbiesInfo | null, roomCode: string): void {
    const lobby = lobbies?.[lobbyCode];
    if (lobby && this.routes) this.navigation.next(roomNavigationEvent(lobby, this.routes.lobby, roomCode));
  }

  generateLobbyRoute(lobbyCode: string, lobbies: LobbiesInfo | null, roomCode?: string): string | undefined {
    const lobby = lobbies?.[lobbyCode];
    return lobby && this.routes ? lobbyRoute(lobby, this.routes.lobby, roomCode) : undefined;
  }

  navigateToCasinoHome(): void {
    if (this.routes) this.navigation.next({ type: 'forward', route: this.routes.lobby.home });
  }

  findFirstLobbyImplementationAndOpen(implementation: string, lobbies: LobbiesInfo | null): void {
    const found = Object.values(lobbies ?? {}).find((lobby) => lobby.implementationName === implementation);
    if (found) this.openLobby(found.code, lobbies);
    else if (this.routes) this.navigation.next({ type: 'forward', route: this.routes.lobby.virtualSoon });
  }

  /** Opens the first casino lobby that the toolbar names, or else the first available one. */
  findFirstCasinoLobbyImplementationAndOpen(slots: ToolbarSlots, lobbies: LobbiesInfo | null): void {
    const code = lobbies && firstCasinoLobby(slots, lobbies);
    if (code) this.openLobby(code, lobbies);
    else this.navigateToCasinoHome();
  }

  openCasinoHomeOrFirstCasinoLobby(homeRooms: unknown, slots: ToolbarSlots, lobbies: LobbiesInfo | null) {
    if (homeRooms) this.navigateToCasinoHome();
    else this.findFirstCasinoLobbyImplementationAndOpen(slots, lobbies);
  }

  private navigate(
    slot: ToolbarSlot,
    lobbies: LobbiesInfo | null,
    resolveNavigation: typeof toolbarNavigation,
  ): void {
    const context = this.slotContext(lobbies);
    const event = context && resolveNavigation(slot, context);
    if (event) this.navigation.next(event);
  }

  /** Opens games and the cup center, which need a request first. Returns `false` for all other items. */
  private openGameOrCupCenter({ type, params }: ToolbarSlot): boolean {
    if (type === 'GAME') this.gameTaps.next(params);
    else if (type === 'CUP_CENTER') void this.openCupCenter();
    else return false;
    return true;
  }

  private async openCupCenter(): Promise<void> {
    const language = this.translate.getCurrentLang() ?? '';
    const found = this.promotions.getPromotionObs(PromoSpecialType.CUP_CENTER, language);
    const promotion = await responseOrNull(found.pipe(defaultIfEmpty(null)));
    if (promotion) {
      this.navigation.next({ type: 'forward', route: promotion.route, state: promotion });
    }
  }

  private slotContext(lobbies: LobbiesInfo | null): SlotContext | undefined {
    return this.routes
      ? {
          routes: this.routes,
          lobbies,
          language: this.translate.getCurrentLang() ?? '',
          leagueGroup: this.translate.instant('header.extras'),
          sportName: (code) => this.translations.getShortName(code),
        }
      : undefined;
  }

  /** Emits `null` if the operator has not configured any. */
  private fetchSlots(...request: Parameters<VudoApi['get']>): Observable<ToolbarSlots> {
    return this.api.get<readonly ToolbarSlot[]>(...request).pipe(nullIfNoContent);
  }

  private pollSlots(target: OfferToolbar, request: Observable<ToolbarSlots>, language: string): void {
    target.slots.poll(
      request.pipe(
        tap((slots) => this.pollOffered(target, slots, language)),
        switchMap((slots) => this.translateCaptions(slots, language)),
      ),
    );
  }

  private pollCasinoToolbar(language: string): void {
    const slots = this.fetchSlots('/getCasinoToolbarConfigForMobileAppResourceId.json');
    this.casinoToolbar.poll(slots.pipe(switchMap((found) => this.translateCaptions(found, language))));
  }

  private pollOffered(target: OfferToolbar, slots: ToolbarSlots, language: string): void {
    if (sportsAndLeaguesOf(slots)) target.offered.poll(this.offered.load(slots, language));
  }

  /** Sets the captions of sports and leagues to their names in the offer. */
  private translateCaptions(slots: ToolbarSlots, language: string): Observable<ToolbarSlots> {
    if (!this.captionRequest(slots)) return of(slots);
    return this.names.load(slots, language).pipe(map((found) => withCaptions(slots, found)));
  }

  private withShortCaptions(slots: ToolbarSlots, language: string, annex: string): Observable<ToolbarSlots> {
    const request = this.captionRequest(slots);
    if (!request) return of(slots);
    return this.rest.post<CaptionResponse>(pathOf`/translate/${language}/toolbar`, request, { annex }).pipe(
      nullIfNoContent,
      map((names) => withLongAndShortCaptions(slots, { ...names, sports: this.sportNames(names?.sports) })),
    );
  }

  /** Replaces the names of the sports with those that all other screens show. */
  private sportNames(sports: CaptionResponse['sports']): CaptionResponse['sports'] {
    const named = Object.entries(sports ?? {}).map(([code, text]) => {
      const sport = this.translations.getSportByKey(code);
      return [code, sport ? [sport.name, sport.shortName].filter(Boolean).join('#') : text];
    });
    return Object.fromEntries(named);
  }

  private captionRequest(slots: ToolbarSlots): CaptionRequest | null {
    return captionRequest(slots, this.parameters.getParameterValue('BOOK_ANNEX_CODE'));
  }
}
