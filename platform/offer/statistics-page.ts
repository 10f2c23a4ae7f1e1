/*
 * Serves an HTML page with the recent results of both sides of a match. The handler finds the
 * match by its number, takes the fixtures of the past days once, and filters them for each side.
 * One `now` is used for the whole request, so both lists end at the same moment.
 */
import { htmlPage } from '../http/html-page.ts';
import { type Router, reply } from '../http/router.ts';
import { EXTERNAL_PATH } from '../third-party/third-party-settings.ts';
import type { Platform } from '../platform.ts';
import { translate, localizedText } from '../texts/localized-text.ts';
import { DAY, type Fixture } from './fixture.ts';
import { formatDate } from './match-filters.ts';
import { END } from './play/board.ts';
import { courseOf, scoreOf } from './play/course.ts';

const DAYS_SHOWN = 14;
const MAX_MATCHES = 8;
const LAST_MATCHES = localizedText(
  'Poslednji mečevi',
  'Last matches',
  'Последни натпревари',
  'Posljednji mečevi',
);
const NONE = localizedText('Nema odigranih mečeva', 'No matches played', 'Нема одиграни натпревари');

/** Stand-in for the statistics provider, whose page the client shows for a match. */
export function registerStatistics(root: Router, { offer }: Platform): void {
  root.get(`${EXTERNAL_PATH}/statistics/:language/:match`, ({ params }) => {
    const match = offer.byId(Number(params['match']));
    if (!match) return reply(404, 'There is no such match');
    const language = params['language']!;
    const now = offer.now();
    const played = offer.between(now - DAYS_SHOWN * DAY, now).toReversed();
    const sections = [match.home, match.away].map((side) => {
      // A `null` result becomes an empty array, which `flatMap` drops. Because the cut to eight
      // rows comes last, running matches don't take up places; it keeps the first rows, hence the
      // reversal above.
      const rows = played
        .filter(({ sport, home, away }) => sport === match.sport && (home === side || away === side))
        .flatMap((other) => resultOf(other, now) ?? [])
        .slice(0, MAX_MATCHES);
      const results = rows.length ? `<ul>${rows.join('')}</ul>` : `<p>${translate(NONE, language)}</p>`;
      return `<h2>${side}</h2><p>${translate(LAST_MATCHES, language)}</p>${results}`;
    });
    return htmlPage(language, `${match.home} - ${match.away}`, sections.join(''));
  });
}

/** Returns `null` while the match is still running. */
function resultOf(match: Fixture, now: number): string | null {
  const last = courseOf(match).at(-1)!;
  // `at` counts from the kick-off: with a kick-off at 1000 and a last `at` of 500, the result is
  // withheld until `now` reaches 1500.
  if (last.phase !== END || match.kickOff + last.at > now) return null;
  const score = scoreOf(match.sport, last).join(':');
  return `<li>${formatDate(match.kickOff)} ${match.home} - ${match.away} <b>${score}</b></li>`;
}
