import type { BetPickGroupPosition } from './bet-page-layout';
import type { BetPickGroup, SpecialValuePosition } from './bet-pick-catalogue';

type Place = Pick<BetPickGroupPosition, 'picksPerRow' | 'specialValuePosition'> | null | undefined;
type Market = Pick<BetPickGroup, 'handicapParam' | 'displaySpecifiers'> | null | undefined;

/** Where a market shows its line, if it has one. */
export function linePlace(place: Place, group: Market): SpecialValuePosition | null {
  const hasLine = !!group?.handicapParam || !!group?.displaySpecifiers;
  return (hasLine && place?.specialValuePosition) || null;
}

/** Into how many cells a row of odds is cut: one for each odd, and one for a line that stands beside them. */
export function cellCount(place: Place, group: Market): number {
  const isBeside = ['L', 'C', 'R'].includes(linePlace(place, group) ?? '');
  return Number(place?.picksPerRow ?? 0) + (isBeside ? 1 : 0);
}
