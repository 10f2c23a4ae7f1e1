import type { Market } from '../markets/market.ts';
import type { MatchProbabilities } from './probabilities.ts';
import { priceOf } from './price.ts';

/** Odds of a market at one special value, in the order of its tips. `null` means that a tip can't be bet on. */
export interface MarketOdds {
  readonly market: Market;
  readonly specialValue: string;
  readonly odds: readonly (number | null)[];
}

/** If an outcome is more probable than this, the market is closed. */
const MAX_CHANCE = 0.965;
/** Number of lines on each side of the balanced one. */
export const DEFAULT_DEPTH = 3;

export function oddsOf(
  markets: readonly Market[],
  probabilities: MatchProbabilities,
  depth = DEFAULT_DEPTH,
  moreMargin = 0,
): readonly MarketOdds[] {
  const offers: MarketOdds[] = [];
  for (const market of markets) {
    if (market.viewOf) continue;
    for (const [specialValue, chances] of market.chances(probabilities, depth)) {
      if (chances.some((chance) => chance > MAX_CHANCE)) continue;
      const odds = chances.map((chance) => priceOf(chance, market.margin + moreMargin));
      if (odds.some((odd) => odd !== null)) offers.push({ market, specialValue, odds });
    }
  }
  return offers;
}
