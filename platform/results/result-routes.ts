/*
 * Serves the results of a day and pushes changes to clients. A timer finds what the course of the
 * matches has changed, while a correction made by hand is published at once. Both go through
 * `publish()`, which splits matches into running scores and official results.
 */
import { reply } from '../http/router.ts';
import type { Fixture } from '../offer/fixture.ts';
import type { Platform } from '../platform.ts';
import type { Correction } from './published-results.ts';

const PUBLISH_INTERVAL = 2_000;
const DAY = /^(\d{2})\.(\d{2})\.(\d{4})\.$/;

/** Results of a day, and push messages for the clients that show them. */
export function registerResults({ rest, steering, push, edition, offer, live, results }: Platform): void {
  rest.get('/results/:language/day/:day', ({ params }) => {
    // The leading comma skips the whole match. Text that doesn't fit leaves `day` undefined, and a
    // day "00" becomes 0, so both are refused.
    const [, day, month, year] = DAY.exec(params['day']!)?.map(Number) ?? [];
    if (!day) return reply(400, { message: 'A day is written "dd.MM.yyyy."' });
    // Overflow is carried by `Date`: for "31.12.2026." the end is 1 January 2027, in local time.
    const midnight = (later: number) => new Date(year!, month! - 1, day + later).getTime();
    return { resultsMap: results.between(midnight(0), midnight(1), params['language']!) };
  });

  /** Results of live matches contain no text, so one message is enough for all languages. */
  const publish = (matches: readonly Fixture[], since = live.now()) => {
    const official = matches.filter((match) => results.isOfficial(match, since));
    const running = matches.filter((match) => !official.includes(match));
    const scores = running.map((match) => results.resultOf(match));
    if (scores.length) push.publish('VUDO_ES_RESULTS', '?', 'ES_RESULT', scores);
    if (!official.length) return;
    // Official records contain names in a language, so each language has its own topic.
    for (const language of edition.languages) {
      const records = official.map((match) => results.recordOf(match, language));
      push.publish('VUDO_OFFICIAL_RESULTS', `?.${language}`, 'OFFICIAL_RESULT', records);
    }
  };
  let last = live.now();
  setInterval(() => {
    const now = live.now();
    if (push.all().length) publish(results.changed(last, now), last);
    // Advances even when nobody listens, so a new client gets no backlog. The periods join without
    // overlap, because `changed()` excludes their start and includes their end.
    last = now;
  }, PUBLISH_INTERVAL).unref();

  steering.post('/results', ({ json }) => {
    results.minResultsPerDay = json<{ readonly minResultsPerDay: number }>().minResultsPerDay;
    return {};
  });
  steering.post('/results/:code', ({ params, json }) => {
    const match = offer.byCode(Number(params['code']));
    if (!match) return reply(404, { message: 'There is no such match' });
    results.correct(match, json<Correction>());
    // The timer would miss this, since `changed()` doesn't look at corrections.
    publish([match]);
    return results.recordOf(match, edition.defaultLanguage);
  });
}
