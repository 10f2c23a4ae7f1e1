import { describe, expect, it } from 'vitest';
import type { LobbiesInfo } from '../casino/lobbies/lobby';
import {
  type SlotContext,
  itemRoute,
  landingPageNavigation,
  pageRoute,
  toolbarNavigation,
} from './slot-navigation';
import type { ToolbarRouteMap } from './toolbar-route-map';

const lobbies: LobbiesInfo = {
  games: { code: 'games', implementationName: 'virtual' },
  slots: { code: 'slots', implementationName: 'classic' },
};
const routes = {
  sport: 'en/offer/${sportName}/${sport}',
  league: 'en/offer/${sportName}/${sport}/${leagueGroupName}/${leagueGroupId}/${leagueName}/${leagueId}',
  lobby: { classic: 'en/casino', virtual: 'en/virtual/${lobbyCode}/${roomCode}', default: 'en/lobby' },
  prematchBetting: 'en/offer',
  prematchTopBetting: '',
  lobbyHome: 'en/lobbies',
  lobbyGame: 'en/game/${provider}/${gameId}/${gameName}',
  tournament: 'en/tournaments',
  poker: 'en/poker',
  promo: 'en/promo',
} as ToolbarRouteMap;
const context: SlotContext = {
  routes,
  lobbies,
  language: 'en',
  leagueGroup: 'Extras & more',
  sportName: (code) => (code === 'H' ? 'Hockey' : code),
};
const slot = (type: string, params = {}, caption: string | null = 'Ice hockey') => ({
  type,
  params,
  caption,
});

describe('toolbarNavigation', () => {
  it.each([
    ['SPORT', { SPORT_ID: 'H' }, 'forward en/offer/ice-hockey/H'],
    [
      'LEAGUE',
      { LEAGUE_SPORT: 'H', GROUP_ID: 3, LEAGUE_ID: 12 },
      'forward en/offer/hockey/H/extras--more/3/ice-hockey/12',
    ],
    ['LOBBY', { LOBBY_CODE: 'games' }, 'forward en/virtual/games'],
    ['LOBBY', { LOBBY_CODE: 'gone' }, null],
    ['ROOM', { ROOM_LOBBY_CODE: 'games', ROOM_CODE: 'keno' }, 'forward en/virtual/games/${roomCode}'],
    ['POKER', { POKER_ID: 'PinPoker' }, 'forward en/poker'],
    ['POKER', { POKER_ID: 'other' }, null],
    [
      'LINK',
      { LINK_URL: 'https://a.example', OPEN_EXTERNALY: 1, OPEN_INTERNALY: 1 },
      'external https://a.example',
    ],
    ['LINK', { LINK_URL: 'en/offer', OPEN_INTERNALY: 1 }, 'forward en/offer'],
    ['LINK', { LINK_URL: 'en/offer' }, null],
    ['PROMO_URL', { PROMO_URL: 'poker', TARGET_PROMO: 'internal' }, 'internal en/poker'],
    // The addresses of sports and leagues come first and contain "offer", too, but they have unfilled
    // placeholders.
    ['PROMO_URL', { PROMO_URL: 'offer', TARGET_PROMO: 'forward' }, 'forward en/offer'],
    ['PROMO_URL', { PROMO_URL: '/spring', TARGET_PROMO: 'forward' }, 'forward /spring'],
    ['PROMO_URL', { PROMO_URL: '/spring' }, null],
    [
      'EXTERNAL_PAGE',
      { EXTERNAL_PAGE_TYPE: 'iframe', ROUTE_MAP: { en: { route: 'x' } } },
      'forward en/external-page/x',
    ],
    ['EXTERNAL_PAGE', { EXTERNAL_PAGE_TYPE: 'iframe', ROUTE_MAP: { sr: { route: 'x' } } }, null],
    ['EXTERNAL_PAGE', { EXTERNAL_PAGE_TYPE: 'page', ROUTE_MAP: { en: { route: 'x' } } }, null],
    ['BETTING_TOP_MATCHES', {}, null],
    ['HOME', {}, null],
    ['constructor', {}, null],
  ])('leads from %s with %j to %s', (type, params, expected) => {
    const event = toolbarNavigation(slot(type, params), context);
    expect(event && `${event.type} ${event.route}`).toBe(expected);
  });

  it('passes the lobby and the room to the page of the lobby', () => {
    const room = slot('ROOM', { ROOM_LOBBY_CODE: 'slots', ROOM_CODE: 'new' });
    expect(toolbarNavigation(room, context)).toEqual({
      type: 'forward',
      route: 'en/casino',
      state: { lobbyImplementation: 'classic', lobbyCode: 'slots', roomCode: 'new' },
    });
    const landing = slot('LOBBY_ROOM', { LOBBY_ID: 'games', ROOM_ID: 'keno' });
    expect(landingPageNavigation(landing, context)?.route).toBe('en/virtual/games/keno');
  });

  it('depends on where the item is shown', () => {
    const routes = (type: string, params = {}) => {
      const item = slot(type, params);
      return [
        toolbarNavigation(item, context)?.route,
        landingPageNavigation(item, context)?.route,
        pageRoute(item, context),
        itemRoute(item, context),
      ];
    };
    const sport = 'en/offer/ice-hockey/H';
    expect(routes('SPORT', { SPORT_ID: 'H' })).toEqual([sport, undefined, sport, sport]);
    expect(routes('CASINO')).toEqual([undefined, 'en/lobbies', 'en/lobbies', undefined]);
    expect(routes('PROMO')).toEqual(['en/promo', undefined, 'en/promo', undefined]);
    expect(routes('GAME', { PROVIDER: 'FAZI', GID: 4 })[2]).toBe('en/game/FAZI/4/ice-hockey');
    expect(routes('LINK', { LINK_URL: 'sr/ponuda' })[2]).toBe('en/home');
  });
});
