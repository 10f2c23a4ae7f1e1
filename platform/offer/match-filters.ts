import { type Fixture } from './fixture.ts';
import { groupIdOf } from './leagues.ts';
import type { Offer } from './offer.ts';
import { leagueCategoryOf } from './match-record.ts';

/** Path and query parameters of a request. Each known one is a condition. */
type MatchFilter = Readonly<Record<string, string | undefined>>;

type Test = (match: Fixture) => boolean;

/** Filter conditions by request parameter. */
const CONDITIONS: Readonly<Record<string, (value: string, now: number) => Test>> = {
  sport: (sport) => (match) => match.sport === sport,
  league:
    (id) =>
    ({ league }) =>
      league.id === Number(id),
  group:
    (id) =>
    ({ league }) =>
      groupIdOf(league.country) === Number(id),
  category: (category) => (match) => (leagueCategoryOf(match) ?? 'PM') === category,
  tag:
    (tag) =>
    ({ league }) =>
      league.tag === tag,
  date:
    (date) =>
    ({ kickOff }) =>
      formatDate(kickOff) === date,
  hours:
    (hours, now) =>
    ({ kickOff }) =>
      kickOff < now + Number(hours) * 3_600_000,
};

/** Returns the open matches that meet all conditions, ordered by kick-off. */
export function matchesFor(offer: Offer, filter: MatchFilter, test: Test = () => true): readonly Fixture[] {
  const now = offer.now();
  const tests = Object.entries(filter).flatMap(([key, value]) => {
    const condition = CONDITIONS[key];
    return value && condition ? [condition(value, now)] : [];
  });
  return offer.open().filter((match) => test(match) && tests.every((holds) => holds(match)));
}

/** Returns the local date as "dd.MM.yyyy". */
export function formatDate(time: number): string {
  const date = new Date(time);
  const padded = (part: number) => String(part).padStart(2, '0');
  return `${padded(date.getDate())}.${padded(date.getMonth() + 1)}.${date.getFullYear()}`;
}
