/*
 * Answers requests for a game's address with a one-time token link, for providers whose addresses
 * the platform hands out. The tables say which values each request must carry and how the answer
 * is wrapped. `registerPlatformLaunches` turns each row into a handler: it reads the values with
 * `readLaunch`, decides between play money and real money, and stores game, exit and account in
 * the game server under a new token. The page at `/games/<provider>` can later redeem that token,
 * so both must share the same `GameServer`.
 */
import { EXTERNAL_PATH } from '../../third-party/third-party-settings.ts';
import { type Exchange, type Handler, reply } from '../../http/router.ts';
import type { Platform } from '../../platform.ts';
import {
  type LaunchValues,
  demo,
  exit,
  externalGameId,
  gameId,
  playerId,
  readLaunch,
  session,
} from './launch-values.ts';
import type { GameServer } from './game-server.ts';

/** Providers whose game addresses come from the platform: the values they expect, and the answer's format. */
interface Row {
  /**
   * Has to equal `provider` of the games in `GAMES`, since the id readers search by it. It also
   * becomes the last path segment of the returned address.
   */
  readonly provider: string;
  readonly path: string;
  /**
   * The keys are compared with those of the request, including their order, so reordering an entry
   * here changes which requests are accepted.
   */
  readonly values: LaunchValues;
  /** Set if the path decides whether it's a demo game, and not a value. */
  readonly isDemo?: boolean;
  /** Wraps the address for the answer; by default it is returned as `string`. */
  readonly answer?: (address: string) => unknown;
}

/**
 * For a value that must be present but empty. Leaving the key out fails, because the list of keys
 * has to match as well.
 */
const NONE = /^$/;

/**
 * Sent as a form. Where two values yield the same data, the later one wins: for PRAG, `rcCloseUrl`
 * replaces the exit read from `lobbyUrl`. Games are the exception: `tableId` and `gameCategory` of
 * EVOLUTION have to name the same one.
 */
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

/**
 * The parameter's name is part of the format, because the shorthand property turns it into the key
 * `game_url`.
 */
const belatraAnswer = (game_url: string) => ({ data: { launch_options: { game_url } } });

/** Sent as JSON. */
const BELATRA: readonly Row[] = [
  {
    provider: 'BELATRA',
    path: '/casino/belatra/demolaunchUrl.json',
    isDemo: true,
    values: { casino_id: /^77$/, game: gameId, return_url: exit },
    answer: belatraAnswer,
  },
  {
    provider: 'BELATRA',
    path: '/casino/belatra/launchUrl.json',
    isDemo: false,
    values: {
      casino_id: /^77$/,
      game: gameId,
      return_url: exit,
      deposit_url: /^https?:\/\/[^/]+\/user-payments$/,
      locale: /^(rs|en|mk|me|ba)$/,
      id: playerId,
      wallet_userUuid: playerId,
      wallet_sessionId: session,
    },
    answer: belatraAnswer,
  },
];

/** Sent in the query. */
const ENDORPHINA: readonly Row[] = [
  {
    provider: 'ENDORPHINA',
    path: '/casino/endorphina/createDemoUrl.json',
    isDemo: true,
    values: { game: gameId, exitUrl: exit, demoGameUrl: /ENDORPHINA$/ },
  },
  {
    provider: 'ENDORPHINA',
    path: '/casino/endorphina/getToken.json',
    isDemo: false,
    values: {
      game: gameId,
      currency: /^(RSD|EUR|BAM|MKD)$/,
      gameUrl: /ENDORPHINA$/,
      nodeId: /^5$/,
      exitUrl: exit,
    },
  },
];
/**
 * Kept apart from the tables because it is registered with GET instead of POST.
 */
const GAMEART: Row = {
  provider: 'GAMEART',
  path: '/gameart/gameUrl.json',
  values: { gameId, demo },
  answer: (response) => ({ response }),
};

/** Registers the requests that return the address of a game. Each address works only once. */
export function registerPlatformLaunches({ sessions, vudo }: Platform, gameServer: GameServer): void {
  // Builds the handler of a row. `valuesOf` hides whether the values come from a form, JSON or the
  // query.
  const launch =
    (
      { provider, values, isDemo, answer = (string) => ({ string }) }: Row,
      valuesOf: (exchange: Exchange) => URLSearchParams,
    ): Handler =>
    (exchange) => {
      const read = readLaunch(valuesOf(exchange), values, { provider, sessions, gameServer });
      if (typeof read === 'string') return reply(400, { message: read });
      const { game, exit } = read;
      // `??` lets a `false` in the row win. The values for `getToken.json` hold neither a demo
      // flag nor a session, so `readLaunch` reports a demo, and only the row makes it a game for
      // money.
      const isFree = isDemo ?? read.isDemo;
      // The account comes from the session of the request itself, not from the values; a session
      // or player id among them only has to pass its reader and the check for two players.
      const account = isFree ? null : sessions.accountOf(exchange);
      // A game for money needs a user, so no token is issued without one. In a demo, `null` is the
      // expected account.
      if (!isFree && !account) return null;
      return answer(
        `${EXTERNAL_PATH}/games/${provider}?token=${gameServer.tokenFor({ game, exit, account })}`,
      );
    };

  for (const row of ROWS)
    vudo.post(
      row.path,
      launch(row, ({ form }) => form()),
    );
  for (const row of BELATRA)
    vudo.post(
      row.path,
      launch(row, ({ json }) => flat(json())),
    );
  for (const row of ENDORPHINA) vudo.post(row.path, launch(row, ownQuery));
  vudo.get(GAMEART.path, launch(GAMEART, ownQuery));
}

/** Returns the query without the values that clients add to every request. */
const ownQuery = ({ query }: Exchange) =>
  new URLSearchParams([...query].filter(([key]) => !/Version$|^locale$/.test(key)));

/** Flattens a nested record into a list of values, in their original order. */
function flat(record: object): URLSearchParams {
  // Drops the key of a nested record and keeps its inner keys: `{ a: 1, b: { c: 2 } }` becomes
  // `a=1&c=2`. A `null` isn't descended into but becomes the text "null".
  const texts = Object.entries(record).flatMap(([key, value]) =>
    typeof value === 'object' && value ? [...flat(value)] : [[key, String(value)]],
  );
  // Pairs keep a key that occurs in two nested records twice, which then fails the comparison of
  // keys instead of silently overwriting a value.
  return new URLSearchParams(texts);
}
