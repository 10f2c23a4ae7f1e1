import { OUTSIDE } from '../../outside/party-settings.ts';
import { type Exchange, type Handler, reply } from '../../http/router.ts';
import type { Platform } from '../../platform.ts';
import { type LaunchValues, demo, exit, externalGameId, gameId, readLaunch } from './launch-values.ts';
import type { PlayDesk } from './play-desk.ts';

/** Some providers are asked for a game's address by the platform; what it wants to be told, and how it answers. */
interface Row {
  readonly provider: string;
  readonly path: string;
  readonly values: LaunchValues;
  /** Without one the address stands in `string`. */
  readonly answer?: (address: string) => unknown;
}

const NONE = /^$/;

const ROWS: readonly Row[] = [
  {
    provider: 'TANGENTE',
    path: '/casino/tangenteGame.json',
    values: { operatorId: /^korvan$/, gameId, platform: /^GPL_MOBILE$/, demo },
  },
  {
    provider: 'BEEFEE',
    path: '/casino/beefeeGameUrl.json',
    values: { gameId, platform: /^MOBILE$/, demo },
  },
  {
    provider: 'PRAG',
    path: '/casino/pragmatic/launchUrl.json',
    values: { gameId, isDemo: demo, lobbyUrl: exit, rcCloseUrl: exit, cashierUrl: NONE },
  },
  {
    provider: 'EVOLUTION',
    path: '/casino/evolution/gameUrl.json',
    values: {
      tableId: gameId,
      gameCategory: externalGameId,
      platform: /^MOBILE_(DEVICE|WEB)$/,
      demo,
      lobbyUrl: exit,
      cashierUrl: /^https?:\/\/[^/]+\/user-payments$/,
      responsibleGamingUrl: /./,
      isLobby: /^(true|false)$/,
    },
    answer: (entryEmbedded) => ({ entryEmbedded }),
  },
  {
    provider: 'SLOTGRATOR',
    path: '/casino/slotegrator/gameUrl.json',
    values: { gameId, returnUrl: exit, demo, lobbyData: /./ },
    answer: (url) => ({ url }),
  },
  { provider: 'EVOPLAY', path: '/casino/evoplay/gameUrl.json', values: { gameId, demo, lobbyUrl: exit } },
  { provider: 'SYNOT_INTR', path: '/casino/synot-int/gameStart.json', values: { gameId, demo } },
  {
    provider: '7MOJOS',
    path: '/casino/7mojos/launchUrl.json',
    values: { gameToken: gameId, isDemo: demo, lobbyUrl: exit },
  },
  {
    provider: 'GRN_TB',
    path: '/casino/greentube/launchUrl.json',
    values: {
      gameId,
      isDemo: demo,
      lobbyUrl: exit,
      platform: /^(mobile-device|desktop)$/,
      cashierUrl: NONE,
    },
  },
];

/** Answers with the addresses of games; each is good for one start. */
export function registerPlatformLaunches({ sessions, vudo }: Platform, desk: PlayDesk): void {
  const launch =
    (
      { provider, values, answer = (string) => ({ string }) }: Row,
      sent: (exchange: Exchange) => URLSearchParams,
    ): Handler =>
    (exchange) => {
      const read = readLaunch(sent(exchange), values, { provider, sessions, desk });
      if (typeof read === 'string') return reply(400, { message: read });
      const account = read.isDemo ? null : sessions.accountOf(exchange);
      if (!read.isDemo && !account) return null;
      return answer(`${OUTSIDE}/games/${provider}?token=${desk.tokenFor({ ...read, account })}`);
    };

  for (const row of ROWS)
    vudo.post(
      row.path,
      launch(row, ({ form }) => form()),
    );
  const gameart = {
    provider: 'GAMEART',
    path: '/gameart/gameUrl.json',
    values: { gameId, demo },
    answer: (response: string) => ({ response }),
  };
  vudo.get(
    gameart.path,
    launch(gameart, ({ query }) => query),
  );
}
