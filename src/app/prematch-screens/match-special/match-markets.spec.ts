import { TestBed } from '@angular/core/testing';
import { beforeEach, expect, test } from 'vitest';
import type { BetPickGroup } from '../../offer-data/catalogue/bet-pick-catalogue';
import type { BetPickService } from '../../offer-data/catalogue/bet-pick-service';
import { PrematchBetService } from '../../offer-data/odds/prematch-bet-service';
import type { EsMatch, PrematchOdd } from '../../offer-data/prematch/es-match';
import type { PositionedGroup } from '../../offer-view/market-blocks';
import { offerBackend } from '../../../testing/offer-providers';
import { matchBlocks } from './match-markets';

const odd = (ov: number, s = 'U') => ({ ov, s, bpc: 1, bc: 1 }) as PrematchOdd;
const match = (more: Partial<EsMatch>) =>
  ({ id: 1, matchCode: 7, sport: 'S', home: 'Lions', away: 'Bears', leagueName: 'Cup', ...more }) as EsMatch;
const positioned = (
  group: Partial<BetPickGroup>,
  position: Partial<PositionedGroup['position']> = {},
): PositionedGroup => ({
  group: { id: 1, name: 'Goals %s', sport: 'S', tipTypes: [1, 2], handicapParam: 'total', ...group },
  position: { betPickGroupId: 1, columnPosition: 1, picksPerRow: 2, ...position },
  isPinned: false,
});

let catalogue: { betPicks: BetPickService; odds: PrematchBetService };
beforeEach(() => {
  offerBackend();
  catalogue = { betPicks: {} as BetPickService, odds: TestBed.inject(PrematchBetService) };
});
const renderMarket = (shownMatch: EsMatch, market: PositionedGroup) =>
  matchBlocks(shownMatch, market, catalogue).map(({ name, line, rows }) => [
    name?.trim(),
    line,
    rows.map(({ specValue, cells }) => [specValue, ...cells.map(({ oddValue }) => oddValue)]),
  ]);

test('shows a row for each line at which one of the first outcomes can be bet on', () => {
  const offered = match({
    betMap: {
      1: { '2.5': odd(1.8), '10.5': odd(1.1), '3.5': odd(1), '4.5': odd(2, 'S') },
      2: { '2.5': odd(2.1), '10.5': odd(9, 'S') },
      4: { '4.5': odd(3) },
    },
  });
  const tipTypes = [1, 2, 3, 4];
  expect(renderMarket(offered, positioned({ tipTypes }, { grouping: false }))).toEqual([
    ['Goals 10.5', null, [['10.5', 1.1, null, null, null]]],
    ['Goals 2.5', null, [['2.5', 1.8, 2.1, null, null]]],
  ]);
  const grouped = positioned({ tipTypes, hidePicksWithoutOdd: true }, { grouping: true });
  expect(renderMarket(offered, grouped)).toEqual([['Goals', null, [['10.5', 1.1], ['2.5', 1.8, 2.1]]]]); // prettier-ignore
});

test('shows the line from the parameters of a match without lines, in the header if configured', () => {
  const offered = match({ odds: { 1: 1.8, 2: 2 }, params: { total: 2.5 } });
  const header = positioned({ name: 'Goals' }, { specialValuePosition: 'H' });
  const grouped = { ...header, position: { ...header.position, grouping: true } };
  for (const market of [header, grouped]) {
    expect(renderMarket(offered, market)).toEqual([['Goals', '2.5', [['2.5', 1.8, 2]]]]);
  }
  expect(renderMarket(offered, positioned({ handicapParam: 'other' }))[0]?.[2]).toEqual([[null, 1.8, 2]]);
});
