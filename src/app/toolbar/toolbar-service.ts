import { Service, type Signal, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslateService } from '@ngx-translate/core';
import { type Observable, Subject, concat, defaultIfEmpty, map, of, switchMap, tap } from 'rxjs';
import type { LobbiesInfo } from '../casino/lobbies/lobby';
import { PatientSubject } from '../core/hubs/patient-subject';
import { PromoSpecialService, PromoSpecialType } from '../core/hubs/promo-special-service';
import { orNull } from '../core/requests/answered';
import { pathOf } from '../core/requests/path-of';
import { RestApi } from '../core/requests/rest-api';
import { VudoApi } from '../core/requests/vudo-api';
import { answerOrNull } from '../core/session/answer-of';
import { PolledAnswer } from '../core/session/polled-answer';
import { ParameterUtils } from '../core/settings/parameter-utils';
import type { ApplicationType, ViewType } from '../core/settings/view-type';
import { TranslationsService } from '../core/texts/translations-service';
import { firstCasinoLobby, lobbyRoute, openedLobby, openedRoom } from './lobby-route';
import type { MenuGames } from './menu-games';
import { type SportsAndLeagues, sportsAndLeaguesOf } from './offered-slots';
import { SharedQuestion } from './shared-question';
import {
  type CaptionAnswer,
  type CaptionRequest,
  captionRequest,
  withCaptions,
  withLongAndShortCaptions,
} from './slot-captions';
import {
  type SlotSurroundings,
  itemRoute,
  landingPageNavigation,
  pageRoute,
  routeHolding,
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

/** A toolbar whose sports and leagues show only while the offer holds them. */
class OfferToolbar {
  readonly slots: PolledAnswer<ToolbarSlots>;
  readonly offered: PolledAnswer<SportsAndLeagues | null>;
  readonly offeredNow: Signal<SportsAndLeagues | null>;

  constructor(name: string) {
    this.slots = new PolledAnswer(name);
    this.offered = new PolledAnswer(`what the offer holds of ${name}`);
    this.offeredNow = toSignal(this.offered.asObservable(), { initialValue: null });
  }

  clear(): void {
    this.slots.publish(null);
    this.offered.publish(null);
  }
}

/** The toolbars and menus that the operator puts together on the platform, in the user's language. */
@Service()
export class ToolbarService {
  /** The targets of the items; none before the toolbars are first asked for. */
  routes: ToolbarRouteMap | null = null;

  private readonly api = inject(VudoApi);
  private readonly rest = inject(RestApi);
  private readonly parameters = inject(ParameterUtils);
  private readonly translate = inject(TranslateService);
  private readonly promotions = inject(PromoSpecialService);
  private readonly translations = inject(TranslationsService);
  private readonly navigation = new PatientSubject<ToolbarNavigationEvent>();
  private readonly gameTaps = new PatientSubject<SlotParams | null | undefined>();
  private readonly promo = new Subject<string>();
  private readonly toolbar = new OfferToolbar('the toolbar');
  private readonly sideMenu = new OfferToolbar('the side menu');
  private readonly casinoToolbar = new PolledAnswer<ToolbarSlots>('the casino toolbar');
  private readonly navMenu = new PolledAnswer<unknown>('the navigation menu');
  private readonly kioskToolbar = new PolledAnswer<unknown>('the toolbar of kiosks');
  private readonly landingPage = new PolledAnswer<unknown>('the landing page');
  private readonly offered = new SharedQuestion((slots, language) =>
    this.rest.post<SportsAndLeagues>(
      pathOf`/offer/${language}/isExistSportsAndLeagues`,
      sportsAndLeaguesOf(slots),
    ),
  );
  private readonly names = new SharedQuestion((slots, language) =>
    this.rest
      .post<CaptionAnswer>(
        pathOf`/translate/${language}/getTranslatedSportsAndLeagues`,
        this.captionRequest(slots),
      )
      .pipe(orNull),
  );
  private readonly tournaments = this.parameters.getTournamentIds();
  private games: MenuGames | null = null;

  init(routes: ToolbarRouteMap): void {
    this.routes = routes;
  }

  /** Called once, by whoever starts the games of the items. */
  initGames(games: MenuGames): void {
    this.games = games;
    this.gameTaps
      .asObservable()
      .subscribe((params) => void games.start(String(params?.['GAME_ID']), String(params?.['PROVIDER'])));
  }

  /** Not replayed: a choice is carried out once, by the first who listens. */
  navigateObservable(): Observable<ToolbarNavigationEvent> {
    return this.navigation.asObservable();
  }

  pollLandingHomeConfigWithResourceId(deviceType: ViewType | null): void {
    this.landingPage.poll(
      this.ask('/getVudoLandingHomeConfigResourceId.json', { deviceType: String(deviceType) }),
    );
  }

  /** Everything that the toolbars and menus of one language and application type need. */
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
    this.pollSlots(this.toolbar, this.ask(MOBILE_TOOLBAR), language);
  }

  pollToolbarConfigForDesktopWithResourceId(language: string, isKiosk?: boolean): void {
    this.pollSlots(
      this.toolbar,
      this.ask('/getToolbarConfigForDesktopResourceId.json', { isKiosk }),
      language,
    );
  }

  pollSideMenuConfigForMobileWithResourceId(language: string): void {
    this.pollSlots(this.sideMenu, this.ask(SIDE_MENU), language);
  }

  pollNavMenuConfigForMobileWithResourceId(): void {
    this.navMenu.poll(this.ask('/getNavMenuConfigForMobileResourceId.json'));
  }

  pollNavMenuConfigForDesktopWithResourceId(): void {
    this.navMenu.poll(this.ask('/getNavMenuConfigForDesktopResourceId.json'));
  }

  pollToolbarConfigForKioskWithResourceId(): void {
    this.kioskToolbar.poll(this.ask('/getToolbarConfigForKioskResourceId.json'));
  }

  /** The phone's toolbars as they stand on the platform now, whatever a cache on the way holds. */
  pollToolbarConfigWithResourceId(language: string, _resourceId?: unknown, casinoEnabled = true): void {
    this.pollSlots(this.toolbar, this.ask(MOBILE_TOOLBAR, {}, { headers: UNCACHED }), language);
    this.pollSideMenuConfigForMobileWithResourceId(language);
    if (casinoEnabled) this.pollCasinoToolbar(language);
  }

  /** For menus with short captions. The side menu comes last, so that it is what stays. */
  pollToolbarConfigWithResourceId1(language: string, annex: string): void {
    const slotsAt = (path: string) =>
      this.ask(path).pipe(switchMap((slots) => this.withShortCaptions(slots, language, annex)));
    this.sideMenu.slots.poll(concat(slotsAt(MOBILE_TOOLBAR), slotsAt(SIDE_MENU)));
    this.pollCasinoToolbar(language);
  }

  /** What was put together for one user is not for the next; a reload brings his own. */
  clearData(): void {
    this.toolbar.clear();
    this.sideMenu.clear();
  }

  /** The toolbar of the last application type that was asked for. */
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

  /** Whether an item of the toolbar leads to something that is there today; followed where it is asked in a template. */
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

  /** Whether the offer holds the sport or league of a toolbar's item. */
  show({ type, params }: ToolbarSlot): boolean {
    if (type === 'SPORT') return this.existsInOffer(true, true, params?.['SPORT_ID']);
    if (type === 'LEAGUE') return this.existsInOffer(true, false, params?.['LEAGUE_ID']);
    return false;
  }

  existsInOffer(inToolbar: boolean, isSport: boolean, id: unknown): boolean {
    const offered = (inToolbar ? this.toolbar : this.sideMenu).offeredNow();
    return (isSport ? offered?.sportTypes : offered?.leagueIds)?.includes(id) ?? false;
  }

  /** A tap on an item of a toolbar or menu. */
  processToolbarNavigation(slot: ToolbarSlot, lobbies: LobbiesInfo | null): void {
    if (!this.startsElsewhere(slot)) this.navigate(slot, lobbies, toolbarNavigation);
  }

  /** A tap on an item of the landing page. */
  processLandingPageNavigation(slot: ToolbarSlot, lobbies: LobbiesInfo | null): void {
    if (slot.type === 'PROMO') this.promo.next('promo-page');
    else if (!this.startsElsewhere(slot)) this.navigate(slot, lobbies, landingPageNavigation);
  }

  /** The address of an item; the empty text for one without. */
  generatePageNavigationRoute(slot: ToolbarSlot, lobbies: LobbiesInfo | null): string {
    const around = this.surroundings(lobbies);
    return around ? pageRoute(slot, around) : '';
  }

  getToolbarRouteFromSlot(slot: ToolbarSlot): string | undefined {
    const around = this.surroundings(null);
    return around && itemRoute(slot, around);
  }

  getNavigationRouteForPath(path: string): string | undefined {
    return this.routes ? routeHolding(path, this.routes) : undefined;
  }

  /** Not replayed. */
  getPromoSubject(): Observable<string> {
    return this.promo.asObservable();
  }

  openPoker(pokerId: string): void {
    this.processToolbarNavigation({ type: 'POKER', caption: null, params: { POKER_ID: pokerId } }, null);
  }

  openLobby(lobbyCode: string, lobbies: LobbiesInfo | null, roomCode?: string): void {
    const lobby = lobbies?.[lobbyCode];
    if (lobby && this.routes) this.navigation.next(openedLobby(lobby, this.routes.lobby, roomCode));
  }

  openLobbyWithRoom(lobbyCode: string, lobbies: LobbiesInfo | null, roomCode: string): void {
    const lobby = lobbies?.[lobbyCode];
    if (lobby && this.routes) this.navigation.next(openedRoom(lobby, this.routes.lobby, roomCode));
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

  /** The casino opens in the lobby that the toolbar names first, else in the first that there is. */
  findFirstCasinoLobbyImplementationAndOpen(slots: ToolbarSlots, lobbies: LobbiesInfo | null): void {
    const code = lobbies && firstCasinoLobby(slots, lobbies);
    if (code) this.openLobby(code, lobbies);
    else this.navigateToCasinoHome();
  }

  openCasinoHomeOrFirstCasinoLobby(homeRooms: unknown, slots: ToolbarSlots, lobbies: LobbiesInfo | null) {
    if (homeRooms) this.navigateToCasinoHome();
    else this.findFirstCasinoLobbyImplementationAndOpen(slots, lobbies);
  }

  private navigate(slot: ToolbarSlot, lobbies: LobbiesInfo | null, lead: typeof toolbarNavigation): void {
    const around = this.surroundings(lobbies);
    const event = around && lead(slot, around);
    if (event) this.navigation.next(event);
  }

  /** Games and the cup centre are looked up on the platform first. */
  private startsElsewhere({ type, params }: ToolbarSlot): boolean {
    if (type === 'GAME') this.gameTaps.next(params);
    else if (type === 'CUP_CENTER') void this.openCupCenter();
    else return false;
    return true;
  }

  private async openCupCenter(): Promise<void> {
    const language = this.translate.getCurrentLang() ?? '';
    const found = this.promotions.getPromotionObs(PromoSpecialType.CUP_CENTER, language);
    const promotion = await answerOrNull(found.pipe(defaultIfEmpty(null)));
    if (promotion) {
      this.navigation.next({ type: 'forward', route: promotion.route, state: promotion });
    }
  }

  private surroundings(lobbies: LobbiesInfo | null): SlotSurroundings | undefined {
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

  /** Null where the operator has set up none. */
  private ask(...request: Parameters<VudoApi['get']>): Observable<ToolbarSlots> {
    return this.api.get<readonly ToolbarSlot[]>(...request).pipe(orNull);
  }

  private pollSlots(target: OfferToolbar, request: Observable<ToolbarSlots>, language: string): void {
    target.slots.poll(
      request.pipe(
        tap((slots) => this.pollOffered(target, slots, language)),
        switchMap((slots) => this.inLanguage(slots, language)),
      ),
    );
  }

  private pollCasinoToolbar(language: string): void {
    const slots = this.ask('/getCasinoToolbarConfigForMobileAppResourceId.json');
    this.casinoToolbar.poll(slots.pipe(switchMap((found) => this.inLanguage(found, language))));
  }

  private pollOffered(target: OfferToolbar, slots: ToolbarSlots, language: string): void {
    if (sportsAndLeaguesOf(slots)) target.offered.poll(this.offered.about(slots, language));
  }

  /** Items for a sport or league are called what the offer calls it. */
  private inLanguage(slots: ToolbarSlots, language: string): Observable<ToolbarSlots> {
    if (!this.captionRequest(slots)) return of(slots);
    return this.names.about(slots, language).pipe(map((found) => withCaptions(slots, found)));
  }

  private withShortCaptions(slots: ToolbarSlots, language: string, annex: string): Observable<ToolbarSlots> {
    const request = this.captionRequest(slots);
    if (!request) return of(slots);
    return this.rest.post<CaptionAnswer>(pathOf`/translate/${language}/toolbar`, request, { annex }).pipe(
      orNull,
      map((names) => withLongAndShortCaptions(slots, { ...names, sports: this.sportNames(names?.sports) })),
    );
  }

  /** The sports are called what every other screen calls them. */
  private sportNames(sports: CaptionAnswer['sports']): CaptionAnswer['sports'] {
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
