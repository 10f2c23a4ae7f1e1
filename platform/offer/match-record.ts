import { translate } from '../texts/localized-text.ts';
import { DAY, type Fixture } from './fixture.ts';
import { groupIdOf, groupTokenOf } from './leagues.ts';
import { betCodeOf } from './markets/catalogue.ts';
import { specifiersOf } from './markets/market.ts';
import { SPORT_MARKETS } from './markets/sport-markets.ts';
import type { MarketOdds } from './odds/market-odds.ts';
import { noteOn } from './notes.ts';
import type { Offer } from './offer.ts';
import { providersOf } from './providers.ts';
import { SPORTS } from './sports.ts';

/** Odds of one tip at one special value: `betMap[tipCode][specialValue]`. */
interface OddRecord {
  /** "U" is open, "K" is closed. */
  readonly s: 'U' | 'K';
  readonly ov: number;
  readonly bpc: number;
  readonly bc: number;
}

type BetMap = Record<string, Record<string, OddRecord>>;

/** List rows show one line of a market, so lists contain only the most balanced ones. */
const LINES_IN_A_LIST = 3;

/**
 * Match record for lists, with the markets that list rows can show, or for match pages, with all markets. Player
 * duels use the short format of odds.
 */
export function matchRecord(offer: Offer, match: Fixture, language: string, extent: 'list' | 'all') {
  const odds = offer.oddsOf(match);
  const shown = extent === 'list' ? forList(match.sport, odds) : odds;
  return {
    ...matchHeader(match, language),
    oddsCount: odds.reduce((all, market) => all + market.odds.filter((odd) => odd !== null).length, 0),
    ...(match.sport === 'PL'
      ? toShortFormat(shown)
      : { betMap: betMapOf(match.sport, shown), odds: toShortFormat(odds.slice(0, 1)).odds }),
  };
}

/** Match record with the odds of the given tips only, each at the line that a list would show. */
export function matchForTips(offer: Offer, match: Fixture, language: string, tips: readonly number[]) {
  const odds = offer
    .oddsOf(match)
    .filter(({ market }) => market.tips.some(({ code }) => tips.includes(code)));
  const { odds: all, params } = toShortFormat(odds);
  const wanted = Object.entries(all).filter(([tip]) => tips.includes(Number(tip)));
  return { ...matchHeader(match, language), odds: Object.fromEntries(wanted), params };
}

function forList(sport: string, odds: readonly MarketOdds[]): readonly MarketOdds[] {
  return SPORT_MARKETS[sport]!.top.flat().flatMap((market) => {
    const lines = odds.filter((offer) => offer.market === market);
    if (market.layout.line === 'MIN' || market.tips.length === 1) return lines;
    const near = lines.toSorted((a, b) => imbalanceOf(a) - imbalanceOf(b)).slice(0, LINES_IN_A_LIST);
    return lines.filter((line) => near.includes(line));
  });
}

export function matchHeader(match: Fixture, language: string) {
  const { id, code, sport, league, home, away, kickOff, hasBonusTip, partOf } = match;
  const { feed, brMatchId } = providersOf(match);
  const isRace = league.participants === 'drivers';
  return {
    id,
    matchCode: code,
    round: roundOf(kickOff),
    sport,
    sportToken: sportTokenOf(sport),
    home,
    away,
    leagueId: league.id,
    leagueName: translate(league.fullName, language),
    leagueShort: league.shortName,
    leagueToken: `${padded(league.order)}#${league.id}`,
    leagueSortValue: padded(league.order),
    leagueGroupId: groupIdOf(league.country),
    leagueGroupToken: groupTokenOf(league.country, language),
    leagueCategory: leagueCategoryOf(match),
    leagueType: hasBonusTip ? '6' : '1',
    leagueRiskLevel: league.tier,
    ticketPrintType: isRace || partOf ? 3 : 1,
    kickOffTime: kickOff,
    conditions: league.tier === 3 && id % 5 === 0 ? '3' : '1',
    feed,
    brMatchId,
    bonusDisabled: !!league.isAroundTheClock,
    hasBonusTip,
    status: 0,
    showInLive: false,
    matchInfo: noteOn(match, language),
  };
}

/** Returns `null` for ordinary matches. */
export function leagueCategoryOf({ league, partOf }: Fixture): string | null {
  if (league.participants === 'drivers') return 'OUTRIGHTS';
  return partOf ? 'PLAYERS' : null;
}

/** The round of the offer is the week, counted from 1970. */
export const roundOf = (kickOff: number) => Math.floor(kickOff / (7 * DAY));

/** Format: "position#code". Clients sort by the whole token and display the part after "#". */
const sportTokenOf = (sport: string) =>
  `${padded(SPORTS.findIndex(({ code }) => code === sport) + 1)}#${sport}`;

const padded = (order: number) => String(order).padStart(4, '0');

function betMapOf(sport: string, offers: readonly MarketOdds[]): BetMap {
  const betMap: BetMap = {};
  for (const { market, specialValue, odds } of offers) {
    const bc = betCodeOf(sport, market);
    market.tips.forEach(({ code }, i) => {
      const odd = odds[i] ?? 0;
      betMap[code] ??= {};
      betMap[code][specialValue] = { s: odd ? 'U' : 'K', ov: odd, bpc: code, bc };
    });
  }
  return betMap;
}

/**
 * Short format of odds: only the most balanced line of each market. `params` holds its value under the name of
 * the market's specifier.
 */
function toShortFormat(offers: readonly MarketOdds[]) {
  const odds: Record<string, number> = {};
  const params: Record<string, string> = {};
  for (const [market, lines] of Map.groupBy(offers, ({ market }) => market)) {
    const line = balanced(lines);
    market.tips.forEach(({ code }, i) => {
      if (line.odds[i]) odds[code] = line.odds[i];
    });
    if (market.special) params[market.special.param] = specifierValue(line);
  }
  return { odds, params };
}

const balanced = (lines: readonly MarketOdds[]) =>
  lines.reduce((best, line) => (imbalanceOf(line) < imbalanceOf(best) ? line : best));

/** Difference between the first two odds of a line. 0 is perfectly balanced. */
function imbalanceOf({ odds: [one, other] }: MarketOdds): number {
  return Math.abs((one ?? 1000) - (other ?? 0));
}

/** Returns the value of the market's own specifier: "2.5" for "total=2.5". */
export function specifierValue({ market: { special }, specialValue }: MarketOdds): string {
  return specifiersOf(specialValue).get(special?.param ?? '') ?? specialValue;
}
