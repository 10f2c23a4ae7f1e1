import { expect, it } from 'vitest';
import type { FreebetBonusInfo } from '../user/user-accounts';
import {
  fillPlaceholders,
  turnoverConditions,
  turnoverMultiple,
  turnoverProgress,
} from './freebet-conditions';

const bonus = (requiredTurnover: number, diff: number, bonusAmount = 100) =>
  ({ requiredTurnover, diff, bonusAmount }) as FreebetBonusInfo;

it.each([
  [200, 150, 25],
  [200, 190, 5],
  [200, 0, 100],
  [300, 100, 66.67],
  [0, 0, null],
])('with a turnover of %d and %d still missing, the progress is %s percent', (required, diff, percent) => {
  expect(turnoverProgress(bonus(required, diff))).toBe(percent);
});

it('returns how many times a bonus must be staked, or null without a bonus', () => {
  expect([turnoverMultiple(bonus(500, 0)), turnoverMultiple(bonus(500, 0, 0))]).toEqual(['5x', null]);
});

it('parses the conditions in their order and skips invalid ones', () => {
  const conditions = turnoverConditions('1;1.80;50#3;1.50;75#4;1.30;100#5;2#x;1;1');
  expect(conditions.map(({ text, values }) => [text.split('.')[1], ...values])).toEqual([
    ['one_event', '1', '1.80', '50%'],
    ['two_or_three_events', '3', '1.50', '75%'],
    ['more_events', '4', '1.30', '100%'],
  ]);
});

it('fills in the values in their order and escapes their HTML', () => {
  expect(fillPlaceholders('%s of <i>%s</i>, %s', ['4', '$&<x>'])).toBe(
    '<b>4</b> of <i><b>$&amp;&lt;x&gt;</b></i>, %s',
  );
});
