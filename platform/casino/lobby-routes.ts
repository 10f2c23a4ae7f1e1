import type { Account } from '../accounts/accounts.ts';
import { forUsers } from '../accounts/for-users.ts';
import { accepted } from '../http/envelope.ts';
import { type Exchange, reply } from '../http/router.ts';
import type { Platform } from '../platform.ts';
import { GAMES, gameOf } from './games.ts';
import { FIRST_FAVOURITES, homeRooms, lobbiesInfo, lobbyOf, lobbyRecord } from './lobbies.ts';

export function registerLobbies(platform: Platform): void {
  const { edition, vudo } = platform;
  const lobby = lobbyOf(edition);
  const languageOf = ({ query }: Exchange) => query.get('locale') ?? edition.defaultLanguage;
  /** These requests have to name a device type. */
  const forDevice = (path: string, answer: (exchange: Exchange) => unknown) =>
    vudo.get(path, (exchange) => {
      const isKnown = ['mobile', 'desktop'].includes(exchange.query.get('deviceType') ?? '');
      return isKnown ? answer(exchange) : reply(400, { message: 'Unknown device type' });
    });

  forDevice('/getLobbiesInfo.json', () => lobbiesInfo(lobby));
  forDevice('/getLobbyForLobbyCode/:code.json', (exchange) =>
    exchange.params['code'] === lobby.code ? lobbyRecord(lobby, languageOf(exchange)) : null,
  );
  forDevice('/getLobbiesHomeRoomsConfig.json', (exchange) => homeRooms(lobby, languageOf(exchange)));
  forDevice('/getAllLobbyGames.json', () => GAMES);
  vudo.get('/casino2/getCasinoGameById.json', ({ query }) => {
    const [gameId, provider] = [query.get('gameId')?.toLowerCase(), query.get('provider')];
    return GAMES.find((game) => game.gameId === gameId && game.provider === provider) ?? null;
  });
  vudo.get('/casino2/getGameByGid.json', ({ query }) => gameOf(Number(query.get('gid'))) ?? null);
  registerFavourites(platform);
}

/** Favourites are saved as pairs of game and provider: "golden_seven$KOR_CASINO@keno_express$GOLDENRACE". */
function registerFavourites({ sessions, vudo }: Platform): void {
  const favourites = new WeakMap<Account, Readonly<Record<string, string>>>();
  vudo.get(
    '/user/favoriteCasinoGames.html',
    forUsers(sessions, (account) => favourites.get(account) ?? FIRST_FAVOURITES[account.username] ?? {}),
  );
  vudo.post(
    '/user/favoriteCasinoGames.html',
    forUsers(sessions, (account, { query }) => {
      const pairs = (query.get('casinoGames') ?? '').split('@').filter(Boolean);
      favourites.set(account, Object.fromEntries(pairs.map((pair) => pair.split('$'))));
      return accepted('');
    }),
  );
}
