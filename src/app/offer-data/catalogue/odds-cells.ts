import type { BetPickGroupPosition } from './bet-page-layout';
import type { BetPickGroup, SpecialValuePosition } from './bet-pick-catalogue';

type Position = Pick<BetPickGroupPosition, 'picksPerRow' | 'specialValuePosition'> | null | undefined;
type Market = Pick<BetPickGroup, 'handicapParam' | 'displaySpecifiers'> | null | undefined;

/** Returns where a market shows its line, or `null` if it has none. */
export function linePositionOf(position: Position, group: Market): SpecialValuePosition | null {
  const hasLine = !!group?.handicapParam || !!group?.displaySpecifiers;
  return (hasLine && position?.specialValuePosition) || null;
}

/**
 * Returns the number of cells in a row of odds: one for each odd, and one for a line that is shown beside them.
 */
export function cellCount(position: Position, group: Market): number {
  const isBeside = ['L', 'C', 'R'].includes(linePositionOf(position, group) ?? '');
  return Number(position?.picksPerRow ?? 0) + (isBeside ? 1 : 0);
}
