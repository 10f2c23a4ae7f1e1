import type { Account } from '../../accounts/accounts.ts';
import type { Sessions } from '../../accounts/sessions.ts';
import { GAMES, type Game } from '../games.ts';
import type { Launch, PlayDesk } from './play-desk.ts';

/** What has been read from an address or a form so far. */
interface Told {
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
export type Reader = (value: string, told: Told, values: URLSearchParams) => boolean;

/** Values that a provider expects, in that order. */
export type LaunchValues = Readonly<Record<string, RegExp | Reader>>;

const gameBy =
  (key: 'gameId' | 'externalGameID'): Reader =>
  (value, told) => {
    const game = GAMES.find((one) => one.provider === told.provider && one[key] === value);
    told.game ??= game;
    return !!game && told.game === game;
  };

/** Some providers use the id without its prefix. */
export const shortGameId: Reader = (value, told, values) => gameId(`VG_${value}`, told, values);
export const gameId = gameBy('gameId');
export const externalGameId = gameBy('externalGameID');

/** Address to return to. It must be absolute, and must not expose the user's session. */
export const exit: Reader = (value, told) => {
  told.exit = value;
  return /^https?:\/\/[^/]+/.test(value) && !/[?&](token|utkn|extkn)=/.test(value);
};

/** Reads whether the game is played for money. */
export const playFor =
  (nothing: string, money: string): Reader =>
  (value, told) => {
    told.isDemo = value === nothing;
    return told.isDemo || value === money;
  };

export const demo = playFor('true', 'false');

/** Token of the user's session, which some providers use to identify the user. */
export const session: Reader = (value, told) => {
  told.account = told.sessions.accountOfToken(value);
  return !!told.account;
};

/** Token that the platform has issued for starting this game once. */
export const token: Reader = (value, told) => {
  const entry = told.desk.redeem(value);
  if (!entry) return false;
  const { account = null, game = told.game, exit: leadsTo = told.exit } = entry;
  const isSame = !told.game || told.game === game;
  Object.assign(told, { account, game, exit: leadsTo });
  return isSame;
};

/** Session token followed by a random value, so that no address can be used twice. */
export const sessionOnce =
  (separator: string): Reader =>
  (value, told, values) => {
    const [open, once] = value.split(separator);
    return session(open!, told, values) && !!once && told.desk.isNew(once);
  };

/** Has to belong to the same user as the token or the session. */
export const playerId: Reader = (value, told) => !!(told.player = value);

/** Reads several values from a single one. */
export const within =
  (wanted: LaunchValues): Reader =>
  (value, told) =>
    !faultIn(new URLSearchParams(value), wanted, told);

/** Returns the game to start, or an error message. */
export function readLaunch(
  values: URLSearchParams,
  wanted: LaunchValues,
  told: Told,
): (Launch & { readonly isDemo: boolean }) | string {
  const fault = faultIn(values, wanted, told);
  if (fault) return fault;
  if (told.player && told.player !== told.account?.info.uuid)
    return `${told.provider} was told of two players`;
  const { game, account = null, exit: leadsTo = null, isDemo = !account } = told;
  if (!game) return `${told.provider} was told no game`;
  return { game, account: isDemo ? null : account, exit: leadsTo, isDemo };
}

function faultIn(values: URLSearchParams, wanted: LaunchValues, told: Told): string | null {
  const [given, keys] = [[...values.keys()], Object.keys(wanted)];
  if (given.join() !== keys.join()) {
    return `${told.provider} takes the values ${keys.join(', ')}, in this order, and got ${given.join(', ')}`;
  }
  for (const [key, value] of values) {
    const rule = wanted[key]!;
    const isRight = rule instanceof RegExp ? rule.test(value) : rule(value, told, values);
    // Doesn't repeat valid session or game tokens in the error message.
    const shown = rule === session || rule === token ? 'this' : `"${value}"`;
    if (!isRight) return `${told.provider} cannot take ${shown} as ${key}`;
  }
  return null;
}
