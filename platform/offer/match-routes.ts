/*
 * Answers requests for matches under a language prefix. Most list routes only pair a path with a
 * condition: `requestedMatches` applies it together with the filters named by the path and query
 * parameters, then `list` cuts out a page and turns the matches into records. Routes for single
 * matches look them up by id or code instead, so those filters don't touch them.
 */
import { type Exchange, reply } from '../http/router.ts';
import type { Platform } from '../platform.ts';
import type { Fixture } from './fixture.ts';
import { groupIdOf } from './leagues.ts';
import { matchForTips, matchRecord } from './match-record.ts';
import { type MatchTest, isInOddRange, requestedMatches } from './match-filters.ts';
import { isFoundBy } from './search.ts';
import { SPORTS } from './sports.ts';

/**
 * There is no lower bound, because `requestedMatches` starts from the open matches only. The upper
 * one is exclusive: at 12:00, a limit of 3 hours admits a kick-off at 14:59 but not at 15:00.
 */
const startsWithin =
  (hours: number): MatchTest =>
  ({ kickOff }, offer) =>
    kickOff < offer.now() + hours * 3_600_000;
const isTop: MatchTest = (match) => match.isTop;
const hasBonusTip: MatchTest = (match) => match.hasBonusTip;
const isAny: MatchTest = () => true;

/** Lists that users can open, with the condition for their matches. Another route returns the sports of each. */
const PAGES: Readonly<Record<string, MatchTest>> = {
  top: isTop,
  'top-played': (match) => match.isTop && match.id % 2 === 0,
  last_minute: startsWithin(3),
  'last-minute': startsWithin(3),
  bonus: hasBonusTip,
  bonusTip: hasBonusTip,
  bonusTipBetMap: hasBonusTip,
  super: ({ isSuper }) => isSuper,
  time: isAny,
  timeline: isAny,
};

/**
 * Accepts repeated and comma-separated values alike, so `ids=4,7&ids=9` requests three leagues.
 * Ids are compared as text, and without `ids` no match belongs to the list.
 */
const isRequestedLeague: MatchTest = ({ league }, _, { query }) =>
  query.getAll('ids').some((ids) => ids.split(',').includes(String(league.id)));

/** Further lists. Parameters in the path, such as the sport or the league, filter them as well. */
const LISTS: readonly (readonly [path: string, belongs: MatchTest])[] = [
  ['/sport/ann/:device', startsWithin(24)],
  ['/live/announcement/:device', startsWithin(24)],
  ['/top/time/:device', isTop],
  ['/promoMatches', ({ league }) => !!league.tag],
  ['/leagues/by-ids', isRequestedLeague],
  ['/leagues/by-ids/desk', isRequestedLeague],
  ['/oddrange/:sport/:device', isInOddRange],
  ['/search/:term/:device', (match, _, { params }) => isFoundBy(params['term']!, match)],
  ['/sport/:sport/league/:league/:device', isAny],
  ['/sport/:sport/league-group/:group/:device', isAny],
  ['/sport/:sport/:device', isAny],
  ['/ext/sport/:sport/league/:league/:category/:device', isAny],
  ['/ext/sport/:sport/league-group/:group/:category/:device', isAny],
  ['/ext/sport/:sport/:category/:device', isAny],
];

export function registerMatches({ rest, offer }: Platform): void {
  const api = rest.withPrefix('/offer/:language');
  const list = ({ params, query }: Exchange, matches: readonly Fixture[]) => {
    // Clients call the maximum number of matches "offset".
    const limit = Number(query.get('offset')) || Infinity;
    // Counted from 0: `from=20` with `offset=10` shows the matches at indexes 20 to 29. If missing
    // or not a number, the list starts at the beginning.
    const from = Number(query.get('from')) || 0;
    const shown = matches.slice(from, from + limit);
    return { esMatches: shown.map((match) => matchRecord(offer, match, params['language']!, 'list')) };
  };
  const requestedList = (exchange: Exchange, test: MatchTest) =>
    list(exchange, requestedMatches(offer, exchange, test));

  for (const [name, belongs] of Object.entries(PAGES)) {
    api.get(`/${name}/:device`, (exchange) => requestedList(exchange, belongs));
    // Uses the same condition and filters as the list above, but ignores paging, so sports beyond
    // the first page are included.
    api.get(`/${name}/sports/:device`, (exchange) => sportsOf(requestedMatches(offer, exchange, belongs)));
  }
  api.get('/bonus-tip/sports', (exchange) => sportsOf(requestedMatches(offer, exchange, hasBonusTip)));
  for (const [path, belongs] of LISTS) api.get(path, (exchange) => requestedList(exchange, belongs));

  // Each path must call its placeholder `number`, whether `find` takes it as an id or as a code.
  const addMatchRoute = (path: string, find: (number: number) => Fixture | undefined) =>
    api.get(path, ({ params }) => {
      const match = find(Number(params['number']));
      if (!match) return reply(404, { message: 'The offer has no such match' });
      return matchRecord(offer, match, params['language']!, 'all');
    });
  addMatchRoute('/match/:number', (id) => offer.byId(id));
  addMatchRoute('/matchWithBets/:number', (id) => offer.byId(id));
  addMatchRoute('/matchbet/:number/tmstmp/:time', (id) => offer.byId(id));
  addMatchRoute('/match-by-code/:number', (code) => offer.byCode(code));
  api.get('/super/match/:code/:device', (exchange) => {
    const match = offer.byCode(Number(exchange.params['code']));
    // An unknown code gives an empty list, not a 404. The duels bypass `requestedMatches`, so only
    // paging applies to them.
    return list(exchange, match ? offer.duelsOf(match) : []);
  });

  const favourites = (exchange: Exchange) => {
    // Ids sent as strings must become numbers, or `includes` would never find them. The result is
    // in order of kick-off, not of the ids.
    const ids = exchange.json<readonly number[]>().map(Number);
    return requestedList(exchange, ({ id }) => ids.includes(id));
  };
  api.put('/sport/:sport/favorite/:device', favourites);
  api.put('/favorite/matches/:device', favourites);
  api.post('/sport/:sport/leaguesAndGroups/:device', (exchange) => {
    // A league qualifies through either array. If both are left out, nothing matches; the sport in
    // the path still narrows the result.
    const { leagueIds = [], leagueGroupIds = [] } = exchange.json<Record<string, readonly number[]>>();
    return requestedList(
      exchange,
      ({ league }) => leagueIds.includes(league.id) || leagueGroupIds.includes(groupIdOf(league.country)),
    );
  });
  api.put('/matchMapForTipTypes', ({ json, params }) => {
    const wanted = Object.entries(json<Record<string, { readonly tipTypes: readonly number[] }>>());
    return Object.fromEntries(
      wanted.flatMap(([id, { tipTypes }]) => {
        const match = offer.byId(Number(id));
        // Unknown ids are left out of the answer, so one outdated id doesn't fail the whole
        // request.
        return match ? [[id, matchForTips(offer, match, params['language']!, tipTypes)]] : [];
      }),
    );
  });
}

/** Returns the sports of the matches in display order. */
function sportsOf(matches: readonly Fixture[]): readonly string[] {
  const present = new Set(matches.map(({ sport }) => sport));
  // Filtering `SPORTS` instead of listing the set gives the display order, whatever the order of
  // the matches.
  return SPORTS.filter(({ code }) => present.has(code)).map(({ code }) => code);
}
