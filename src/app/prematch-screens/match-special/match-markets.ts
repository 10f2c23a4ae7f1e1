import type { BetLine, BetPickGroup } from '../../offer-data/catalogue/bet-pick-catalogue';
import type { BetPickService } from '../../offer-data/catalogue/bet-pick-service';
import type { PrematchBetService } from '../../offer-data/odds/prematch-bet-service';
import { NO_LINE } from '../../offer-data/odds/special-value';
import type { EsMatch } from '../../offer-data/prematch/es-match';
import { type MarketBlock, type PositionedGroup, createMarketBlocks } from '../../offer-view/market-blocks';
import { type MarketRow, lineOfParams, lineText, marketRowAt } from '../../offer-view/market-row';

/** A line is shown only if one of this many first outcomes of its market can be bet on. */
const MAX_CHECKED_TIPS = 3;

interface Catalogue {
  readonly betPicks: BetPickService;
  readonly odds: PrematchBetService;
}

/** Returns whether the match has an odd of the market. */
export function hasOdds(match: EsMatch, group: BetPickGroup, odds: PrematchBetService): boolean {
  const picks = (group.displayType === 'MM' && group.picks) || [];
  return (
    !!group.tipTypes?.some((tipType) => odds.getOddValue(match, tipType, group)) ||
    picks.some(({ betPickCode, specValue }) => odds.getOddValueForSpecVal(match, betPickCode, specValue))
  );
}

/** Returns the bet lines of these markets, in the order of the catalogue. */
export function availableBetLines(
  lines: readonly BetLine[] | null | undefined,
  groups: readonly BetPickGroup[],
): BetLine[] {
  const offered = new Set(groups.map(({ lineCode }) => lineCode));
  return (lines ?? []).filter(({ code }) => offered.has(code));
}

/** Returns the headers and rows that the match page shows for one market. */
export function matchBlocks(
  match: EsMatch,
  positioned: PositionedGroup,
  catalogue: Catalogue,
): MarketBlock<MarketRow>[] {
  const { group, position } = positioned;
  const { odds } = catalogue;
  const isMixed = group.displayType === 'MM';
  const lines = isMixed
    ? [lineText(match, group, group.picks?.[0]?.specValue, odds)]
    : linesOf(match, group, odds);
  const rows = lines.map((line) => marketRowAt(match, group, position, line, catalogue));
  return createMarketBlocks(positioned, rows, {
    nameAt: (line) => odds.getBetPickOrGroupName(group.name, line, match.home, match.away, match.leagueName),
    lineOf: ({ linePosition, line }) => (linePosition === 'H' && !match.betMap ? line : null),
  });
}

/** Returns the open lines, sorted as text ("10.5" comes before "2.5") like on all screens of the offer. */
function linesOf(match: EsMatch, group: BetPickGroup, odds: PrematchBetService): (string | null)[] {
  const { betMap } = match;
  if (!betMap) return [lineOfParams(match, group)];
  const tipTypes = group.tipTypes ?? [];
  const lines = new Set(tipTypes.flatMap((tipType) => Object.keys(betMap[tipType] ?? {})));
  const isOpen = (line: string) =>
    tipTypes
      .slice(0, MAX_CHECKED_TIPS)
      .some((tipType) => (odds.getOddValueForSpecVal(match, tipType, line) ?? 0) > 1);
  return [...lines]
    .filter(isOpen)
    .sort()
    .map((line) => (line === NO_LINE ? null : line));
}
