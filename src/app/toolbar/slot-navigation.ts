import type { LobbiesInfo } from '../casino/lobbies/lobby';
import { fillRoute, readablePart } from '../routing/fill-route';
import { lobbyRoute, openedLobby, openedRoom } from './lobby-route';
import type { ToolbarRouteMap } from './toolbar-route-map';
import type { SlotParams, ToolbarNavigationEvent, ToolbarSlot, ToolbarSlotType } from './toolbar-slot';

/** What is needed to find the target of an item. */
export interface SlotSurroundings {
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
export function toolbarNavigation(
  slot: ToolbarSlot,
  around: SlotSurroundings,
): ToolbarNavigationEvent | null {
  const { routes, lobbies } = around;
  const params = slot.params ?? {};
  switch (slot.type) {
    case 'SPORT':
      return forward(sportRoute(slot, around));
    case 'LEAGUE':
      return forward(leagueRoute(slot, around));
    case 'ROOM': {
      const lobby = lobbies?.[String(params['ROOM_LOBBY_CODE'])];
      return lobby ? openedRoom(lobby, routes.lobby, params['ROOM_CODE']) : null;
    }
    case 'POKER':
      return String(params['POKER_ID']).toLowerCase() === 'pinpoker' ? forward(routes.poker) : null;
    case 'PROMO_URL':
      return promotionNavigation(slot, routes);
    default:
      return sharedNavigation(slot, around) ?? forward(routeOf(slot, TOOLBAR_TARGETS, routes));
  }
}

/** Like `toolbarNavigation`, for an item of the landing page. */
export function landingPageNavigation(
  slot: ToolbarSlot,
  around: SlotSurroundings,
): ToolbarNavigationEvent | null {
  const { routes } = around;
  if (slot.type === 'CASINO') {
    const state = { lobbyImplementation: 'home', lobbyCode: null };
    return { type: 'forward', route: routes.lobbyHome, state };
  }
  if (slot.type === 'LOBBY_ROOM') return lobbyNavigation(slot.params, around, 'LOBBY_ID', 'ROOM_ID');
  return sharedNavigation(slot, around) ?? forward(routeOf(slot, LANDING_TARGETS, routes));
}

/** Returns the address of an item that is shown as a link, or an empty string if it has none. */
export function pageRoute(slot: ToolbarSlot, around: SlotSurroundings): string {
  const { routes, lobbies, language } = around;
  const params = slot.params ?? {};
  switch (slot.type) {
    case 'SPORT':
      return sportRoute(slot, around);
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
        gameName: readablePart(slot.caption ?? slot.label ?? ''),
      });
    case 'PROMO_URL':
      return fillRoute(routes.promo, { link: readablePart((slot.caption ?? '').replace(/\s/g, '')) });
    case 'LINK': {
      const link = textOf(params, 'LINK_URL');
      return link.startsWith(`${language}/`) ? link : `${language}/home`;
    }
    default:
      return routeOf(slot, PAGE_TARGETS, routes) ?? '';
  }
}

/** Returns the address of an item of the betting offer, or `undefined` for any other item. */
export function itemRoute(slot: ToolbarSlot, around: SlotSurroundings): string | undefined {
  if (slot.type === 'SPORT') return sportRoute(slot, around);
  if (slot.type === 'LEAGUE') return leagueRoute(slot, around);
  return routeOf(slot, ITEM_TARGETS, around.routes);
}

/** Returns the first page whose address contains the path. Skips addresses with unfilled placeholders. */
export function routeHolding(path: string, routes: ToolbarRouteMap): string | undefined {
  const isPage = (route: unknown): route is string =>
    typeof route === 'string' && route.includes(path) && !route.includes('${');
  return path ? Object.values(routes).find(isPage) : undefined;
}

/** Handles the items that work in the same way in toolbars and on the landing page. */
function sharedNavigation(slot: ToolbarSlot, around: SlotSurroundings): ToolbarNavigationEvent | null {
  const params = slot.params ?? {};
  switch (slot.type) {
    case 'LOBBY':
      return lobbyNavigation(params, around, 'LOBBY_CODE');
    case 'LINK': {
      const route = textOf(params, 'LINK_URL');
      if (!route) return null;
      if (params['OPEN_EXTERNALY']) return { type: 'external', route };
      return params['OPEN_INTERNALY'] ? { type: 'forward', route } : null;
    }
    case 'EXTERNAL_PAGE': {
      const { language } = around;
      const pages = params['ROUTE_MAP'] as Readonly<Record<string, { route?: string }>> | undefined;
      const page = params['EXTERNAL_PAGE_TYPE'] === 'iframe' && language && pages?.[language]?.route;
      return page ? { type: 'forward', route: `${language}/external-page/${page}`, state: slot } : null;
    }
    default:
      return null;
  }
}

function lobbyNavigation(
  params: SlotParams | null | undefined,
  { routes, lobbies }: SlotSurroundings,
  codeName: string,
  roomName?: string,
): ToolbarNavigationEvent | null {
  const lobby = lobbies?.[String(params?.[codeName])];
  return lobby ? openedLobby(lobby, routes.lobby, roomName && textOf(params ?? {}, roomName)) : null;
}

function promotionNavigation(slot: ToolbarSlot, routes: ToolbarRouteMap): ToolbarNavigationEvent | null {
  const path = textOf(slot.params ?? {}, 'PROMO_URL');
  const type = slot.params?.['TARGET_PROMO'] as ToolbarNavigationEvent['type'] | undefined;
  return type && path ? { type, route: routeHolding(path, routes) ?? path, state: slot } : null;
}

function sportRoute({ caption, params }: ToolbarSlot, { routes }: SlotSurroundings): string {
  return fillRoute(routes.sport, {
    sportName: readablePart(caption ?? ''),
    sport: textOf(params ?? {}, 'SPORT_ID'),
  });
}

function leagueRoute({ caption, params }: ToolbarSlot, around: SlotSurroundings): string {
  const sport = textOf(params ?? {}, 'LEAGUE_SPORT');
  return fillRoute(around.routes.league, {
    sportName: readablePart(around.sportName(sport)),
    sport,
    leagueGroupName: readablePart(around.leagueGroup),
    leagueGroupId: textOf(params ?? {}, 'GROUP_ID'),
    leagueName: readablePart(caption ?? ''),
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
