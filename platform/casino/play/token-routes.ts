import { reply } from '../../http/router.ts';
import type { Platform } from '../../platform.ts';
import { GAMES } from '../games.ts';
import type { GameServer } from './game-server.ts';

/** Providers that need a token from the platform to identify the user. */
const WITH_TOKEN = ['hacksaw', 'globalbet', 'playNGo', 'apollo'];

export function registerTokens({ sessions, vudo }: Platform, gameServer: GameServer): void {
  for (const provider of WITH_TOKEN) {
    vudo.post(`/casino/${provider}/getToken.json`, ({ query }) => {
      const account = sessions.accountOfToken(query.get('sessionId') ?? undefined);
      return account && { string: gameServer.tokenFor({ account }) };
    });
  }
  vudo.post('/casino/egt/demoGameToken.json', ({ form }) => {
    const game = GAMES.find((one) => one.provider === 'EGT' && one.gameId === form().get('gameId'));
    return game
      ? { string: gameServer.tokenFor({ game }) }
      : reply(404, { message: 'There is no such game' });
  });
  vudo.get('/casino/liw/gameToken.json', (exchange) => {
    const account = sessions.accountOf(exchange);
    return account && { string: gameServer.tokenFor({ account }) };
  });
}
