import type { BetPickGroupPosition } from '../offer-data/catalogue/bet-page-layout';
import type { BetPickGroup, SpecialValuePosition } from '../offer-data/catalogue/bet-pick-catalogue';
import type { BetPickService } from '../offer-data/catalogue/bet-pick-service';
import { cellCount, linePlace } from '../offer-data/catalogue/odds-cells';
import type { PrematchBetService } from '../offer-data/odds/prematch-bet-service';
import type { EsMatch } from '../offer-data/prematch/es-match';

/** One odd of a row: what its button is given. */
export interface MarketCell {
  readonly tipTypeCode: number;
  readonly specValue: string | null;
  readonly oddValue: number | null;
  readonly displaySpecifiers: string | null;
}

/** A market of one match as a row of odds. */
export interface MarketRow {
  readonly group: BetPickGroup;
  readonly cells: readonly MarketCell[];
  readonly cellCount: number;
  readonly linePlace: SpecialValuePosition | null;
  /** What the cell beside the odds says. */
  readonly line: string | null;
}

interface Catalogue {
  readonly betPicks: BetPickService;
  readonly odds: PrematchBetService;
}

/** The line is chosen by the algorithm of the group's place, and stands where that place puts it. */
export function marketRow(
  match: EsMatch,
  group: BetPickGroup,
  place: BetPickGroupPosition | null | undefined,
  { betPicks, odds }: Catalogue,
): MarketRow {
  const where = linePlace(place, group);
  const param = group.handicapParam ? match.params?.[group.handicapParam] : null;
  const plainLine = param == null ? null : String(param);
  const specValue = match.betMap ? odds.getPMSpecValue(match.betMap, group) : plainLine;
  const fill = (template: string | null | undefined) =>
    odds.getBetPickOrGroupName(template, specValue, match.home, match.away, match.leagueName);
  const ownSpecifiers = (tipType: number) =>
    match.betMap
      ? fill(betPicks.getBetPickByKey(`${tipType}_${match.sport}`, group.id)?.displaySpecifiers)
      : plainLine;

  const cells =
    group.displayType === 'MM'
      ? (group.picks ?? []).map(({ betPickCode, specValue: own }) => ({
          tipTypeCode: betPickCode,
          specValue: own ?? null,
          oddValue: odds.getOddValueForSpecVal(match, betPickCode, own),
          displaySpecifiers: null,
        }))
      : (group.tipTypes ?? []).map((tipType) => ({
          tipTypeCode: tipType,
          specValue,
          oddValue: odds.getOddValue(match, tipType, group),
          displaySpecifiers: where === 'I' ? ownSpecifiers(tipType) : null,
        }));
  return {
    group,
    cells,
    cellCount: cellCount(place, group),
    linePlace: where,
    line: match.betMap ? fill(group.displaySpecifiers) : plainLine,
  };
}
