import { compareTexts } from '../../core/texts/compare-texts';
import type { EsMatch } from '../prematch/es-match';

/** A sport on the favourites page. */
export interface FavoriteSport {
  readonly sport: string;
  readonly order: number | null;
  /** Number of matches. */
  readonly results: number;
  readonly open: 'minus';
}

/**
 * One entry per sport, sorted by the sport's configured order, then by code. Sports without an order come last.
 */
export function sportsInOrder(
  matches: readonly EsMatch[],
  orderOf: (sport: string) => number | null,
): FavoriteSport[] {
  const counts = new Map<string, number>();
  for (const { sport } of matches) counts.set(sport, (counts.get(sport) ?? 0) + 1);
  return [...counts]
    .map(([sport, results]): FavoriteSport => ({ sport, order: orderOf(sport), results, open: 'minus' }))
    .sort((one, other) => {
      const [order, otherOrder] = [one.order ?? Infinity, other.order ?? Infinity];
      return order === otherOrder ? compareTexts(one.sport, other.sport) : order - otherOrder;
    });
}

export function matchesInOrder(matches: readonly EsMatch[]): EsMatch[] {
  return matches.toSorted(
    (one, other) =>
      one.kickOffTime - other.kickOffTime ||
      compareTexts(one.leagueToken ?? '', other.leagueToken ?? '') ||
      one.matchCode - other.matchCode,
  );
}
