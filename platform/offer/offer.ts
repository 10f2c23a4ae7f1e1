import { DAY, type Fixture } from './fixture.ts';
import { fixturesOf } from './fixtures.ts';
import { SPORT_MARKETS, prematchMarkets } from './markets/sport-markets.ts';
import { type MarketOdds, oddsOf } from './odds/market-odds.ts';
import { probabilitiesOf } from './odds/match-probabilities.ts';
import { type MatchSlots, programmeFor } from './programme.ts';

const DAYS_AHEAD = 7;
const DAYS_BACK = 3;
const MAX_CACHED_MATCHES = 400;
/** How long the odds of a match stay unchanged. */
const REVISION_INTERVAL = 10 * 60_000;

/** An odd that was set by hand through a steering request. */
export interface ManualOdd {
  readonly tipType: number;
  readonly specialValue: string;
  readonly value: number | null;
}

/** All matches and their odds. They are calculated from the clock; only odds set by hand are stored. */
export class Offer {
  readonly now: () => number;
  private readonly programme: readonly MatchSlots[];
  private readonly days = new Map<number, readonly Fixture[]>();
  /** Cache for the odds of the matches requested last. */
  private readonly oddsCache = new Map<
    number,
    { readonly at: number; readonly odds: readonly MarketOdds[] }
  >();
  private readonly manualOdds = new Map<
    number,
    { readonly at: number; readonly odds: readonly ManualOdd[] }
  >();

  constructor(now: () => number = Date.now, programme = programmeFor(0)) {
    this.now = now;
    this.programme = programme;
  }

  /** Matches open for bets before kick-off, the next one first. Their duels are not included. */
  open(): readonly Fixture[] {
    const now = this.now();
    return this.between(now, now + DAYS_AHEAD * DAY)
      .filter(({ announced, partOf }) => announced <= now && !partOf)
      .toSorted((a, b) => a.kickOff - b.kickOff || a.league.order - b.league.order || a.id - b.id);
  }

  duelsOf(match: Fixture): readonly Fixture[] {
    return this.between(match.kickOff, match.kickOff + 1).filter(({ partOf }) => partOf?.id === match.id);
  }

  byId(id: number): Fixture | undefined {
    return this.searchableMatches().find((match) => match.id === id);
  }

  byCode(code: number): Fixture | undefined {
    return this.searchableMatches().find((match) => match.code === code);
  }

  /** Returns the matches that kick off at or after `from` and before `to`. */
  between(from: number, to: number): readonly Fixture[] {
    const days = [];
    for (let day = Math.floor(from / DAY); day * DAY < to; day++) days.push(...this.day(day));
    return days.filter(({ kickOff }) => kickOff >= from && kickOff < to);
  }

  /** Time at which the odds of a match last changed. */
  revisedAt({ id }: Fixture): number {
    const shift = (id * 7919) % REVISION_INTERVAL;
    const revised = Math.floor((this.now() - shift) / REVISION_INTERVAL) * REVISION_INTERVAL + shift;
    return Math.max(revised, this.manualOdds.get(id)?.at ?? 0);
  }

  /** Odds before the match. Empty once it has started. */
  oddsOf(match: Fixture): readonly MarketOdds[] {
    if (match.kickOff <= this.now()) return [];
    const at = this.revisedAt(match);
    const known = this.oddsCache.get(match.id);
    if (known?.at === at) return known.odds;
    const calculated = oddsOf(prematchMarkets(SPORT_MARKETS[match.sport]!), probabilitiesOf(match, at));
    const odds = withManualOdds(calculated, this.manualOdds.get(match.id)?.odds ?? []);
    this.oddsCache.delete(match.id);
    this.oddsCache.set(match.id, { at, odds });
    if (this.oddsCache.size > MAX_CACHED_MATCHES) this.oddsCache.delete(this.oddsCache.keys().next().value!);
    return odds;
  }

  setOdd(match: Fixture, odd: ManualOdd): void {
    this.oddsCache.delete(match.id);
    this.manualOdds.set(match.id, {
      at: this.now(),
      odds: [...(this.manualOdds.get(match.id)?.odds ?? []), odd],
    });
  }

  reset(): void {
    this.manualOdds.clear();
    this.oddsCache.clear();
  }

  /** Matches from a few days ago until the end of the current offer. */
  private searchableMatches(): readonly Fixture[] {
    const now = this.now();
    return this.between(now - DAYS_BACK * DAY, now + DAYS_AHEAD * DAY);
  }

  private day(day: number): readonly Fixture[] {
    let fixtures = this.days.get(day);
    if (!fixtures) {
      fixtures = fixturesOf(day, this.programme);
      this.days.set(day, fixtures);
      const today = Math.floor(this.now() / DAY);
      for (const old of this.days.keys()) if (old < today - DAYS_BACK - 1) this.days.delete(old);
    }
    return fixtures;
  }
}

/** Replaces odds by those set by hand. If a tip was set twice, the later odd applies. */
export function withManualOdds(
  offers: readonly MarketOdds[],
  manualOdds: readonly ManualOdd[],
): readonly MarketOdds[] {
  if (!manualOdds.length) return offers;
  return offers.map(({ market, specialValue, odds }) => ({
    market,
    specialValue,
    odds: odds.map((odd, i) => {
      const manual = manualOdds.findLast(
        (other) => other.tipType === market.tips[i]!.code && other.specialValue === specialValue,
      );
      return manual ? manual.value : odd;
    }),
  }));
}
