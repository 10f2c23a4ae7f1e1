import type { BetPickGroupPosition } from '../offer-data/catalogue/bet-page-layout';
import type { BetPickGroup } from '../offer-data/catalogue/bet-pick-catalogue';

/** A market group and its place on the page of a match. */
export interface PlacedGroup {
  readonly group: BetPickGroup;
  readonly place: BetPickGroupPosition;
  readonly isPinned: boolean;
}

/** What stands under one header: a market at one of its lines, or at all of them. */
export interface MarketBlock<Row> extends PlacedGroup {
  readonly key: string;
  readonly name: string | null;
  /** The line, where the header is its place. */
  readonly line: string | null;
  readonly rows: readonly Row[];
}

interface Header<Row> {
  /** A blank stands for all lines at once. */
  readonly nameAt: (line: string | null) => string | null;
  readonly lineOf: (row: Row) => string | null;
}

/** Heads each row of a market, or all of them at once where the platform groups them. */
export function headedBlocks<Row extends { readonly specValue: string | null }>(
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
