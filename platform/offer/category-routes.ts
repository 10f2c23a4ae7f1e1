/*
 * Answers the requests for the category trees by which users find matches. Each route first
 * narrows the offer down to the requested matches and then hands them to one of three functions,
 * which group them by sport, by country or by league. The trees are built from matches and not
 * from the list of leagues, so counts always agree with the filter, and nothing is cached between
 * requests.
 */
import type { Exchange } from '../http/router.ts';
import type { Platform } from '../platform.ts';
import { translate } from '../texts/localized-text.ts';
import { DAY, type Fixture } from './fixture.ts';
import { groupIdOf } from './leagues.ts';
import { type MatchTest, formatDate, isInOddRange, requestedMatches } from './match-filters.ts';
import { SPORTS } from './sports.ts';

const NEXT_HOURS = [1, 3, 6, 12, 24];

/** Node in the tree of sports, league groups and leagues. */
interface Category {
  readonly id: string;
  readonly name: string;
  /** Number of matches below this node. */
  readonly count: number;
  /** For leagues: the code of the sport. */
  readonly url?: string;
  readonly children?: readonly Category[];
}

type Branches = (matches: readonly Fixture[], language: string) => readonly Category[];

/** Trees of sports, league groups and leagues for finding a match. Branches without matches are left out. */
export function registerCategories({ rest, offer }: Platform): void {
  const api = rest.withPrefix('/offer/:language');
  const categories = (exchange: Exchange, branches: Branches, test?: MatchTest) =>
    branches(requestedMatches(offer, exchange, test), exchange.params['language']!);

  // The days are today and tomorrow by the clock of the offer, each cut to the first six
  // characters of its formatted date.
  api.get('/categoryFilter', () => ({
    inNextHoursList: NEXT_HOURS,
    forDayList: [0, 1].map((days) => formatDate(offer.now() + days * DAY).slice(0, 6)),
  }));

  // Paths differ in the filters they carry, while the function decides the level of the nodes.
  // Only the odds range needs an additional test.
  const trees: readonly (readonly [path: string, branches: Branches, test?: MatchTest])[] = [
    ['s', sports],
    ['s/announcement/desk', sports],
    ['announcement/s', sports],
    ['oddrange/s', sports, isInOddRange],
    ['sport/:sport/g', groups],
    ['sport/:sport/l', leagues],
    ['sport/:sport/group/:group/l', leagues],
    ['group/:group/l', leagues],
    ['gl/:sport', groups],
    ['tag/:tag/gl', groups],
  ];
  for (const [path, branches, test] of trees) {
    const answer = (exchange: Exchange) => ({ categories: categories(exchange, branches, test) });
    api.get(`/categories/${path}`, answer);
    api.get(`/categories/ext/${path}`, answer);
  }

  // A limit of "5" keeps the first five leagues. A missing limit becomes 0 and then undefined,
  // with which slice keeps all of them.
  const topLeagues = (exchange: Exchange, limit: string | null) => ({
    categories: categories(exchange, leagues, ({ isTop }) => isTop).slice(0, Number(limit) || undefined),
  });
  api.get('/categories/top/l', (exchange) => topLeagues(exchange, exchange.query.get('offset')));
  api.get('/categories/top/l/matches/mob', (exchange) =>
    topLeagues(exchange, exchange.query.get('offsetForLeagues')),
  );
  api.post('/favorite/leagues/mob', (exchange) => {
    // Ids sent as strings are converted too, because includes compares strictly.
    const ids = exchange.json<readonly number[]>().map(Number);
    return { categories: categories(exchange, leagues, ({ league }) => ids.includes(league.id)) };
  });
}

function sports(matches: readonly Fixture[], language: string): readonly Category[] {
  const counts = Map.groupBy(matches, ({ sport }) => sport);
  // Going through SPORTS instead of the groups keeps the fixed order of the sports.
  return SPORTS.flatMap(({ code, name }) => {
    const count = counts.get(code)?.length;
    return count ? [{ id: code, name: translate(name, language), count }] : [];
  });
}

function groups(matches: readonly Fixture[], language: string): readonly Category[] {
  // A Map keeps the order of insertion, so a country stands where its first league does. Its
  // children are made from the same matches, so their counts add up to its own.
  return [...Map.groupBy(sortedByLeague(matches), ({ league }) => league.country)].map(
    ([country, group]) => ({
      id: String(groupIdOf(country)),
      name: translate(country.name, language),
      count: group.length,
      children: leagues(group, language),
    }),
  );
}

function leagues(matches: readonly Fixture[], language: string): readonly Category[] {
  return [...Map.groupBy(sortedByLeague(matches), ({ league }) => league)].map(([league, group]) => ({
    id: String(league.id),
    name: translate(league.fullName, language),
    count: group.length,
    url: league.sport,
  }));
}

/**
 * Returns a sorted copy, since the given list is read-only. Matches of the same league keep their
 * order.
 */
const sortedByLeague = (matches: readonly Fixture[]) =>
  matches.toSorted((a, b) => a.league.order - b.league.order);
