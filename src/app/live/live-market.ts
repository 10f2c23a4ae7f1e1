/*
 * Turns the odds, the catalogue and the layout of one market into a row that can be drawn without
 * further lookups. First a line is needed: a list takes the one from chosenLine, while a page with
 * every line passes each in turn. Then liveMarketRow collects the odds of that line and fills in
 * the texts. Nothing is stored, so callers build a new row when the odds change.
 */
import type { BetPickGroupPosition } from '../offer-data/catalogue/bet-page-layout';
import type { BetPickGroup, SpecialValuePosition } from '../offer-data/catalogue/bet-pick-catalogue';
import type { BetPickService } from '../offer-data/catalogue/bet-pick-service';
import { cellCount, linePositionOf } from '../offer-data/catalogue/odds-cells';
import type { LiveHelperService } from '../offer-data/live/live-helper-service';
import type { LiveOddsMap } from '../offer-data/live/live-odds-map';
import type { LiveHeader } from '../offer-data/live/live-records';
import type { CaptionWriter } from '../offer-data/odds/caption-writer';
import { NO_LINE } from '../offer-data/odds/special-value';
import type { SpecifiersService } from '../offer-data/odds/specifiers-service';

/** One odd of a running match, with the data for its button. */
export interface LiveMarketCell {
  readonly tipType: number;
  /**
   * Undefined if there is no odd for this outcome at the line of the row.
   */
  readonly liveBetPickCode: number | undefined;
  readonly oddValue: number | null;
  readonly caption: string | null;
  readonly label: string | null;
  /**
   * Filled only in position "I", where the button itself shows the line.
   */
  readonly displaySpecifiers: string | null;
}

/** A market of a running match at one line, as a row of odds. */
export interface LiveMarketRow {
  /** Key of the line, or `null` without one. */
  readonly specValue: string | null;
  readonly cells: readonly LiveMarketCell[];
  /**
   * Comes from the layout and the group, so do not assume that it equals the number of cells.
   */
  readonly cellCount: number;
  readonly linePosition: SpecialValuePosition | null;
  /**
   * Text for display, while the key above is for lookups and taps. A key "total=2.25" can appear
   * here as "2.3".
   */
  readonly line: string | null;
}

/**
 * The services needed to build a row, passed in as an object so that each screen can choose its
 * own writer for the lines.
 */
export interface LiveCatalogue {
  readonly betPicks: BetPickService;
  readonly liveOdds: LiveHelperService;
  readonly captions: SpecifiersService;
  /** Formats the lines that are shown beside the odds. */
  readonly lines: CaptionWriter;
}

/** Returns the line of a market that a list shows. The platform's layout defines how it is chosen. */
export function chosenLine(
  odds: LiveOddsMap | undefined,
  group: BetPickGroup,
  position: BetPickGroupPosition,
  { liveOdds }: LiveCatalogue,
): string | null {
  // Without a handicap parameter the market has no lines to choose from, and null stands for that.
  return group.handicapParam ? liveOdds.getSpecValueForGroup(odds, group, position) : null;
}

/**
 * Builds the row for exactly the given line, even if it has no odds. A group without tip types
 * gives a row without cells.
 */
export function liveMarketRow(
  match: LiveHeader,
  odds: LiveOddsMap | undefined,
  group: BetPickGroup,
  position: BetPickGroupPosition,
  specValue: string | null,
  { betPicks, liveOdds, captions, lines }: LiveCatalogue,
): LiveMarketRow {
  const { home, away, leagueName, sport } = match;
  const linePosition = linePositionOf(position, group);
  // The odds map needs a key even for a market without a line, so null is replaced for lookups.
  // The texts below still get null, as the replacement must not show up in a caption.
  const key = specValue ?? NO_LINE;
  const fill = (template: string | null | undefined) =>
    captions.getBetPickOrGroupName(template, specValue, home, away, leagueName);
  // The writer is a parameter because the line beside the odds and the line in a button are
  // formatted by different services.
  const lineText = (specifiers: string | null | undefined, writer: CaptionWriter) =>
    writer.getDisplaySpecifiers(specifiers, specValue, home, away, leagueName, false);
  return {
    specValue,
    cellCount: cellCount(position, group),
    linePosition,
    line: lineText(group.displaySpecifiers, lines),
    cells: (group.tipTypes ?? []).map((tipType) => ({
      tipType,
      liveBetPickCode: liveOdds.getTipTypeData(tipType, key, odds)?.betPickCode,
      oddValue: liveOdds.getTipTypeDataValue(tipType, key, odds),
      caption: fill(betPicks.getBetPickByKey(`${tipType}_${group.sport}`, group.id)?.caption),
      label: fill(betPicks.getBetPickByKey(`${tipType}_${sport}`, group.id)?.label),
      displaySpecifiers:
        linePosition === 'I'
          ? lineText(betPicks.getBetPickByKey(`${tipType}_${sport}`)?.displaySpecifiers, captions)
          : null,
    })),
  };
}
