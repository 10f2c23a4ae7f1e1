import type { BetPickGroupPosition } from '../offer-data/catalogue/bet-page-layout';
import type { BetPickGroup, SpecialValuePosition } from '../offer-data/catalogue/bet-pick-catalogue';
import type { BetPickService } from '../offer-data/catalogue/bet-pick-service';
import { cellCount, linePositionOf } from '../offer-data/catalogue/odds-cells';
import type { PrematchBetService } from '../offer-data/odds/prematch-bet-service';
import type { EsMatch } from '../offer-data/prematch/es-match';

/** One odd of a row, with the data for its button. */
export interface MarketCell {
  readonly tipTypeCode: number;
  readonly specValue: string | null;
  readonly oddValue: number | null;
  readonly displaySpecifiers: string | null;
}

/** A market of one match as a row of odds, at one line. */
export interface MarketRow {
  readonly group: BetPickGroup;
  /** Key of the line, or `null` if there is none. */
  readonly specValue: string | null;
  /** Whether each odd shows the key of the line. */
  readonly showSpecVal: boolean;
  readonly cells: readonly MarketCell[];
  readonly cellCount: number;
  readonly linePosition: SpecialValuePosition | null;
  /** Text of the cell next to the odds. */
  readonly line: string | null;
}

type Outcome = Pick<MarketCell, 'tipTypeCode' | 'specValue'>;

interface Catalogue {
  readonly betPicks: BetPickService;
  readonly odds: PrematchBetService;
}

/**
 * Returns a market as a row of odds. Its position in the layout decides which line is chosen and where it is
 * shown.
 */
export function marketRow(
  match: EsMatch,
  group: BetPickGroup,
  position: BetPickGroupPosition | null | undefined,
  catalogue: Catalogue,
): MarketRow {
  const { odds } = catalogue;
  const linePosition = linePositionOf(position, group);
  const plainLine = lineOfParams(match, group);
  const specValue = match.betMap ? odds.getPMSpecValue(match.betMap, group) : plainLine;
  const isMixed = group.displayType === 'MM';
  return {
    group,
    specValue,
    showSpecVal: !match.betMap,
    cells: outcomesOf(group, specValue).map((outcome) => ({
      ...outcome,
      oddValue: isMixed
        ? odds.getOddValueForSpecVal(match, outcome.tipTypeCode, outcome.specValue)
        : odds.getOddValue(match, outcome.tipTypeCode, group),
      displaySpecifiers:
        linePosition === 'I' && !isMixed ? lineOfOutcome(match, group, outcome, catalogue) : null,
    })),
    cellCount: cellCount(position, group),
    linePosition,
    line: match.betMap ? fillTemplate(match, group.displaySpecifiers, specValue, odds) : plainLine,
  };
}

/** Returns a market as a row of odds at the given line. The page of a match lists all lines this way. */
export function marketRowAt(
  match: EsMatch,
  group: BetPickGroup,
  position: BetPickGroupPosition,
  specValue: string | null,
  catalogue: Catalogue,
): MarketRow {
  const { odds } = catalogue;
  const linePosition = linePositionOf(position, group);
  return {
    group,
    specValue,
    showSpecVal: false,
    cells: outcomesOf(group, specValue)
      .map((outcome) => ({
        ...outcome,
        oddValue: odds.getOddValueForSpecVal(match, outcome.tipTypeCode, outcome.specValue),
        displaySpecifiers: linePosition === 'I' ? lineOfOutcome(match, group, outcome, catalogue) : null,
      }))
      .filter(({ oddValue }) => !!oddValue || !group.hidePicksWithoutOdd),
    cellCount: cellCount(position, group),
    linePosition,
    line: lineText(match, group, specValue, odds),
  };
}

/** Returns the outcomes of a market at a line. The outcomes of a mixed market have lines of their own. */
function outcomesOf(group: BetPickGroup, specValue: string | null): Outcome[] {
  if (group.displayType !== 'MM') {
    return (group.tipTypes ?? []).map((tipTypeCode) => ({ tipTypeCode, specValue }));
  }
  return (group.picks ?? []).map((pick) => ({
    tipTypeCode: pick.betPickCode,
    specValue: pick.specValue ?? null,
  }));
}

/**
 * Returns the line for one outcome: in a handicap, the advantage of one team is the disadvantage of the other.
 */
function lineOfOutcome(
  match: EsMatch,
  { id }: BetPickGroup,
  { tipTypeCode, specValue }: Outcome,
  { betPicks, odds }: Catalogue,
): string | null {
  if (!match.betMap) return specValue;
  const pick = betPicks.getBetPickByKey(`${tipTypeCode}_${match.sport}`, id);
  return fillTemplate(match, pick?.displaySpecifiers, specValue, odds);
}

/** Returns `null` if there is no line because the whole market is closed. */
function fillTemplate(
  { home, away, leagueName }: EsMatch,
  template: string | null | undefined,
  specValue: string | null,
  odds: PrematchBetService,
): string | null {
  return specValue === null ? null : odds.getBetPickOrGroupName(template, specValue, home, away, leagueName);
}

/** Returns the line as text for the user. */
export function lineText(
  { home, away, leagueName }: EsMatch,
  group: BetPickGroup,
  specValue: string | null | undefined,
  odds: PrematchBetService,
): string | null {
  return odds.getDisplaySpecifiers(group.displaySpecifiers, specValue, home, away, leagueName, false);
}

/** Returns the line from the match parameters, for matches that have no lines of their own. */
export function lineOfParams({ params }: EsMatch, { handicapParam }: BetPickGroup): string | null {
  const line = handicapParam ? params?.[handicapParam] : null;
  return line == null ? null : String(line);
}

/** Groups that were listed for a single match contain their position themselves. */
export function positionOf({ id, picksPerRow, specialValuePosition }: BetPickGroup): BetPickGroupPosition {
  return { betPickGroupId: id, columnPosition: 1, picksPerRow: picksPerRow ?? 0, specialValuePosition };
}
