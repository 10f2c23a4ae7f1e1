/*
 * Checks how `PrematchBetService` finds the odd of an outcome and writes a line as text. The odds
 * come either from a `betMap` with lines or from the plain `odds` of a match, and an operator
 * setting decides whether the code passed in is a tip type or a bet pick code. `serviceWith` sets
 * up the backend with such settings before it injects the service.
 */
import { TestBed } from '@angular/core/testing';
import { describe, expect, it } from 'vitest';
import { offerBackend } from '../../../testing/offer-providers';
import type { BetPickGroup } from '../catalogue/bet-pick-catalogue';
import { BetPickService } from '../catalogue/bet-pick-service';
import type { EsMatch } from '../prematch/es-match';
import { PrematchBetService } from './prematch-bet-service';

describe('PrematchBetService', () => {
  const serviceWith = (icParams: Record<string, string>) => {
    offerBackend(icParams);
    return TestBed.inject(PrematchBetService);
  };
  // The cast lets a test leave out required fields of a match that its case doesn't need.
  const match = (more: Partial<EsMatch>) => ({ id: 1, sport: 'S', ...more }) as EsMatch;
  const odd = (s: string, ov: number) => ({ s, ov, bpc: 0, bc: 0 });
  // Without `algType`, the group shows its most balanced line.
  const group: BetPickGroup = { id: 7, name: '', sport: 'S', tipTypes: [1, 2] };

  it('returns the odd at the line of its group or at a given line, and null if it is closed', () => {
    const bets = serviceWith({});
    const lines = match({
      betMap: {
        1: { 'total=2.5': odd('U', 1.9), 'total=3.5': odd('U', 2.6), NULL: odd('U', 1.1) },
        2: { 'total=2.5': odd('S', 1.8), 'total=3.5': odd('U', 1.4) },
      },
    });
    // The group shows "total=2.5", as |1.9 - 1.8| is less than |2.6 - 1.4|. There, outcome 1 is
    // open, outcome 2 is closed and outcome 3 has no odds. The key "NULL" is no candidate because
    // outcome 2 lacks it.
    expect([1, 2, 3].map((tipType) => bets.getOddValue(lines, tipType, group))).toEqual([1.9, null, null]);
    expect(bets.getOddValueForSpecVal(lines, 2, 'total=3.5')).toBe(1.4);
    expect(bets.getOddValueForSpecVal(lines, 2, 'total=2.5')).toBeNull();
    // Without a line, the odd is read from the key "NULL".
    expect(bets.getOddValueForSpecVal(lines, 1)).toBe(1.1);
  });

  it('reads odds without lines by tip type, also for a bet pick code if the operator uses those', () => {
    const plain = match({ odds: { 1: 1.75 } });
    // The line has no effect here, because a match without `betMap` is looked up by its code
    // alone.
    expect(serviceWith({}).getOddValueForSpecVal(plain, 1, 'ignored')).toBe(1.75);
    expect(TestBed.inject(PrematchBetService).getOddValue(match({}), 1)).toBeNull();

    // Providers can't be changed once something has been injected, so the second setting needs a
    // fresh test module.
    TestBed.resetTestingModule();
    const byBetPick = serviceWith({ useBetPickAsKey: 'true' });
    const pick = { caption: '1', label: '1', betPickCode: 901, betCode: 1, tipTypeCode: 1 };
    // The key joins the bet pick code and the sport. Code 901 leads to tip type 1 and so to the
    // odd 1.75, while 1 isn't in the map and gives null.
    TestBed.inject(BetPickService).data = { betPickMap: { '901_S': pick } };
    expect(byBetPick.getOddValue(plain, 901)).toBe(1.75);
    expect(byBetPick.getOddValue(plain, 1)).toBeNull();
  });

  it('shows a line as text, in parentheses if requested, and returns null without a line', () => {
    const bets = serviceWith({});
    const display = (line: string, inParentheses = false) =>
      bets.getDisplaySpecifiers('{total}', line, '', '', '', inParentheses);
    // A missing line must not leave empty parentheses behind.
    expect(display('NULL', true)).toBeNull();
    expect(display('total=2.5')).toBe('2.5');
    expect(display('total=2.5', true)).toBe('(2.5)');
    // A plain value without "=" is shown as it is, although the template names a specifier.
    expect(display('3.5', true)).toBe('(3.5)');
  });
});
