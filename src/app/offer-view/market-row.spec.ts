import { TestBed } from '@angular/core/testing';
import { beforeEach, describe, expect, it } from 'vitest';
import { offerBackend } from '../../testing/offer-providers';
import type { BetPickGroupPosition } from '../offer-data/catalogue/bet-page-layout';
import type { BetPickGroup } from '../offer-data/catalogue/bet-pick-catalogue';
import { BetPickService } from '../offer-data/catalogue/bet-pick-service';
import { PrematchBetService } from '../offer-data/odds/prematch-bet-service';
import type { EsMatch } from '../offer-data/prematch/es-match';
import { marketRow, marketRowAt } from './market-row';
import { statisticsAddress } from './statistics-address';

const odd = (ov: number, s = 'U') => ({ s, ov, bpc: 1, bc: 1 });
const TOTAL = {
  id: 7,
  name: 'Total',
  tipTypes: [1, 2],
  displaySpecifiers: '{total}',
} as unknown as BetPickGroup;

describe('marketRow', () => {
  beforeEach(() => offerBackend());

  const catalogue = () => {
    const betPicks = TestBed.inject(BetPickService);
    betPicks.data = { betPickMap: { '1_S': { displaySpecifiers: '+{total}' } as never } };
    return { betPicks, odds: TestBed.inject(PrematchBetService) };
  };
  const positionAt = (specialValuePosition: string | null) =>
    ({ picksPerRow: 2, specialValuePosition }) as BetPickGroupPosition;
  const row = (match: Partial<EsMatch>, group: Partial<BetPickGroup>, linePosition: string | null) =>
    marketRow(
      { sport: 'S', ...match } as EsMatch,
      { ...TOTAL, ...group },
      positionAt(linePosition),
      catalogue(),
    );
  const betMap = { 1: { 'total=2.5': odd(1.8) }, 2: { 'total=2.5': odd(1.9, 'S') } };

  it.each([
    ['L', 3, null],
    ['C', 3, null],
    ['R', 3, null],
    ['I', 2, '+2.5'],
    [null, 2, null],
  ])('with the line at position %s, returns %d cells', (position, cells, inOdd) => {
    const { cellCount, linePosition, line, cells: odds } = row({ betMap }, {}, position);
    expect([cellCount, linePosition, line]).toEqual([cells, position, '2.5']);
    expect(odds.map(({ oddValue }) => oddValue)).toEqual([1.8, null]);
    expect(odds[0]!.displaySpecifiers).toBe(inOdd);
  });

  it('adds the line to each outcome on the page of a match, too', () => {
    const match = { sport: 'S', betMap: { 1: { 'total=3.5': odd(2.4) } } } as unknown as EsMatch;
    const { cells } = marketRowAt(match, TOTAL, positionAt('I'), 'total=3.5', catalogue());
    expect(cells[0]).toMatchObject({ oddValue: 2.4, displaySpecifiers: '+3.5' });
  });

  it('returns no line while the whole market is closed', () => {
    const closed = { 1: { 'total=2.5': odd(1.8, 'S') }, 2: { 'total=2.5': odd(1.9, 'S') } };
    expect(row({ betMap: closed }, {}, 'L').line).toBeNull();
    expect(row({ betMap: closed }, {}, 'I').cells[0]!.displaySpecifiers).toBeNull();
  });

  it('takes the line from the match parameters if the match has no lines of its own', () => {
    const match = { odds: { 1: 1.7, 2: 2 }, params: { handicap: -1 } };
    const { line, cells } = row(match, { handicapParam: 'handicap', displaySpecifiers: null }, 'L');
    expect([line, cells[0]]).toMatchObject(['-1', { specValue: '-1', oddValue: 1.7 }]);
  });

  it('returns a separate cell for each outcome with its own line', () => {
    const picks = [{ betPickCode: 1, specValue: 'total=2.5' }, { betPickCode: 3 }];
    const { cells } = row({ betMap }, { displayType: 'MM', picks }, null);
    expect(cells.map(({ tipTypeCode, oddValue }) => [tipTypeCode, oddValue])).toEqual([
      [1, 1.8],
      [3, null],
    ]);
  });
});

describe('statisticsAddress', () => {
  it.each([
    ['BRS', 'x?id=', 'sr_ME', 'x?id=7&language=srl'],
    ['BRS5', 'x/$langCode/', 'en', 'x/en/7'],
    ['BRS5NW', 'x/$langCode/', 'ba', 'x/srl/70'],
    ['OTHER', 'x', 'en', null],
  ])('returns the address for type %s: %s in language %s', (type, address, language, expected) => {
    expect(statisticsAddress(type, address, language, { id: 7, brMatchId: 70 })).toBe(expected);
  });
});
