import { describe, expect, it } from 'vitest';
import { type JackpotData, type JackpotSettings, jackpotTables, updateJackpotTables } from './jackpot-tables';

const settings: JackpotSettings = {
  levels: { BRONZE: 1, GOLD: 3, SILVER: null },
  scheduled: 4,
  ticketTemplates: { DAY: 'D', WEEK: null, GLOBAL: 'D' },
  contests: ['C'],
};
const running = (id: number, contestCode?: string) => ({
  activeJackpot: { jackpotConfigId: id, amount: id * 10, status: 0 },
  contestCode,
});
const answer: JackpotData = {
  1: running(1),
  2: running(2),
  4: running(4),
  5: running(5, 'D'),
  6: running(6, 'C'),
};

describe('jackpot tables', () => {
  it('hold the jackpots that the operator shows, each under what it belongs to', () => {
    const tables = jackpotTables(answer, settings);
    const keys = (table: ReadonlyMap<unknown, { type: string; key: string }>) =>
      [...table].map(([id, { type, key }]) => [id, type, key]);
    expect(keys(tables.casino)).toEqual([[1, 'CASINO', 'BRONZE'], [4, 'SCHEDULED', 'SCHEDULED']]); // prettier-ignore
    expect(keys(tables.ticketTemplate)).toEqual([['D', 'TICKET_TEMPLATE', 'DAY']]);
    expect(keys(tables.contest)).toEqual([[6, 'CASINO', '6']]);
    expect(tables.scheduled?.amount).toBe(40);
  });

  it('follow pushed records until a jackpot ends; the scheduled one stays to be shown', () => {
    const tables = jackpotTables(answer, settings);
    const push = (jackpotConfigId: number | string, status: number) =>
      updateJackpotTables(tables, { jackpotConfigId, status, amount: 77 });
    push('1', 0);
    push('4', 0);
    push(6, -1);
    push(2, 0);
    expect(tables.casino.get(1)?.data.amount).toBe(77);
    expect(tables.casino.has(2) || tables.contest.size > 0).toBe(false);
    push(4, -1);
    expect(tables.casino.has(4)).toBe(false);
    expect(tables.scheduled).toMatchObject({ amount: 77, status: 0 });
  });

  it('keep the last win, which only a later one replaces', () => {
    const win = (amount: number, winningDateTime: number, winningUserUuid?: string) => ({
      jackpotConfigId: 4,
      status: 1,
      amount,
      winningDateTime,
      winningUserUuid,
    });
    const tables = jackpotTables({ 4: { ...running(4), winningJackpot: win(1, 100) } }, settings);
    for (const later of [win(2, 100, 'a'), win(3, 200), win(4, 200, 'a')]) updateJackpotTables(tables, later);
    expect(tables.winning.get(4)?.data.amount).toBe(4);
    updateJackpotTables(tables, win(5, 150, 'b'));
    expect(tables.winning.get(4)?.data.amount).toBe(4);
  });
});
