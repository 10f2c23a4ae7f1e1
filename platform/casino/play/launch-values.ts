import type { Account } from '../../accounts/accounts.ts';
import type { Sessions } from '../../accounts/sessions.ts';
import { GAMES, type Game } from '../games.ts';
import type { Launch, PlayDesk } from './play-desk.ts';

/** What has been read from an address or a form so far. */
interface LaunchContext {
  readonly provider: string;
  readonly sessions: Sessions;
  readonly desk: PlayDesk;
  game?: Game;
  account?: Account | null;
  exit?: string | null;
  isDemo?: boolean;
  player?: string;
}

/** Reads a value, which may depend on others. Returns `false` if it is wrong. */
export type Reader = (value: string, context: LaunchContext, values: URLSearchParams) => boolean;

/** Values that a provider expects, in that order. */
export type LaunchValues = Readonly<Record<string, RegExp | Reader>>;

const gameBy =
  (key: 'gameId' | 'externalGameID'): Reader =>
  (value, context) => {
    const game = GAMES.find((one) => one.provider === context.provider && one[key] === value);
    context.game ??= game;
    return !!game && context.game === game;
  };

/** Some providers use the id without its prefix. */
export const shortGameId: Reader = (value, context, values) => gameId(`VG_${value}`, context, values);
export const gameId = gameBy('gameId');
export const externalGameId = gameBy('externalGameID');

/** Address to return to. It must be absolute, and must not expose the user's session. */
export const exit: Reader = (value, context) => {
  context.exit = value;
  return /^https?:\/\/[^/]+/.test(value) && !/[?&](token|utkn|extkn)=/.test(value);
};

/** Reads whether the game is played for money. */
export const playMode =
  (demoValue: string, realValue: string): Reader =>
  (value, context) => {
    context.isDemo = value === demoValue;
    return context.isDemo || value === realValue;
  };

export const demo = playMode('true', 'false');

/** Token of the user's session, which some providers use to identify the user. */
export const session: Reader = (value, context) => {
  context.account = context.sessions.accountOfToken(value);
  return !!context.account;
};

/** Token that the platform has issued for starting this game once. */
export const token: Reader = (value, context) => {
  const entry = context.desk.redeem(value);
  if (!entry) return false;
  const { account = null, game = context.game, exit: address = context.exit } = entry;
  const isSame = !context.game || context.game === game;
  Object.assign(context, { account, game, exit: address });
  return isSame;
};

/** Session token followed by a random value, so that no address can be used twice. */
export const sessionWithNonce =
  (separator: string): Reader =>
  (value, context, values) => {
    const [open, nonce] = value.split(separator);
    return session(open!, context, values) && !!nonce && context.desk.isNewNonce(nonce);
  };

/** Has to belong to the same user as the token or the session. */
export const playerId: Reader = (value, context) => !!(context.player = value);

/** Reads several values from a single one. */
export const nestedValues =
  (wanted: LaunchValues): Reader =>
  (value, context) =>
    !findError(new URLSearchParams(value), wanted, context);

/** Returns the game to start, or an error message. */
export function readLaunch(
  values: URLSearchParams,
  wanted: LaunchValues,
  context: LaunchContext,
): (Launch & { readonly isDemo: boolean }) | string {
  const error = findError(values, wanted, context);
  if (error) return error;
  if (context.player && context.player !== context.account?.info.uuid)
    return `${context.provider} was told of two players`;
  const { game, account = null, exit: address = null, isDemo = !account } = context;
  if (!game) return `${context.provider} was told no game`;
  return { game, account: isDemo ? null : account, exit: address, isDemo };
}

function findError(values: URLSearchParams, wanted: LaunchValues, context: LaunchContext): string | null {
  const [given, keys] = [[...values.keys()], Object.keys(wanted)];
  if (given.join() !== keys.join()) {
    return `${context.provider} takes the values ${keys.join(', ')}, in this order, and got ${given.join(', ')}`;
  }
  for (const [key, value] of values) {
    const rule = wanted[key]!;
    const isRight = rule instanceof RegExp ? rule.test(value) : rule(value, context, values);
    // Doesn't repeat valid session or game tokens in the error message.
    const shown = rule === session || rule === token ? 'this' : `"${value}"`;
    if (!isRight) return `${context.provider} cannot take ${shown} as ${key}`;
  }
  return null;
}
