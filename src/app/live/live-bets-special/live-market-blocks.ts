import type { BetLine, BetPickGroup } from '../../offer-data/catalogue/bet-pick-catalogue';
import { type LiveOddsMap, isUsableOdd } from '../../offer-data/live/live-odds-map';
import type { LiveHeader } from '../../offer-data/live/live-records';
import { NO_LINE, hasSpecifiers } from '../../offer-data/odds/special-value';
import { type MarketBlock, type PositionedGroup, createMarketBlocks } from '../../offer-view/market-blocks';
import { type LiveCatalogue, type LiveMarketRow, liveMarketRow } from '../live-market';

/** A header on the page of a running match, with the odds below it. */
export type LiveMarketBlock = MarketBlock<LiveMarketRow>;

/** Sorts pinned groups first, then by their position on the page. */
export function inPageOrder(groups: readonly PositionedGroup[]): PositionedGroup[] {
  return groups.toSorted(
    (a, b) =>
      Number(b.isPinned) - Number(a.isPinned) ||
      (a.position.rowPosition ?? 0) - (b.position.rowPosition ?? 0),
  );
}

/**
 * Returns the bet lines with something to bet on: at least one of their groups has an open odd for its first
 * outcome.
 */
export function availableBetLines(
  lines: readonly BetLine[],
  groups: readonly PositionedGroup[],
  odds: LiveOddsMap | undefined,
): BetLine[] {
  const open = new Set(
    groups
      .filter(({ group }) => availableLines(odds, group.tipTypes?.slice(0, 1)).length)
      .map(({ group }) => group.lineCode),
  );
  return lines.filter(({ code }) => open.has(code));
}

/** Returns an empty list if no odd of the market can be bet on. */
export function marketBlocks(
  match: LiveHeader,
  odds: LiveOddsMap | undefined,
  positioned: PositionedGroup,
  catalogue: LiveCatalogue,
): LiveMarketBlock[] {
  const { group, position } = positioned;
  const nameAt = (line: string | null) =>
    catalogue.captions.getBetPickOrGroupName(group.name, line, match.home, match.away, match.leagueName);
  const rows = availableLines(odds, group.tipTypes).map((line) =>
    liveMarketRow(match, odds, group, position, line === NO_LINE ? null : line, catalogue),
  );
  return createMarketBlocks(positioned, rows, { nameAt, lineOf: (row) => headerLine(group, row, catalogue) });
}

/** Returns the open lines, sorted as text ("10.5" comes before "2.5") like on all screens of the offer. */
function availableLines(
  odds: LiveOddsMap | undefined,
  tipTypes: readonly number[] | null | undefined,
): string[] {
  const lines = (tipTypes ?? []).flatMap((tipType) => [...(odds?.get(String(tipType)) ?? [])]);
  return [...new Set(lines.filter(([, odd]) => isUsableOdd(odd)).map(([line]) => line))].sort();
}

/**
 * Returns the line that the header shows, or `null` if the name already contains it or it has another position.
 */
function headerLine(group: BetPickGroup, row: LiveMarketRow, { captions }: LiveCatalogue): string | null {
  if (row.linePosition !== 'H' || !row.line || group.name.includes('%s')) return null;
  return hasSpecifiers(row.specValue) ? captions.formatSpecialValue(row.line) : row.line;
}
