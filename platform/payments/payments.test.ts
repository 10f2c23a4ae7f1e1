import assert from 'node:assert/strict';
import { test } from 'node:test';
import { askingUsers } from '../accounts/asking-users.ts';

const { ask, steer } = askingUsers();

const balanceOf = async (username: string) => (await ask(username, '/profile/iUserAccount.json')).balance;

test('a withdrawal reserves its amount until it is cancelled or paid', async () => {
  const wish = (amount: number) => new URLSearchParams({ amount: String(amount), wdType: 'AGENT' });
  const withdraw = (username: string, amount: number) =>
    ask(username, '/profile/withdrawalRequest.html', wish(amount));
  const moneyOfAna = async () => {
    const { balance, reserved } = await ask('ana', '/profile/iUserAccount.json');
    return [balance, reserved];
  };
  assert.equal((await withdraw('undocumented', 10)).code, 10567);
  assert.equal((await withdraw('ana', 12_500.01)).status, 'ERROR');
  assert.match((await withdraw('ana', 500)).code, /^\d{6}$/);
  assert.equal((await withdraw('ana', 10)).status, 'ERROR');
  assert.equal((await ask('ana', '/profile/getActiveWithdrawalRequest.json')).amount, 500);
  assert.deepEqual(await moneyOfAna(), [12_500, 500]);
  assert.equal((await ask('ana', '/profile/withdrawalCancel.json')).vudoResponseStatus, 'OK');
  assert.equal((await ask('ana', '/profile/withdrawalCancel.json')).vudoResponseStatus, 'ERROR');
  assert.deepEqual(await moneyOfAna(), [12_500, 0]);
});

test('a deposit of a terminal is paid to the first who brings its token', async () => {
  const token = new URLSearchParams(await steer('terminal-deposits', { amount: 500 }));
  assert.equal(await ask('boris', '/qrdeposit/deposit.json', token), 500);
  assert.match((await ask('ana', '/qrdeposit/deposit.json', token)).message, /već iskorišćena/);
  assert.equal((await ask('ana', '/profile/iUserAccount.json')).balance, 12_500);
});

test('a phone wallet pays in once, with the password that its owner was sent', async (t) => {
  t.mock.timers.enable({ apis: ['Date'], now: Date.now() });
  const create = async (amount: unknown, phoneNumber: unknown = 381601234567) =>
    (await ask('ana', '/mpay/deposit/create.json', JSON.stringify({ phoneNumber, amount, promoCode: null })))
      .resp;
  const newest = async () => (await ask('ana', '/mpay/deposit/all.json'))[0];
  const password = async () => (await steer('mpay/ana/password')).password;
  const confirm = async (username: string, otp: string) => {
    const body = { amount: null, phoneNumber: null, depositUuid: (await newest()).uuid, otp };
    return (await ask(username, '/mpay/deposit/confirm.json', JSON.stringify(body))).resp;
  };

  for (const [amount, phoneNumber] of [[99.99], [100_000.01], [100.001], ['100'], [null], [100, 12]])
    assert.notEqual(await create(amount, phoneNumber), 0, `${amount} from ${phoneNumber}`);
  assert.equal(await newest(), undefined);

  assert.equal(await create(100), 0);
  assert.notEqual(await confirm('ana', 'wrong'), 0);
  assert.notEqual(await confirm('boris', await password()), 0);
  assert.equal(await balanceOf('ana'), 12_500);
  for (let time = 0; time < 2; time++) assert.equal(await confirm('ana', await password()), 0);
  assert.equal(await balanceOf('ana'), 12_600);
  const { status, ...told } = await newest();
  assert.deepEqual([status, Object.keys(told)], [0, ['uuid', 'amount', 'requestDate']]);

  assert.equal(await create(100), 0);
  t.mock.timers.tick(300_001);
  assert.notEqual(await confirm('ana', await password()), 0);

  assert.equal(await create(100), 0);
  for (let time = 0; time < 3; time++) assert.notEqual(await confirm('ana', 'wrong'), 0);
  assert.notEqual(await confirm('ana', await password()), 0);
  assert.equal(await balanceOf('ana'), 12_600);
});
