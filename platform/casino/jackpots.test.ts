import assert from 'node:assert/strict';
import { test } from 'node:test';
import { startTestPlatform } from '../testing/start-test-platform.ts';

const { ask, steer, platform } = startTestPlatform();
const BRONZE = 11;
const DERBY = 31;

test('grows a jackpot, pays it to the winner and starts a new run', async () => {
  const state = async () => (await ask('ana', '/jackpot/getJackpotData.json'))[BRONZE];
  const first = (await state()).activeJackpot;
  platform.jackpots.grow();
  const { amount } = (await state()).activeJackpot;
  assert.ok(amount > first.amount);

  const before = platform.accounts.byUsername('ana')!.balance;
  const won = await steer(`jackpots/${BRONZE}/win`, { username: 'ana', pause: 0 });
  assert.deepEqual([won.status, won.amount], [1, amount]);
  assert.equal(platform.accounts.byUsername('ana')!.balance, Math.round((before + amount) * 100) / 100);
  await new Promise((resolve) => setTimeout(resolve, 20));
  const { activeJackpot, winningJackpot } = await state();
  assert.deepEqual([activeJackpot.status, activeJackpot.amount], [0, first.amount]);
  assert.ok(activeJackpot.jackpotId > first.jackpotId);
  assert.deepEqual(winningJackpot, won);

  // Clients ignore older runs, so ids also have to increase after a reset.
  await steer('reset');
  assert.ok((await state()).activeJackpot.jackpotId > activeJackpot.jackpotId);
});

test('reports the win of a jackpot that is played on single matches', async () => {
  const values = async () =>
    (await ask('ana', `/jackpot/getJackpotConfigInitialValues.json?configIds=${DERBY}`))[DERBY];
  await steer(`jackpots/${DERBY}`, { amount: 10 });
  assert.deepEqual([(await values()).activeJackpot.amount, (await values()).winningJackpot], [10, null]);
  await steer(`jackpots/${DERBY}/win`);
  assert.equal((await values()).winningJackpot.amount, 10);
});
