import type { LobbyRouteMap } from '../casino/lobbies/lobby-route-map';
import { AppNavigationRoutes } from '../routing/named-routes';
import type { ToolbarRouteMap } from '../toolbar/toolbar-route-map';

/** Returns the paths of the lobbies in the current language. */
export function lobbyRouteMap(): LobbyRouteMap {
  return {
    classic: AppNavigationRoutes.LOBBY_CLASSIC,
    live: AppNavigationRoutes.LOBBY_LIVE,
    unified: AppNavigationRoutes.LOBBY_UNIFIED,
    virtual: AppNavigationRoutes.LOBBY_VIRTUAL,
    virtualSoon: '',
    home: AppNavigationRoutes.LOBBY_LANDING,
    default: AppNavigationRoutes.LOBBY_UNIFIED,
  };
}

/** Returns the paths for toolbar items in the current language. */
export function toolbarRouteMap(): ToolbarRouteMap {
  return {
    sport: AppNavigationRoutes.OFFER_SPORT,
    league: AppNavigationRoutes.OFFER_LEAGUE,
    lobby: lobbyRouteMap(),
    prematchBetting: AppNavigationRoutes.OFFER,
    liveBetting: AppNavigationRoutes.LIVE_OFFER,
    results: AppNavigationRoutes.RESULTS,
    prematchTopBetting: AppNavigationRoutes.TOP_OFFER,
    prematchUpcomingBetting: AppNavigationRoutes.TIME_OFFER,
    prematchBonusBetting: AppNavigationRoutes.BONUS_OFFER,
    ticketStatus: AppNavigationRoutes.TICKET_STATUS,
    lobbyGame: AppNavigationRoutes.LOBBY_GAME,
    tournaments: AppNavigationRoutes.TOURNAMENTS,
    tournament: AppNavigationRoutes.TOURNAMENTS,
    comingSoon: '',
    lobbyHome: AppNavigationRoutes.LOBBY_LANDING,
    promo: AppNavigationRoutes.PROMO,
    fantasy: AppNavigationRoutes.FANTASY,
    poker: AppNavigationRoutes.POKER,
    contest: AppNavigationRoutes.CONTEST,
    home: AppNavigationRoutes.HOME,
    oddin: AppNavigationRoutes.ODDIN,
    timeOfferBetting: AppNavigationRoutes.TIME_OFFER,
    expressTicket: AppNavigationRoutes.FAST_TICKETS,
  };
}
