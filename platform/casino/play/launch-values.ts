import type { Account } from '../../accounts/accounts.ts';
import type { Sessions } from '../../accounts/sessions.ts';
import { GAMES, type Game } from '../games.ts';
import type { Launch, GameServer } from './game-server.ts';

interface LaunchContext {
  readonly provider: string;
  readonly sessions: Sessions;
  readonly gameServer: GameServer;
  /** All values, for those that depend on others. */
  readonly values: URLSearchParams;
}

/** Data that is read from one or more values. */
interface LaunchData {
  readonly game?: Game;
  readonly account?: Account | null;
  readonly exit?: string | null;
  readonly isDemo?: boolean;
  readonly playerId?: string;
}

/** Reads a value. Returns `null` if it is wrong. */
export type Reader = (value: string, context: LaunchContext) => LaunchData | null;

/** Values that a provider expects, in that order. */
export type LaunchValues = Readonly<Record<string, RegExp | Reader>>;

const gameBy =
  (key: 'gameId' | 'externalGameID'): Reader =>
  (value, { provider }) => {
    const game = GAMES.find((one) => one.provider === provider && one[key] === value);
    return game ? { game } : null;
  };

export const gameId = gameBy('gameId');
export const externalGameId = gameBy('externalGameID');
/** Some providers use the id without its prefix. */
export const shortGameId: Reader = (value, context) => gameId(`VG_${value}`, context);

/** Address to return to. It must be absolute, and must not expose the user's session. */
export const exit: Reader = (value) =>
  /^https?:\/\/[^/]+/.test(value) && !/[?&](token|utkn|extkn)=/.test(value) ? { exit: value } : null;

/** Reads whether the game is played for money. */
export const playMode =
  (demoValue: string, realValue: string): Reader =>
  (value) =>
    value === demoValue || value === realValue ? { isDemo: value === demoValue } : null;

export const demo = playMode('true', 'false');

/** Token of the user's session, which some providers use to identify the user. */
export const session: Reader = (value, { sessions }) => {
  const account = sessions.accountOfToken(value);
  return account ? { account } : null;
};

/** Token that the platform has issued for starting this game once. */
export const token: Reader = (value, { gameServer }) => {
  const content = gameServer.redeem(value);
  return content ? { account: null, ...content } : null;
};

/** Session token followed by a random value, so that no address can be used twice. */
export const sessionWithNonce =
  (separator: string): Reader =>
  (value, context) => {
    const [open = '', nonce = ''] = value.split(separator);
    return sessionAndNonce(open, nonce, context);
  };

/** The same with the random value before the session token. */
export const nonceWithSession: Reader = (value, context) => {
  const [nonce = '', open = ''] = value.split(':');
  return sessionAndNonce(open, nonce, context);
};

function sessionAndNonce(open: string, nonce: string, context: LaunchContext): LaunchData | null {
  const data = session(open, context);
  return data && nonce && context.gameServer.isNewNonce(nonce) ? data : null;
}

/** Has to belong to the same user as the token or the session. */
export const playerId: Reader = (value) => (value ? { playerId: value } : null);

/** Reads several values from a single one. */
export const nestedValues =
  (wanted: LaunchValues): Reader =>
  (value, context) => {
    const data = readValues(wanted, { ...context, values: new URLSearchParams(value) });
    return typeof data === 'string' ? null : data;
  };

/** Returns the game to start, or an error message. */
export function readLaunch(
  values: URLSearchParams,
  wanted: LaunchValues,
  context: Omit<LaunchContext, 'values'>,
): (Launch & { readonly isDemo: boolean }) | string {
  const data = readValues(wanted, { ...context, values });
  if (typeof data === 'string') return data;
  const { game, account = null, exit: address = null } = data;
  const isDemo = data.isDemo ?? !account;
  if (data.playerId && data.playerId !== account?.info.uuid)
    return `The address for ${context.provider} names two players`;
  if (!game) return `The address for ${context.provider} names no game`;
  return { game, account: isDemo ? null : account, exit: address, isDemo };
}

const matches = (pattern: RegExp, value: string): LaunchData | null => (pattern.test(value) ? {} : null);

/** Returns the data of all values together, or an error message. */
function readValues(wanted: LaunchValues, context: LaunchContext): LaunchData | string {
  const { provider, values } = context;
  const [given, keys] = [[...values.keys()], Object.keys(wanted)];
  if (given.join() !== keys.join()) {
    return `${provider} takes the values ${keys.join(', ')}, in this order, and got ${given.join(', ')}`;
  }
  let all: LaunchData = {};
  for (const [key, value] of values) {
    const rule = wanted[key]!;
    const data = rule instanceof RegExp ? matches(rule, value) : rule(value, context);
    const isOtherGame = all.game && data?.game && data.game !== all.game;
    // Doesn't repeat valid session or game tokens in the error message.
    const shown = rule === session || rule === token ? 'this' : `"${value}"`;
    if (!data || isOtherGame) return `${provider} cannot take ${shown} as ${key}`;
    all = { ...all, ...data };
  }
  return all;
}
