import { type Exchange, reply } from '../http/router.ts';
import type { Platform } from '../platform.ts';
import type { Fixture } from './fixture.ts';
import { matchForTips, matchRecord } from './match-record.ts';
import { matchesFor } from './narrowing.ts';
import type { Offer } from './offer.ts';
import { isFoundBy } from './search.ts';
import { SPORTS } from './sports.ts';

const SOON = 3 * 3_600_000;
const TOMORROW = 24 * 3_600_000;

/** The lists that a player can open, each with the matches that belong on it. */
const LISTS: Readonly<Record<string, (match: Fixture, offer: Offer) => boolean>> = {
  top: ({ isTop }) => isTop,
  'top-played': ({ isTop, id }) => isTop && id % 2 === 0,
  last_minute: ({ kickOff }, offer) => kickOff < offer.now() + SOON,
  'last-minute': ({ kickOff }, offer) => kickOff < offer.now() + SOON,
  bonus: ({ hasBonusTip }) => hasBonusTip,
  bonusTip: ({ hasBonusTip }) => hasBonusTip,
  bonusTipBetMap: ({ hasBonusTip }) => hasBonusTip,
  super: ({ isSuper }) => isSuper,
  time: () => true,
  timeline: () => true,
};

/** Every question about matches; their answers all come out of the one offer. */
export function registerMatches({ rest, offer }: Platform): void {
  const api = rest.below('/offer/:language');

  const list = ({ params, query }: Exchange, matches: readonly Fixture[]) => {
    const most = Number(query.get('offset')) || Infinity;
    const from = Number(query.get('from')) || 0;
    return {
      esMatches: matches
        .slice(from, from + most)
        .map((match) => matchRecord(offer, match, params['language']!, 'list')),
    };
  };
  const wished = (exchange: Exchange, test?: (match: Fixture) => boolean) =>
    matchesFor(offer, { ...Object.fromEntries(exchange.query), ...exchange.params }, test);
  const single = (match: Fixture | undefined, { params }: Exchange) =>
    match
      ? matchRecord(offer, match, params['language']!, 'all')
      : reply(404, { message: 'The offer has no such match' });

  api.get('/match/:id', (exchange) => single(offer.byId(Number(exchange.params['id'])), exchange));
  api.get('/matchWithBets/:id', (exchange) => single(offer.byId(Number(exchange.params['id'])), exchange));
  api.get('/matchbet/:id/tmstmp/:time', (exchange) =>
    single(offer.byId(Number(exchange.params['id'])), exchange),
  );
  api.get('/match-by-code/:code', (exchange) =>
    single(offer.byCode(Number(exchange.params['code'])), exchange),
  );

  const announced = (exchange: Exchange) =>
    list(
      exchange,
      wished(exchange, ({ kickOff }) => kickOff < offer.now() + TOMORROW),
    );
  api.get('/sport/ann/:device', announced);
  api.get('/live/announcement/:device', announced);

  for (const [name, belongs] of Object.entries(LISTS)) {
    const matches = (exchange: Exchange) => wished(exchange, (match) => belongs(match, offer));
    api.get(`/${name}/:device`, (exchange) => list(exchange, matches(exchange)));
    api.get(`/${name}/sports/:device`, (exchange) => sportsOf(matches(exchange)));
  }
  api.get('/top/time/:device', (exchange) =>
    list(
      exchange,
      wished(exchange, ({ isTop }) => isTop),
    ),
  );
  api.get('/bonus-tip/sports', (exchange) => sportsOf(wished(exchange, ({ hasBonusTip }) => hasBonusTip)));
  api.get('/promoMatches', (exchange) =>
    list(
      exchange,
      wished(exchange, ({ league }) => !!league.tag),
    ),
  );

  api.get('/super/match/:code/:device', (exchange) => {
    const match = offer.byCode(Number(exchange.params['code']));
    return list(exchange, match ? offer.duelsOf(match) : []);
  });

  for (const prefix of ['/sport/:sport', '/ext/sport/:sport']) {
    const category = prefix.startsWith('/ext') ? '/:category' : '';
    api.get(`${prefix}/league/:league${category}/:device`, (exchange) => list(exchange, wished(exchange)));
    api.get(`${prefix}/league-group/:group${category}/:device`, (exchange) =>
      list(exchange, wished(exchange)),
    );
    api.get(`${prefix}${category}/:device`, (exchange) => list(exchange, wished(exchange)));
  }
  api.post('/sport/:sport/leaguesAndGroups/:device', (exchange) => {
    const { leagueIds = [], leagueGroupIds = [] } = exchange.json<Record<string, readonly number[]>>();
    const inLeagues = matchesFor(offer, { ...exchange.params }, ({ league }) =>
      leagueIds.includes(league.id),
    );
    const inGroups = leagueGroupIds.flatMap((group) =>
      matchesFor(offer, { ...exchange.params, group: String(group) }),
    );
    return list(exchange, [...new Set([...inLeagues, ...inGroups])]);
  });
  const byLeagueIds = (exchange: Exchange) => {
    const ids = exchange.query
      .getAll('ids')
      .flatMap((some) => some.split(','))
      .map(Number);
    return list(
      exchange,
      wished(exchange, ({ league }) => ids.includes(league.id)),
    );
  };
  api.get('/leagues/by-ids', byLeagueIds);
  api.get('/leagues/by-ids/desk', byLeagueIds);
  api.get('/oddrange/:sport/:device', (exchange) =>
    list(exchange, wished(exchange, inOddRange(offer, exchange))),
  );

  const favourites = (exchange: Exchange) => {
    const ids = exchange.json<readonly number[]>().map(Number);
    return list(
      exchange,
      wished(exchange, ({ id }) => ids.includes(id)),
    );
  };
  api.put('/sport/:sport/favorite/:device', favourites);
  api.put('/favorite/matches/:device', favourites);
  api.put('/matchMapForTipTypes', ({ json, params }) => {
    const wanted = Object.entries(json<Record<string, { readonly tipTypes: readonly number[] }>>());
    return Object.fromEntries(
      wanted.flatMap(([id, { tipTypes }]) => {
        const match = offer.byId(Number(id));
        return match ? [[id, matchForTips(offer, match, params['language']!, tipTypes)]] : [];
      }),
    );
  });

  api.get('/search/:term/:device', (exchange) =>
    list(exchange, wished(exchange, isFoundBy(exchange.params['term']!))),
  );
}

/** The sports of some matches in the order in which every page shows them. */
function sportsOf(matches: readonly Fixture[]): readonly string[] {
  const present = new Set(matches.map(({ sport }) => sport));
  return SPORTS.filter(({ code }) => present.has(code)).map(({ code }) => code);
}

/** Matches whose favourite has an odd in the range. */
export function inOddRange(offer: Offer, { query }: Exchange): (match: Fixture) => boolean {
  const from = Number(query.get('fromOdd')) || 1;
  const to = Number(query.get('toOdd')) || Infinity;
  return (match) => {
    const odds = offer.oddsOf(match)[0]?.odds ?? [];
    return odds.some((odd) => odd !== null && odd >= from && odd <= to);
  };
}
