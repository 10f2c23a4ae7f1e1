import type { BetPickGroupPosition } from '../offer-data/catalogue/bet-page-layout';
import type { BetPickGroup } from '../offer-data/catalogue/bet-pick-catalogue';

/** A market group and its position on the page of a match. */
export interface PlacedGroup {
  readonly group: BetPickGroup;
  readonly place: BetPickGroupPosition;
  readonly isPinned: boolean;
}

/** The rows below one header: a market at one of its lines, or at all of them. */
export interface MarketBlock<Row> extends PlacedGroup {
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
  placed: PlacedGroup,
  rows: readonly Row[],
  { nameAt, lineOf }: Header<Row>,
): MarketBlock<Row>[] {
  if (!rows.length) return [];
  const { id } = placed.group;
  if (placed.place.grouping) {
    const line = rows.length === 1 ? lineOf(rows[0]!) : null;
    return [{ ...placed, key: String(id), name: nameAt(' '), line, rows }];
  }
  return rows.map((row) => ({
    ...placed,
    key: `${id} ${row.specValue}`,
    name: nameAt(row.specValue),
    line: lineOf(row),
    rows: [row],
  }));
}
