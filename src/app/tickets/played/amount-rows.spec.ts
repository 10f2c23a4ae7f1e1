import { describe, expect, it } from 'vitest';
import { type AmountRow, stakeRows, winRows } from './amount-rows';
import type { ITicket } from './played-ticket';

const TICKET: ITicket = {
  numOfCombinations: 1,
  minTotalOdd: 5,
  maxTotalOdd: 5,
  hitOdd: 4,
  payIn: 100,
  win: 420,
  bonus: 20,
  possibleWin: 525,
  minTotalWin: 525,
  maxTotalWin: 525,
  minTotalBonus: 25,
  maxTotalBonus: 25,
  maxTotalWinTax: 30,
  winTax: 10,
  payoutTax: 12,
};
const nameOf = ({ label, percent }: AmountRow) => label?.split('.').at(-1) ?? `bonus ${percent}%`;
const short = (rows: readonly AmountRow[]) => rows.map((row) => `${nameOf(row)} ${row.value}`);

describe('stakeRows', () => {
  it.each([
    ['an open ticket', { pTicketStatusSort: 0 }, ['total_odd 5', 'total_stake 100', 'bonus 5% 25', 'tax 30']],
    ['a won ticket', { pTicketStatusSort: 2 }, ['total_odd 4', 'total_stake 100', 'bonus 5% 20', 'tax 30']],
    [
      'a system',
      {
        pTicketStatusSort: 2,
        numOfCombinations: 4,
        minTotalOdd: 2,
        bonus: 0,
        maxTotalBonus: 0,
        maxTotalWinTax: null,
      },
      ['total_odd 5', 'profile_min_odd 2', 'no_of_bets 4', 'stake_per_bet 25', 'total_stake 100'],
    ],
    [
      'a ticket whose bonus is paid as a free bet',
      { pTicketStatusSort: 3, bonusToFreebet: 1, maxTotalWinTax: 0 },
      ['total_odd 5', 'total_stake 100', 'freebet_bonus 20'],
    ],
  ])('returns the rows of %s', (_, change, rows) =>
    expect(short(stakeRows({ ...TICKET, ...change }, false))).toEqual(rows),
  );

  it.each([
    [0, ['tax 30']],
    [1, []],
    [2, ['tax 10']],
    [4, ['tax 12']],
  ])('shows the tax for status %i if wins are taxed', (pTicketStatusSort, tax) => {
    const rows = short(stakeRows({ ...TICKET, pTicketStatusSort }, true));
    expect(rows.filter((row) => row.startsWith('tax'))).toEqual(tax);
  });
});

describe('winRows', () => {
  it.each([
    [0, {}, ['possibleWin 525', 'for_withdrawal 495']],
    [0, { bonusToFreebet: 1, minTotalWin: 300 }, ['min_win 275']],
    [0, { maxTotalWinTax: null }, ['possibleWin 525']],
    [1, { win: 0 }, []],
    [2, {}, ['win 420']],
    [3, { bonusToFreebet: 1 }, ['win 400']],
    [4, {}, ['win 420', 'for_withdrawal 420']],
    [5, {}, ['possibleWin 525']],
  ])('returns the rows for status %i with %j', (pTicketStatusSort, change, rows) => {
    expect(short(winRows({ ...TICKET, ...change, pTicketStatusSort }, false, false))).toEqual(rows);
  });

  it('adds the win after tax if wins are taxed', () => {
    const rows = (pTicketStatusSort: number) => short(winRows({ ...TICKET, pTicketStatusSort }, true, false));
    expect([rows(2)[1], rows(3)[1], rows(0)[1]]).toEqual([
      'winNoTax 410',
      'winNoTax 408',
      'possibleWinNoTax 495',
    ]);
    expect(rows(4)).toEqual(['win 420', 'winNoTax 408', 'for_withdrawal 408']);
  });
});
