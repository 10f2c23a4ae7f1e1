import type { Account } from '../../accounts/accounts.ts';
import type { Sessions } from '../../accounts/sessions.ts';
import { GAMES, type Game } from '../games.ts';
import type { Launch, PlayDesk } from './play-desk.ts';

/** What an address or a form has told so far. */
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

/** Takes in a value, which may depend on the others; false says that it is wrong. */
export type Reader = (value: string, told: Told, values: URLSearchParams) => boolean;

/** The values that a provider takes, in his order. */
export type LaunchValues = Readonly<Record<string, RegExp | Reader>>;

const gameBy =
  (key: 'gameId' | 'externalGameID'): Reader =>
  (value, told) => {
    const game = GAMES.find((one) => one.provider === told.provider && one[key] === value);
    told.game ??= game;
    return !!game && told.game === game;
  };

/** Some take only the end of its id. */
export const shortGameId: Reader = (value, told, values) => gameId(`VG_${value}`, told, values);
export const gameId = gameBy('gameId');
export const externalGameId = gameBy('externalGameID');

/** A full address, which must not open the player's session to others. */
export const exit: Reader = (value, told) => {
  told.exit = value;
  return /^https?:\/\/[^/]+/.test(value) && !/[?&](token|utkn|extkn)=/.test(value);
};

/** Says whether the player plays for nothing. */
export const playFor =
  (nothing: string, money: string): Reader =>
  (value, told) => {
    told.isDemo = value === nothing;
    return told.isDemo || value === money;
  };

export const demo = playFor('true', 'false');

/** The player's session with the operator, by which some providers know him. */
export const session: Reader = (value, told) => {
  told.account = told.sessions.accountOfToken(value);
  return !!told.account;
};

/** What the platform has given out for this start alone. */
export const token: Reader = (value, told) => {
  const entry = told.desk.redeem(value);
  if (!entry) return false;
  const { account = null, game = told.game, exit: leadsTo = told.exit } = entry;
  const isSame = !told.game || told.game === game;
  Object.assign(told, { account, game, exit: leadsTo });
  return isSame;
};

/** The session with something new behind it, so that no address is good twice. */
export const sessionOnce =
  (separator: string): Reader =>
  (value, told, values) => {
    const [open, once] = value.split(separator);
    return session(open!, told, values) && !!once && told.desk.isNew(once);
  };

/** Must be the one whom the token or the session names. */
export const playerId: Reader = (value, told) => !!(told.player = value);

/** Several values in one. */
export const within =
  (wanted: LaunchValues): Reader =>
  (value, told) =>
    !faultIn(new URLSearchParams(value), wanted, told);

/** The game that is asked for, or what is wrong in plain words. */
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
    // What opens somebody's session or game is not repeated on a page.
    const shown = rule === session || rule === token ? 'this' : `"${value}"`;
    if (!isRight) return `${told.provider} cannot take ${shown} as ${key}`;
  }
  return null;
}
