/*
 * Serves the pages of external casinos under `/casinos`, to guests as well as logged-in users.
 * Each page request is first checked against the table of allowed parameters and against the
 * session; a failure ends in a page with status 400. Otherwise the section picks a slice of one
 * provider's games, and `sitePage` turns that slice into HTML. Nothing is stored between requests,
 * so session, language and section must all come with the address.
 */
import type { Account } from '../../accounts/accounts.ts';
import { GAMES } from '../../casino/games.ts';
import { GAME_PICTURES } from '../../casino/pictures/casino-pictures.ts';
import { htmlPage, htmlReply } from '../../http/html-page.ts';
import type { Exchange, Router } from '../../http/router.ts';
import type { Platform } from '../../platform.ts';
import { EXTERNAL_PATH } from '../third-party-settings.ts';
import { SECTIONS, sitePage } from './site-page.ts';

/** Query parameters that the sites accept, each only once. */
const PARAMETER_PATTERNS: Readonly<Record<string, RegExp>> = {
  deviceType: /^(mobile|desk|desktop)$/,
  v: /^2$/,
  locale: /^(sr|en|mk)$/,
  tab: /^bonus$/,
  app: /^true$/,
  redirectParams: /^/,
  action: /^game-\d+$/,
  sessionId: /./,
  userUuid: /./,
};
/**
 * Checked separately, because the patterns are only applied to parameters that are present.
 */
const REQUIRED_PARAMETERS = ['deviceType', 'v'];
const PROVIDER = 'KALAMBA';
const GAMES_IN_SECTION = 24;

/**
 * Stands in for the two external casinos. Their pages first send the messages in `first-messages.json`, so a
 * fault for that path simulates invalid messages.
 */
export function registerCasinoSites(external: Router, { edition, sessions }: Platform): void {
  const casinos = external.withPrefix('/casinos');
  casinos.get('/first-messages.json', () => []);
  casinos.get('/:site/:section', ({ params, query }: Exchange) => {
    const account = sessions.accountOfToken(query.get('sessionId') ?? undefined);
    const language = query.get('locale') ?? edition.defaultLanguage;
    const error = findError(query, account);
    if (error) return htmlPage(language, 'This casino does not open', error, 400);
    const section = sectionOf(params['section'], query);
    const addressOf = (gameCode: string, { info }: Account) => {
      const sessionId = query.get('sessionId')!;
      const values = { gameCode, moneyMode: 'real', userUuid: info.uuid, sessionId, locale: language };
      return `${EXTERNAL_PATH}/games/${PROVIDER}?${new URLSearchParams(values)}`;
    };
    // Each section shows its own window of the provider's games, by the key order of `SECTIONS`:
    // slots 0–23, live 24–47, bonus 48–71. Too few games give a shorter or empty page, not an
    // error.
    const start = Object.keys(SECTIONS).indexOf(section) * GAMES_IN_SECTION;
    const games = GAMES.filter(({ provider }) => provider === PROVIDER)
      .slice(start, start + GAMES_IN_SECTION)
      .map(({ gid, gameId, gameName }) => ({
        id: gid,
        name: gameName,
        picture: `/${edition.properties.context}/img/korvan/icimage_${GAME_PICTURES + gid}.webp`,
        address: account && addressOf(gameId, account),
      }));
    // `wanted` is the number in `action`: `game-123` gives 123. Without the parameter,
    // `Number(undefined)` is NaN, which `||` turns into `null`.
    const site = {
      isEasit: params['site'] === 'easit',
      section,
      language,
      player: account && String(account.info['firstname']),
      provider: PROVIDER,
      games,
      wanted: Number(query.get('action')?.split('-')[1]) || null,
    };
    return htmlReply(sitePage(site));
  });
}

/**
 * The `tab` parameter wins over the path, and any unknown path name counts as slots.
 */
function sectionOf(name: string | undefined, query: URLSearchParams): keyof typeof SECTIONS {
  if (query.has('tab')) return 'bonus';
  return name === 'live' ? 'live' : 'slots';
}

/** Returns the error message for an invalid address, or `null`. */
function findError(query: URLSearchParams, account: Account | null): string | null {
  const keys = [...query.keys()];
  // A key is wrong if it is missing, repeated, unknown or has a value that its pattern rejects.
  // With `v=2&v=2`, the second `v` has an earlier index and is reported.
  const wrong = [
    ...REQUIRED_PARAMETERS.filter((key) => !query.has(key)),
    ...keys.filter((key, i) => keys.indexOf(key) < i || !PARAMETER_PATTERNS[key]?.test(query.get(key)!)),
  ];
  if (wrong.length)
    return `The site cannot take this address. Look at: ${wrong.map(encodeURIComponent).join(', ')}`;
  // A guest passes because both sides are `null`. A UUID without a session fails, and so does a
  // session without its UUID.
  const isPlayer = query.get('userUuid') === (account?.info.uuid ?? null);
  return isPlayer ? null : 'The session has expired, or it belongs to another user.';
}
