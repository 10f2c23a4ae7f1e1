import assert from 'node:assert/strict';
import { test } from 'node:test';
import { startTestPlatform } from '../testing/start-test-platform.ts';

const { ask, platform, addressOf } = startTestPlatform();

test('a lower limit applies at once and a higher one later, and every stake reduces what is left', async () => {
  const change = async (value: string, type = 'b') =>
    (await ask('ana', `/profile/changeLimit.json?period=d&type=${type}&value=${value}`)).limits.betting.DAY;
  const ana = platform.accounts.byUsername('ana')!;
  for (const wrong of ['0', '', '1.5', '-5']) assert.equal((await change(wrong)).value, null);
  assert.equal((await change('500')).value, 500);
  const raised = await change('800');
  assert.deepEqual([raised.value, raised.changedValue], [500, 800]);
  assert.ok(raised.startingFrom > Date.now() + 86_400_000);

  platform.money.change(ana, { balance: -400 }, { transactionType: 'BET' });
  const allowed = (...stakes: readonly number[]) =>
    stakes.map((stake) => platform.limits.isStakeAllowed(ana, stake));
  assert.deepEqual(allowed(100, 100.01), [true, false]);
  platform.money.change(ana, { balance: 400 }, { transactionType: 'BET' });
  assert.deepEqual(allowed(500, 500.01), [true, false]);
});

test('a self-exclusion ends all sessions and blocks new ones until it is over', async () => {
  const boris = platform.accounts.byUsername('boris')!;
  const { rtkn } = platform.sessions.open(boris, true);
  const exclude = (fields: Record<string, string>) =>
    ask('boris', '/setSelfExcluded.html', new URLSearchParams(fields));
  assert.equal((await exclude({ type: 'm' })).vudoResponseStatus, 'ERROR');
  assert.equal((await exclude({ period: '3', type: 'm' })).vudoResponseStatus, 'OK');
  assert.equal(boris.refusal?.status, '5');
  assert.ok(Number(boris.refusal?.message) > Date.now() + 80 * 86_400_000);
  const userOf = async (headers: Record<string, string>) =>
    (await fetch(addressOf('/vudo/profile/iUserInfo.json'), { headers })).json();
  const byPartner = () => userOf({ extkn: platform.sessions.createOneTimeToken('boris') });
  assert.deepEqual([await userOf({ rtkn }), await byPartner()], [null, null]);

  boris.refusal = { status: '5', message: String(Date.now() - 1) };
  assert.equal((await byPartner()).selfExcluded, false);
});
