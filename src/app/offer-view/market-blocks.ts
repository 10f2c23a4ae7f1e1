import type { BetPickGroupPosition } from '../offer-data/catalogue/bet-page-layout';
import type { BetPickGroup } from '../offer-data/catalogue/bet-pick-catalogue';

/** A market group with its position on the page of a match. */
export interface PositionedGroup {
  readonly group: BetPickGroup;
  readonly position: BetPickGroupPosition;
  readonly isPinned: boolean;
}

/** The rows below one header: a market at one of its lines, or at all of them. */
export interface MarketBlock<Row> extends PositionedGroup {
  readonly key: string;
  readonly name: string | null;
  /** The line, if the header shows it. */
  readonly line: string | null;
  readonly rows: readonly Row[];
}

interface Header<Row> {
  /** Returns the name for a line, or for all lines if `line` is " ". */
  readonly nameAt: (line: string | null) => string | null;
  readonly lineOf: (row: Row) => string | null;
}

/** Creates a header for each row of a market, or a single one if the platform groups the rows. */
export function createMarketBlocks<Row extends { readonly specValue: string | null }>(
  positioned: PositionedGroup,
  rows: readonly Row[],
  { nameAt, lineOf }: Header<Row>,
): MarketBlock<Row>[] {
  if (!rows.length) return [];
  const { id } = positioned.group;
  if (positioned.position.grouping) {
    const line = rows.length === 1 ? lineOf(rows[0]!) : null;
    return [{ ...positioned, key: String(id), name: nameAt(' '), line, rows }];
  }
  return rows.map((row) => ({
    ...positioned,
    key: `${id} ${row.specValue}`,
    name: nameAt(row.specValue),
    line: lineOf(row),
    rows: [row],
  }));
}
