import { DAY, type Fixture } from './fixture.ts';
import { fixturesOf } from './fixtures.ts';
import { SPORT_MARKETS, beforeTheMatch } from './markets/sport-markets.ts';
import { type MarketOdds, oddsOf } from './odds/market-odds.ts';
import { outlookOf } from './odds/match-outlook.ts';
import { type Grounds, programmeFor } from './programme.ts';

const DAYS_AHEAD = 7;
const DAYS_BACK = 3;
const MOST_PRICED = 400;
/** The odds of a match stay as they are for so long. */
const REVISION = 10 * 60_000;

/** An odd that somebody has set by hand. */
export interface SetOdd {
  readonly tipType: number;
  readonly specialValue: string;
  readonly value: number | null;
}

/** The one offer from which every question is answered. It follows from the clock; only what is set by hand is kept. */
export class Offer {
  readonly now: () => number;
  private readonly programme: readonly Grounds[];
  private readonly days = new Map<number, readonly Fixture[]>();
  /** The matches that were asked for last, with their odds. */
  private readonly priced = new Map<number, { readonly at: number; readonly odds: readonly MarketOdds[] }>();
  private readonly setByHand = new Map<number, { readonly at: number; readonly odds: readonly SetOdd[] }>();

  constructor(now: () => number = Date.now, programme = programmeFor(0)) {
    this.now = now;
    this.programme = programme;
  }

  /** What can be bet on before kick-off, the next match first. Duels stand beneath their super matches. */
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
    return this.around().find((match) => match.id === id);
  }

  byCode(code: number): Fixture | undefined {
    return this.around().find((match) => match.code === code);
  }

  /** Every match that kicks off from one moment until another. */
  between(from: number, to: number): readonly Fixture[] {
    const days = [];
    for (let day = Math.floor(from / DAY); day * DAY < to; day++) days.push(...this.day(day));
    return days.filter(({ kickOff }) => kickOff >= from && kickOff < to);
  }

  /** When the odds of a match were last drawn up. */
  revisedAt({ id }: Fixture): number {
    const shift = (id * 7919) % REVISION;
    const revised = Math.floor((this.now() - shift) / REVISION) * REVISION + shift;
    return Math.max(revised, this.setByHand.get(id)?.at ?? 0);
  }

  /** The odds of a match as long as it has not begun. */
  oddsOf(match: Fixture): readonly MarketOdds[] {
    if (match.kickOff <= this.now()) return [];
    const at = this.revisedAt(match);
    const known = this.priced.get(match.id);
    if (known?.at === at) return known.odds;
    const odds = oddsOf(beforeTheMatch(SPORT_MARKETS[match.sport]!), outlookOf(match, at));
    const set = this.setByHand.get(match.id)?.odds;
    const final = set ? odds.map((market) => withSetOdds(market, set)) : odds;
    this.priced.delete(match.id);
    this.priced.set(match.id, { at, odds: final });
    if (this.priced.size > MOST_PRICED) this.priced.delete(this.priced.keys().next().value!);
    return final;
  }

  setOdd(match: Fixture, odd: SetOdd): void {
    this.priced.delete(match.id);
    this.setByHand.set(match.id, {
      at: this.now(),
      odds: [...(this.setByHand.get(match.id)?.odds ?? []), odd],
    });
  }

  reset(): void {
    this.setByHand.clear();
    this.priced.clear();
  }

  /** What is on offer, and what was until a few days ago. */
  private around(): readonly Fixture[] {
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

const isSameTip = (one: SetOdd, other: SetOdd) =>
  one.tipType === other.tipType && one.specialValue === other.specialValue;

/** The odds with those that were set by hand in their place; of two for the same tip, the later holds. */
export function withSetOdds(offer: MarketOdds, set: readonly SetOdd[]): MarketOdds {
  const odds = offer.odds.map((odd, i) => {
    const tip = { tipType: offer.market.tips[i]!.code, specialValue: offer.specialValue, value: odd };
    return (set.findLast((other) => isSameTip(other, tip)) ?? tip).value;
  });
  return { ...offer, odds };
}
