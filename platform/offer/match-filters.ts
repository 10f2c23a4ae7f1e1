import type { Exchange } from '../http/router.ts';
import type { Fixture } from './fixture.ts';
import { groupIdOf } from './leagues.ts';
import type { Offer } from './offer.ts';
import { leagueCategoryOf } from './match-record.ts';

/** Whether a match belongs to the requested list. */
export type MatchTest = (match: Fixture, offer: Offer, exchange: Exchange) => boolean;

/** Filters by the name of the request parameter, which can be in the path or in the query. */
const FILTERS: Readonly<Record<string, (match: Fixture, value: string, now: number) => boolean>> = {
  sport: ({ sport }, value) => sport === value,
  league: ({ league }, value) => league.id === Number(value),
  group: ({ league }, value) => groupIdOf(league.country) === Number(value),
  category: (match, value) => (leagueCategoryOf(match) ?? 'PM') === value,
  tag: ({ league }, value) => league.tag === value,
  date: ({ kickOff }, value) => formatDate(kickOff) === value,
  hours: ({ kickOff }, value, now) => kickOff < now + Number(value) * 3_600_000,
};

/** Returns the open matches that pass the test and all filters of the request, ordered by kick-off. */
export function requestedMatches(
  offer: Offer,
  exchange: Exchange,
  test: MatchTest = () => true,
): readonly Fixture[] {
  const now = offer.now();
  const parameters = Object.entries({ ...Object.fromEntries(exchange.query), ...exchange.params });
  const passesFilters = (match: Fixture) =>
    parameters.every(([name, value]) => !value || (FILTERS[name]?.(match, value, now) ?? true));
  return offer.open().filter((match) => test(match, offer, exchange) && passesFilters(match));
}

/** Whether the first market of the match has an odd in the range of the query. */
export const isInOddRange: MatchTest = (match, offer, { query }) => {
  const from = Number(query.get('fromOdd')) || 1;
  const to = Number(query.get('toOdd')) || Infinity;
  const odds = offer.oddsOf(match)[0]?.odds ?? [];
  return odds.some((odd) => odd !== null && odd >= from && odd <= to);
};

/** Returns the local date as "dd.MM.yyyy". */
export function formatDate(time: number): string {
  const date = new Date(time);
  const padded = (part: number) => String(part).padStart(2, '0');
  return `${padded(date.getDate())}.${padded(date.getMonth() + 1)}.${date.getFullYear()}`;
}
