import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Account } from './accounts.ts';
import { freebetAccountOf, lockedAmount, countTurnover } from './locked-bonuses.ts';

test('a bonus stays locked until enough is staked, and returned stakes are subtracted', () => {
  const bonus = { bonusAmount: 200, requiredTurnover: 1000, diff: 300 };
  const account = { freebet: 500, bonuses: [bonus] } as unknown as Account;
  countTurnover(account, 250);
  countTurnover(account, -100);
  assert.deepEqual([bonus.diff, lockedAmount(account)], [150, 200]);
  countTurnover(account, 200);
  assert.deepEqual([bonus.diff, lockedAmount(account)], [0, 0]);
  assert.deepEqual(freebetAccountOf(account).freebetTotalBonusInfo.freebetBonusInfoList, []);
});
