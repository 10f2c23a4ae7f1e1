import type { LobbyRouteMap } from '../casino/lobbies/lobby-route-map';

/**
 * The addresses that toolbar items can open. Items with an empty or missing address do nothing. Items for pages
 * that this client doesn't have, such as tournaments, lead to the home page. The order matters for promotions
 * that name only a part of an address.
 */
export interface ToolbarRouteMap {
  readonly sport: string;
  readonly league: string;
  readonly lobby: LobbyRouteMap;
  readonly prematchBetting: string;
  readonly liveBetting: string;
  readonly results: string;
  readonly prematchTopBetting: string;
  readonly prematchUpcomingBetting: string;
  readonly prematchBonusBetting: string;
  readonly ticketStatus: string;
  readonly lobbyGame: string;
  readonly tournaments: string;
  readonly tournament: string;
  readonly comingSoon: string;
  readonly lobbyHome: string;
  readonly promo: string;
  readonly fantasy: string;
  readonly poker: string;
  readonly contest: string;
  readonly home?: string;
  readonly oddin?: string;
  readonly timeOfferBetting?: string;
  readonly expressTicket?: string;
  readonly evenPoker?: string;
  readonly jackpot?: string;
  readonly oddRange?: string;
  readonly topPlayedMatches?: string;
  readonly transferQR?: string;
  readonly turnover?: string;
}
