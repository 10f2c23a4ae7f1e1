/*
 * Tests how the odds of a running match become the blocks of a page. Small builders make odds,
 * groups and a catalogue, and the tests pass them to the real functions. The expected values cover
 * the order of groups, the split of a market into headers, the line in a header and the rule for
 * closed markets.
 */
import { TestBed } from '@angular/core/testing';
import { beforeEach, expect, test } from 'vitest';
import type { BetPickGroup } from '../../offer-data/catalogue/bet-pick-catalogue';
import type { BetPickService } from '../../offer-data/catalogue/bet-pick-service';
import { LiveHelperService } from '../../offer-data/live/live-helper-service';
import type { LiveOdd } from '../../offer-data/live/live-odds-map';
import type { LiveHeader } from '../../offer-data/live/live-records';
import { SpecifiersService } from '../../offer-data/odds/specifiers-service';
import type { LiveCatalogue } from '../live-market';
import type { PositionedGroup } from '../../offer-view/market-blocks';
import { inPageOrder, marketBlocks, availableBetLines } from './live-market-blocks';

/**
 * Holds only the fields that the block functions read, hence the cast.
 */
const MATCH = { matchCode: 7, sport: 'S', home: 'Lions', away: 'Bears', leagueName: 'Cup' } as LiveHeader;

/**
 * The defaults give an odd that can be bet on, provided the value is above zero. Tests override
 * single fields to close it.
 */
const odd = (value: number, more: Partial<LiveOdd> = {}): LiveOdd => ({
  betId: 1,
  tipType: '1',
  betPickCode: 1,
  liveBetStatus: 'U',
  value,
  ...more,
});
/** Creates odds by tip type and line. A plain number stands for an open odd. */
const odds = (tips: Record<string, Record<string, number | LiveOdd>>) =>
  new Map(
    Object.entries(tips).map(([tip, lines]) => [
      tip,
      new Map(
        Object.entries(lines).map(([line, value]) => [line, typeof value === 'number' ? odd(value) : value]),
      ),
    ]),
  );
/**
 * The position refers to the id of the group, so a test sets the id once. Without other tip types,
 * the market has the outcomes 1 and 2.
 */
const positioned = (
  group: Partial<BetPickGroup>,
  position: Partial<PositionedGroup['position']> = {},
  isPinned = false,
): PositionedGroup => ({
  group: { id: 1, name: 'Goals', sport: 'S', tipTypes: [1, 2], ...group },
  position: { betPickGroupId: group.id ?? 1, columnPosition: 1, picksPerRow: 2, ...position },
  isPinned,
});

let catalogue: LiveCatalogue;
// No bet pick is ever found, so the cells have no captions of their own. The tests look only at
// names and lines, which come from the group.
beforeEach(() => {
  catalogue = {
    betPicks: { getBetPickByKey: () => undefined } as unknown as BetPickService,
    liveOdds: TestBed.inject(LiveHelperService),
    captions: TestBed.inject(SpecifiersService),
    lines: TestBed.inject(SpecifiersService),
  };
});

// Pinning outranks the position: group 3 in row 9 still comes before group 2 in row 1.
test('sorts pinned groups first, then by their position on the page', () => {
  const groups = [
    positioned({ id: 1 }, { rowPosition: 3 }),
    positioned({ id: 2 }, { rowPosition: 1 }),
    positioned({ id: 3 }, { rowPosition: 9 }, true),
    positioned({ id: 4 }, { rowPosition: 2 }, true),
  ];
  expect(inPageOrder(groups).map(({ group }) => group.id)).toEqual([4, 3, 2, 1]);
});

test('shows a header for every line of a market, or one for all lines', () => {
  const market = { name: 'Goals %s', handicapParam: 'total' };
  const open = odds({ 1: { '2.5': 1.8, '10.5': 1.1, '4.5': odd(2, { disabled: true }) }, 2: { '-1.5': 3 } });
  const blocks = (grouping: boolean) =>
    marketBlocks(MATCH, open, positioned(market, { grouping }), catalogue).map(({ name, rows }) => [
      name?.trim(),
      ...rows.map(({ specValue }) => specValue),
    ]);
  // The order is that of text: "-" sorts before "1", and "1" before "2", so 10.5 precedes 2.5.
  expect(blocks(false)).toEqual([
    ['Goals -1.5', '-1.5'],
    ['Goals 10.5', '10.5'],
    ['Goals 2.5', '2.5'],
  ]);
  // With grouping, one header stands for three rows. No single line fits it, so the placeholder is
  // filled with nothing and the trimmed name is "Goals".
  expect(blocks(true)).toEqual([['Goals', '-1.5', '10.5', '2.5']]);
});

// A line in the name is not repeated, and a market without a line shows none. Lines made of
// specifiers are formatted, so 2.25 becomes 2.3.
test.each<[group: Partial<BetPickGroup>, line: string, shown: string | null]>([
  [{ handicapParam: 'x' }, '2.5', '2.5'],
  [{ handicapParam: 'x' }, 'NULL', null],
  [{ handicapParam: 'x', name: 'Over %s' }, '2.5', null],
  [{ displaySpecifiers: '{total}' }, 'total=2.25', '2.3'],
  [{}, '2.5', null],
])('for %j at line "%s", the header shows %s', (group, line, shown) => {
  const market = positioned(group, { specialValuePosition: 'H' });
  const [block] = marketBlocks(MATCH, odds({ 1: { [line]: 2 } }), market, catalogue);
  expect(block?.line).toBe(shown);
});

test('returns no block and no bet line for a closed market', () => {
  const closed = positioned({ id: 1, lineCode: 5 });
  const halfOpen = positioned({ id: 2, lineCode: 6, tipTypes: [3, 4] });
  const open = positioned({ id: 3, lineCode: 7, tipTypes: [4, 3] });
  // Tip type 1 has the value 0 and tip type 2 the status "S", so neither can be bet on. Only tip
  // type 4 is open.
  const now = odds({ 1: { NULL: 0 }, 2: { NULL: odd(2, { liveBetStatus: 'S' }) }, 4: { NULL: 1.5 } });
  expect(marketBlocks(MATCH, now, closed, catalogue)).toEqual([]);
  expect(marketBlocks(MATCH, now, halfOpen, catalogue)).toHaveLength(1);
  const lines = [7, 6, 5].map((code) => ({ code, name: `Line ${code}` }));
  expect(availableBetLines(lines, [closed, halfOpen, open], now)).toEqual([{ code: 7, name: 'Line 7' }]);
  expect(marketBlocks(MATCH, undefined, open, catalogue)).toEqual([]);
});
