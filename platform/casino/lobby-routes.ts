import { type Exchange, reply } from '../http/router.ts';
import type { Platform } from '../platform.ts';
import { GAMES } from './games.ts';
import { favouriteGames, homeRooms, lobbiesInfo, lobbiesOf } from './lobbies.ts';

export function registerLobbies({ edition, sessions, vudo }: Platform): void {
  const lobbies = lobbiesOf(edition);
  /** Lobbies are put together for phones or for computers. */
  const forDevice = (path: string, answer: (exchange: Exchange) => unknown) =>
    vudo.get(path, (exchange) => {
      const isKnown = ['mobile', 'desktop'].includes(exchange.query.get('deviceType') ?? '');
      return isKnown ? answer(exchange) : reply(400, { message: 'Unknown device type' });
    });

  forDevice('/getLobbiesInfo.json', () => lobbiesInfo(lobbies));
  forDevice('/getLobbiesHomeRoomsConfig.json', ({ query }) =>
    homeRooms(lobbies, query.get('locale') ?? edition.languages[0]!),
  );
  forDevice('/getAllLobbyGames.json', () => GAMES);
  vudo.get('/casino2/getCasinoGameById.json', ({ query }) => {
    const [gameId, provider] = [query.get('gameId')?.toLowerCase(), query.get('provider')];
    return GAMES.find((game) => game.gameId === gameId && game.provider === provider) ?? null;
  });
  vudo.get('/user/favoriteCasinoGames.html', (exchange) => {
    const account = sessions.accountOf(exchange);
    return account ? favouriteGames(account.username) : null;
  });
}
