/*
 * Tests the offer against a real server on a local port and, where that is simpler, directly
 * through the `offer` object of the same platform. The HTTP tests compare lists, searches and
 * match pages with each other or with `offer`, so they need no fixed matches. The tests share one
 * platform, so a test that changes odds has to reset them.
 */
import assert from 'node:assert/strict';
import type { AddressInfo } from 'node:net';
import { after, before, test } from 'node:test';
import { LANGUAGES } from '../texts/localized-text.ts';
import { createPlatform } from '../create-platform.ts';
import type { Fixture } from './fixture.ts';
import { LEAGUES, sidesIn } from './leagues.ts';
import { betPages } from './markets/bet-pages.ts';
import { catalogueIn } from './markets/catalogue.ts';
import { BOTH_SCORE } from './markets/part-markets.ts';
import { DOUBLE_CHANCE, RESULT } from './markets/result-markets.ts';
import { SPORT_MARKETS, prematchMarkets, liveMarkets } from './markets/sport-markets.ts';
import { TOTAL } from './markets/total-markets.ts';
import { isFoundBy } from './search.ts';

// Odds change every few minutes. With a fixed time they stay the same during a test.
const start = Date.now();
const { server, platform } = createPlatform({ edition: 'korrs', client: 'dist/none', now: () => start });
const { offer } = platform;
let api: string;

before(async () => {
  // Port 0 lets the system choose a free port. The address is known only once the server listens,
  // so `api` is set afterwards.
  await new Promise<void>((resolve) => server.listen(0, resolve));
  api = `http://localhost:${(server.address() as AddressInfo).port}/restapi/offer/en`;
});
after(() => {
  // Connections kept alive by `fetch` could otherwise delay the end of the test run.
  server.closeAllConnections();
  server.close();
});

interface Match {
  readonly id: number;
  readonly matchCode: number;
  readonly home: string;
  readonly sport: string;
  readonly oddsCount: number;
  readonly betMap: unknown;
}
interface Category {
  readonly id: string;
  readonly count: number;
}
/**
 * Fails with the path as its message unless the status is 200. The type `T` is only claimed, not
 * checked.
 */
const get = async <T>(path: string): Promise<T> => {
  const response = await fetch(api + path);
  assert.equal(response.status, 200, path);
  return response.json() as Promise<T>;
};
const matches = async (path: string) => (await get<{ esMatches: Match[] }>(path)).esMatches;
const ids = (list: readonly Match[]) => list.map(({ id }) => id);

test('has enough matches, sports and leagues, and unique ids and codes', () => {
  const open = offer.open();
  const sports = new Set(open.map(({ sport }) => sport));
  // The programme depends on the current date, so the test checks a range instead of an exact
  // number.
  assert.ok(open.length > 1300 && open.length < 1900, `${open.length} matches`);
  assert.ok(sports.size >= 20, `${sports.size} sports`);
  assert.ok(new Set(open.map(({ league }) => league)).size > 200);
  for (const key of ['id', 'code'] as const) {
    assert.equal(new Set(open.map((match) => match[key])).size, open.length, key);
  }
});

test('lets no club play in the leagues of two countries', () => {
  const countries = new Map<string, string>();
  // International leagues are left out, since a club may play there as well as in its own country.
  for (const league of LEAGUES.filter(
    ({ participants, country }) => participants === 'clubs' && country.code !== 'INT',
  )) {
    for (const side of sidesIn(league)) {
      // The sport is part of the key, so clubs of different sports may share a name.
      const club = `${league.sport} ${side}`;
      const { code } = league.country;
      // A club seen for the first time is compared with its own code and passes. From then on, the
      // stored country must match.
      assert.equal(countries.get(club) ?? code, code, club);
      countries.set(club, code);
    }
  }
});

test('returns the same match from lists, searches and match pages', async () => {
  const { categories: sports } = await get<{ categories: Category[] }>('/categories/s');
  // The counts add up to the whole offer only if each match belongs to exactly one sport.
  assert.equal(
    sports.reduce((all, { count }) => all + count, 0),
    offer.open().length,
  );
  for (const sport of ['S', 'B', 'T']) {
    const { categories } = await get<{ categories: Category[] }>(`/categories/sport/${sport}/l`);
    const league = categories[0]!;
    const inLeague = await matches(`/sport/${sport}/league/${league.id}/mob?annex=1`);
    assert.equal(inLeague.length, league.count);

    const match = inLeague.at(-1)!;
    const found = await matches(`/search/${encodeURIComponent(match.home)}/mob`);
    const byNumber = await matches(`/search/${match.matchCode}/mob`);
    // A search may return other matches too, so the match is picked by id. The whole record must
    // then equal the one from the league list.
    assert.deepEqual(
      [found, byNumber].map((list) => list.find(({ id }) => id === match.id)),
      [match, match],
    );
    const whole = await get<Match>(`/match/${match.id}?annex=1`);
    assert.deepEqual(await get(`/match-by-code/${match.matchCode}`), whole);
    assert.equal(whole.oddsCount, match.oddsCount);
    assert.ok(whole.oddsCount >= 50 && whole.oddsCount <= 600, `${whole.oddsCount} odds`);
  }
});

test('finds a match by the beginning of its names, regardless of case and diacritics', () => {
  const country = { name: { sr: 'Nemačka', en: 'Germany' } };
  // Only the fields set here exist, despite the cast. If `isFoundBy` reads another one, this test
  // has to provide it.
  const match = { code: 1234, home: 'Rot-Weiß Altmühren', away: 'Đerdap', league: { country } } as Fixture;
  // The terms belong to the results below by position. A term may begin at a later word, such as
  // 'altmuhr', match the country in Serbian, such as 'nema', or match the start of the code, such
  // as '12'. A name combined with a code finds nothing, and neither does a lone hyphen.
  const found = ['rot-weiß', 'Rot weiss alt', 'altmuhr', 'djerdap', 'derdap', 'nema', '12', 'weiß 12', '-'];
  assert.deepEqual(
    found.map((term) => isFoundBy(term, match)),
    [true, true, true, true, true, true, true, false, false],
  );
});

test('applies filters to all lists in the same way', async () => {
  const hour = 3_600_000;
  const soon = offer.open().filter(({ kickOff }) => kickOff < offer.now() + 3 * hour);
  const { categories } = await get<{ categories: Category[] }>('/categories/s?annex=1&hours=3');
  assert.equal(
    categories.reduce((all, { count }) => all + count, 0),
    soon.length,
  );
  const { forDayList } = await get<{ forDayList: string[] }>('/categoryFilter');
  // The entries come without a year, so it is added here. It is taken from the day after, because
  // on 31 December tomorrow is already in the next year.
  const tomorrow = forDayList[1] + String(new Date(offer.now() + 24 * hour).getFullYear());
  const ofTheDay = await matches(`/time/mob?annex=1&date=${tomorrow}`);
  const handball = await matches(`/sport/HB/mob?annex=1&date=${tomorrow}`);
  // Two empty lists would also be equal, so the comparison below needs at least one match.
  assert.ok(handball.length > 0);
  // Compares the order as well as the matches.
  assert.deepEqual(ids(handball), ids(ofTheDay.filter(({ sport }) => sport === 'HB')));

  const top = await matches('/top/mob?annex=1&offset=5');
  // The value of `offset` is expected to be the number of matches returned.
  assert.equal(top.length, 5);
  const sports = await get<string[]>('/top/sports/mob?annex=1');
  assert.ok(top.every(({ sport }) => sports.includes(sport)));
  // Uses `fetch` directly, because `get` accepts no status but 200.
  assert.equal((await fetch(`${api}/match/1`)).status, 404);
});

test('splits a super match into duels that can be bet on', async () => {
  const [match] = await matches('/super/mob?annex=1');
  const duels = await matches(`/super/match/${match!.matchCode}/mob?annex=1`);
  assert.ok(duels.length > 3 && new Set(duels.map(({ sport }) => sport)).size > 1);
  // `open` leaves duels out, but each can still be requested by its id.
  assert.deepEqual(ids([await get<Match>(`/match/${duels[0]!.id}`)]), [duels[0]!.id]);
  // Clients have to read both formats of odds.
  assert.deepEqual(new Set(duels.map(({ betMap }) => !!betMap)), new Set([true, false]));
  // A duel has no duels of its own. The answer is an empty list with status 200, not an error.
  assert.deepEqual(await matches(`/super/match/${duels[0]!.matchCode}/mob`), []);
});

test('includes a margin in all odds, and they never contradict each other', () => {
  for (const match of offer.open().slice(0, 400)) {
    const odds = offer.oddsOf(match);
    for (const { market, specialValue, odds: prices } of odds) {
      // In these markets, several tips or none can win.
      const isOpen = /Double chance|to nil|margin/.test(market.name.en);
      // The sum below makes sense only where exactly one tip wins and each has a price. Markets
      // with a single price or a missing one are skipped too.
      const isWhole = prices.length > 1 && prices.every((odd) => odd !== null) && !isOpen;
      const name = `${match.sport} ${market.name.en} ${specialValue} ${prices}`;
      assert.ok(
        prices.every((odd) => odd === null || (odd >= 1.01 && odd <= 1000)),
        name,
      );
      // Sum of the implied probabilities; what exceeds 1 is the margin. Two odds of 1.85 give 0.54
      // + 0.54 = 1.08, which is within the limits. A null price yields Infinity, but `isWhole` is
      // false then.
      const share = prices.reduce<number>((all, odd) => all + 1 / odd!, 0);
      if (isWhole) assert.ok(share > 1.01 && share < 1.3, `${name}: ${share}`);
    }
    // Takes the second price of each total in the order offered. A higher line is harder to
    // exceed, so the prices must not fall from one line to the next.
    const over = odds.flatMap(({ market, odds: [, odd] }) => (market === TOTAL && odd ? [odd] : []));
    assert.deepEqual(
      over,
      over.toSorted((a, b) => a - b),
    );
    const result = odds.find(({ market }) => market === RESULT)?.odds;
    const double = odds.find(({ market }) => market === DOUBLE_CHANCE)?.odds;
    // A double chance also wins with a second result, so it must pay less than the single result
    // in the same position. Sports without one of the two markets are skipped.
    if (result && double) assert.ok(double[0]! < result[0]! && double[2]! < result[2]!);
  }
});

test('has names and a position on bet pages for everything on offer', () => {
  // One match per sport is enough here, namely the one that kicks off first.
  const matches = [...Map.groupBy(offer.open(), ({ sport }) => sport).values()].map(([match]) => match!);
  const tips = matches.flatMap((match) =>
    offer
      .oddsOf(match)
      .flatMap(({ market }) => market.tips)
      .map(({ code }) => `${code}_${match.sport}`),
  );
  const pages = Object.values(betPages().betPages) as Record<string, Record<string, Layout[]>>[];
  const groupIds = pages
    .flatMap((page) => Object.values(page).flatMap((phases) => Object.values(phases)))
    .flatMap(([layout]) => layout!.betPickGroupPositions)
    .map(({ betPickGroupId }) => betPickGroupId);
  // Without this check, empty lists would let the loops below pass without testing anything.
  assert.ok(tips.length > 1000 && groupIds.length > 1000);
  for (const language of LANGUAGES) {
    const { betPickMap, betPickGroupMap, betMap } = catalogueIn(language);
    for (const tip of tips) {
      const pick = betPickMap[tip];
      // Each tip needs its texts and must also lead to an existing entry in `betMap`.
      assert.ok(pick?.caption && pick.label && betMap[pick.betCode], `${tip} in ${language}`);
    }
    for (const id of groupIds) assert.ok(betPickGroupMap[id], `${id} in ${language}`);
  }
});
interface Layout {
  readonly betPickGroupPositions: readonly { readonly betPickGroupId: number }[];
}

test('uses no tip code twice in a sport, and offers fewer markets during the match', () => {
  for (const [sport, markets] of Object.entries(SPORT_MARKETS)) {
    // Markets with `viewOf` are left out, so they may repeat the codes of other markets.
    const tips = markets.all.filter(({ viewOf }) => !viewOf).flatMap((market) => market.tips);
    // Keeps a code if it already occurred earlier in the list: of 5, 7, 5 the last one remains. On
    // failure, the message thus shows the repeated codes.
    const twice = tips.map(({ code }) => code).filter((code, i, codes) => codes.indexOf(code) < i);
    assert.deepEqual(twice, [], sport);
  }
  assert.ok(prematchMarkets(SPORT_MARKETS['S']!).length > 50);
  assert.ok(liveMarkets(SPORT_MARKETS['S']!).length < 25);
});

test('keeps an odd that was set by hand until the reset', () => {
  const match = offer.open().find(({ sport }) => sport === 'S')!;
  // Asks the offer again on each call, so that it sees the odds after a change and after the
  // reset.
  const price = () => offer.oddsOf(match).find(({ market }) => market === BOTH_SCORE)!.odds[0];
  const [before, revised] = [price(), offer.revisedAt(match)];
  // `specialValue` must equal that of the market offered, here the text 'NULL'. Otherwise the odd
  // would not be replaced.
  offer.setOdd(match, { tipType: BOTH_SCORE.tips[0]!.code, specialValue: 'NULL', value: 77 });
  assert.equal(price(), 77);
  // The time of the revision has to move as well, because `OfferEvents` uses it to find changed
  // matches.
  assert.ok(offer.revisedAt(match) > revised);
  offer.reset();
  // The clock stands still, so the calculated price must be exactly the same as before.
  assert.equal(price(), before);
});
