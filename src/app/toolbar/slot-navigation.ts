import type { LobbiesInfo } from '../casino/lobbies/lobby';
import { fillRoute, toUrlSegment } from '../routing/fill-route';
import { lobbyRoute, lobbyNavigationEvent, roomNavigationEvent } from './lobby-route';
import type { ToolbarRouteMap } from './toolbar-route-map';
import type { SlotParams, ToolbarNavigationEvent, ToolbarSlot, ToolbarSlotType } from './toolbar-slot';

/** What is needed to find the target of an item. */
export interface SlotContext {
  readonly routes: ToolbarRouteMap;
  readonly lobbies: LobbiesInfo | null;
  readonly language: string;
  /** Name of the league group in addresses. */
  readonly leagueGroup: string;
  readonly sportName: (code: string) => string;
}

type Target = Exclude<keyof ToolbarRouteMap, 'lobby'>;
type Targets = Partial<Record<ToolbarSlotType, Target>>;

/** Items that lead to the same page in toolbars, in menus and on the landing page. */
const COMMON_TARGETS: Targets = {
  BETTING_PREMATCH: 'prematchBetting',
  BETTING_LIVE: 'liveBetting',
  RESULTS: 'results',
  TICKET_STATUS: 'ticketStatus',
  TOURNAMENTS: 'tournaments',
  TOURNAMENT: 'tournament',
  ODDIN: 'oddin',
  FANTASY: 'fantasy',
  TURNOVER: 'turnover',
};

const TOOLBAR_TARGETS: Targets = {
  ...COMMON_TARGETS,
  BETTING_UPCOMING_MATCHES: 'prematchUpcomingBetting',
  BETTING_TOP_MATCHES: 'prematchTopBetting',
  BETTING_BONUS_MATCHES: 'prematchBonusBetting',
  TIMEOFFER: 'timeOfferBetting',
  ODD_RANGE: 'oddRange',
  TOP_PLAYED_MATCHES: 'topPlayedMatches',
  TICKET_TEMPLATE_JACKPOT: 'jackpot',
  EXPRESS_TICKET: 'expressTicket',
  LOBBY_HOME: 'lobbyHome',
  EVEN_POKER: 'evenPoker',
  PROMO: 'promo',
  CONTEST: 'contest',
  HOME: 'home',
};

const LANDING_TARGETS: Targets = {
  ...COMMON_TARGETS,
  BETTING_PREMATCH_UPCOMING: 'prematchUpcomingBetting',
  BETTING_PREMATCH_TOP: 'prematchTopBetting',
  BETTING_PREMATCH_BONUS_TIP: 'prematchBonusBetting',
  BETTING_TIME_OFFER: 'timeOfferBetting',
  EXPRESS_TICKET: 'expressTicket',
  HOME: 'home',
  TRANSFER_QR: 'transferQR',
};

const PAGE_TARGETS: Targets = {
  ...COMMON_TARGETS,
  BETTING_PREMATCH_UPCOMING: 'prematchUpcomingBetting',
  BETTING_PREMATCH_TOP: 'prematchTopBetting',
  BETTING_PREMATCH_BONUS_TIP: 'prematchBonusBetting',
  LAST_MINUTE: 'timeOfferBetting',
  ODD_RANGE: 'oddRange',
  LOBBY_HOME: 'lobbyHome',
  CASINO: 'lobbyHome',
  PROMO: 'promo',
};

const ITEM_TARGETS: Targets = {
  BETTING_TOP_MATCHES: 'prematchTopBetting',
  BETTING_BONUS_MATCHES: 'prematchBonusBetting',
  TIMEOFFER: 'timeOfferBetting',
  ODD_RANGE: 'oddRange',
  TOP_PLAYED_MATCHES: 'topPlayedMatches',
};

/** Returns where a tap on an item of a toolbar or menu leads, or `null` for nowhere. */
export function toolbarNavigation(slot: ToolbarSlot, context: SlotContext): ToolbarNavigationEvent | null {
  const { routes, lobbies } = context;
  const params = slot.params ?? {};
  switch (slot.type) {
    case 'SPORT':
      return forward(sportRoute(slot, context));
    case 'LEAGUE':
      return forward(leagueRoute(slot, context));
    case 'ROOM': {
      const lobby = lobbies?.[String(params['ROOM_LOBBY_CODE'])];
      return lobby ? roomNavigationEvent(lobby, routes.lobby, params['ROOM_CODE']) : null;
    }
    case 'POKER':
      return String(params['POKER_ID']).toLowerCase() === 'pinpoker' ? forward(routes.poker) : null;
    case 'PROMO_URL':
      return promotionNavigation(slot, routes);
    default:
      return sharedNavigation(slot, context) ?? forward(routeOf(slot, TOOLBAR_TARGETS, routes));
  }
}

/** Like `toolbarNavigation`, for an item of the landing page. */
export function landingPageNavigation(
  slot: ToolbarSlot,
  context: SlotContext,
): ToolbarNavigationEvent | null {
  const { routes } = context;
  if (slot.type === 'CASINO') {
    const state = { lobbyImplementation: 'home', lobbyCode: null };
    return { type: 'forward', route: routes.lobbyHome, state };
  }
  if (slot.type === 'LOBBY_ROOM') return lobbyNavigation(slot.params, context, 'LOBBY_ID', 'ROOM_ID');
  return sharedNavigation(slot, context) ?? forward(routeOf(slot, LANDING_TARGETS, routes));
}

/** Returns the address of an item that is shown as a link, or an empty string if it has none. */
export function pageRoute(slot: ToolbarSlot, context: SlotContext): string {
  const { routes, lobbies, language } = context;
  const params = slot.params ?? {};
  switch (slot.type) {
    case 'SPORT':
      return sportRoute(slot, context);
    case 'LOBBY':
    case 'LOBBY_ROOM': {
      const lobby = lobbies?.[String(params['LOBBY_CODE'])];
      const room = slot.type === 'LOBBY_ROOM' ? textOf(params, 'ROOM_CODE') : '';
      return lobby ? lobbyRoute(lobby, routes.lobby, room) : '';
    }
    case 'GAME':
      return fillRoute(routes.lobbyGame, {
        provider: textOf(params, 'PROVIDER'),
        gameId: textOf(params, 'GID'),
        gameName: toUrlSegment(slot.caption ?? slot.label ?? ''),
      });
    case 'PROMO_URL':
      return fillRoute(routes.promo, { link: toUrlSegment((slot.caption ?? '').replace(/\s/g, '')) });
    case 'LINK': {
      const link = textOf(params, 'LINK_URL');
      return link.startsWith(`${language}/`) ? link : `${language}/home`;
    }
    default:
      return routeOf(slot, PAGE_TARGETS, routes) ?? '';
  }
}

/** Returns the address of an item of the betting offer, or `undefined` for any other item. */
export function itemRoute(slot: ToolbarSlot, context: SlotContext): string | undefined {
  if (slot.type === 'SPORT') return sportRoute(slot, context);
  if (slot.type === 'LEAGUE') return leagueRoute(slot, context);
  return routeOf(slot, ITEM_TARGETS, context.routes);
}

/** Returns the first page whose address contains the path. Skips addresses with unfilled placeholders. */
export function routeContaining(path: string, routes: ToolbarRouteMap): string | undefined {
  const isPage = (route: unknown): route is string =>
    typeof route === 'string' && route.includes(path) && !route.includes('${');
  return path ? Object.values(routes).find(isPage) : undefined;
}

/** Handles the items that work in the same way in toolbars and on the landing page. */
function sharedNavigation(slot: ToolbarSlot, context: SlotContext): ToolbarNavigationEvent | null {
  const params = slot.params ?? {};
  switch (slot.type) {
    case 'LOBBY':
      return lobbyNavigation(params, context, 'LOBBY_CODE');
    case 'LINK':
      return linkNavigation(params);
    case 'EXTERNAL_PAGE':
      return externalPageNavigation(slot, context.language);
    default:
      return null;
  }
}

function linkNavigation(params: SlotParams): ToolbarNavigationEvent | null {
  const route = textOf(params, 'LINK_URL');
  if (!route) return null;
  if (params['OPEN_EXTERNALY']) return { type: 'external', route };
  return params['OPEN_INTERNALY'] ? { type: 'forward', route } : null;
}

function externalPageNavigation(slot: ToolbarSlot, language: string): ToolbarNavigationEvent | null {
  if (slot.params?.['EXTERNAL_PAGE_TYPE'] !== 'iframe') return null;
  const pages = slot.params['ROUTE_MAP'] as Readonly<Record<string, { route?: string }>> | undefined;
  const page = pages?.[language]?.route;
  return page ? { type: 'forward', route: `${language}/external-page/${page}`, state: slot } : null;
}

function lobbyNavigation(
  params: SlotParams | null | undefined,
  { routes, lobbies }: SlotContext,
  codeName: string,
  roomName?: string,
): ToolbarNavigationEvent | null {
  const lobby = lobbies?.[String(params?.[codeName])];
  return lobby ? lobbyNavigationEvent(lobby, routes.lobby, roomName && textOf(params ?? {}, roomName)) : null;
}

function promotionNavigation(slot: ToolbarSlot, routes: ToolbarRouteMap): ToolbarNavigationEvent | null {
  const path = textOf(slot.params ?? {}, 'PROMO_URL');
  const type = slot.params?.['TARGET_PROMO'] as ToolbarNavigationEvent['type'] | undefined;
  return type && path ? { type, route: routeContaining(path, routes) ?? path, state: slot } : null;
}

function sportRoute({ caption, params }: ToolbarSlot, { routes }: SlotContext): string {
  return fillRoute(routes.sport, {
    sportName: toUrlSegment(caption ?? ''),
    sport: textOf(params ?? {}, 'SPORT_ID'),
  });
}

function leagueRoute({ caption, params }: ToolbarSlot, context: SlotContext): string {
  const sport = textOf(params ?? {}, 'LEAGUE_SPORT');
  return fillRoute(context.routes.league, {
    sportName: toUrlSegment(context.sportName(sport)),
    sport,
    leagueGroupName: toUrlSegment(context.leagueGroup),
    leagueGroupId: textOf(params ?? {}, 'GROUP_ID'),
    leagueName: toUrlSegment(caption ?? ''),
    leagueId: textOf(params ?? {}, 'LEAGUE_ID'),
  });
}

function routeOf({ type, params }: ToolbarSlot, targets: Targets, routes: ToolbarRouteMap) {
  const target = Object.hasOwn(targets, type) && targets[type as ToolbarSlotType];
  const route = target ? routes[target] : undefined;
  return route && fillRoute(route, { tournamentId: textOf(params ?? {}, 'TOURNAMENT_ID') });
}

function forward(route: string | undefined): ToolbarNavigationEvent | null {
  return route ? { type: 'forward', route } : null;
}

function textOf(params: SlotParams, name: string): string {
  return String(params[name] ?? '');
}
