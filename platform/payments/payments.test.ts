import assert from 'node:assert/strict';
import { test } from 'node:test';
import { accountNumber } from '../accounts/account-number.ts';
import { startTestPlatform } from '../testing/start-test-platform.ts';
import type { Transaction } from '../accounts/transaction.ts';

const { platform, ask, steer } = startTestPlatform();

const balanceOf = async (username: string) => (await ask(username, '/profile/iUserAccount.json')).balance;

/** Balance, reserved amount, and the sum of all transactions, as the user sees them. */
async function moneyOf(username: string) {
  const { balance, reserved } = await ask(username, '/profile/iUserAccount.json');
  const { transactionsWithCount } = await ask(username, '/profile/transactions.json');
  const sum = (transactionsWithCount.transactions as readonly Transaction[]).reduce(
    (total, { amount, reservationType }) => total + (reservationType === 'IN' ? amount : -amount),
    0,
  );
  return [balance, reserved, sum];
}

const activeOf = (username: string) => ask(username, '/profile/getActiveWithdrawalRequest.json');

test('reserves the amount of a withdrawal until it is cancelled, refused or paid', async () => {
  const withdraw = (
    username: string,
    amount: number,
    where: object = { wdType: 'AGENT', locationCode: 'BG01' },
  ) =>
    ask(
      username,
      '/profile/withdrawalRequest.html',
      new URLSearchParams({ amount: String(amount), ...where }),
    );
  const { bankAccount: bankAcc } = (await ask('ana', '/profile/bankAccounts.json')).data[0];
  const toBank = { wdType: 'BACC', bankAcc };

  assert.equal((await withdraw('undocumented', 10)).code, 10567);
  for (const [amount, where] of [
    [12_500.01],
    [0],
    [-5],
    [10.005],
    [500, { wdType: 'AGENT', locationCode: 'none' }],
    [500, { wdType: 'BACC', bankAcc: '1' }],
    [199.99, toBank],
  ] as const)
    assert.equal((await withdraw('ana', amount, where)).status, 'ERROR', `${amount}`);

  assert.match((await withdraw('ana', 500)).code, /^\d{6}$/);
  assert.equal((await withdraw('ana', 10)).status, 'ERROR');
  assert.equal((await activeOf('ana')).amount, 500);
  assert.deepEqual(await moneyOf('ana'), [12_500, 500, 12_500]);
  assert.equal((await ask('ana', '/profile/withdrawalCancel.json')).vudoResponseStatus, 'OK');
  assert.equal((await ask('ana', '/profile/withdrawalCancel.json')).vudoResponseStatus, 'ERROR');
  assert.deepEqual(await moneyOf('ana'), [12_500, 0, 12_500]);

  assert.equal((await withdraw('ana', 2500, toBank)).status, 'OK');
  await steer('withdrawals/ana/take-over');
  assert.equal((await ask('ana', '/profile/withdrawalCancel.json')).vudoResponseStatus, 'ERROR');
  assert.deepEqual(await moneyOf('ana'), [12_500, 2500, 12_500]);
  await steer('withdrawals/ana/pay');
  assert.deepEqual(await moneyOf('ana'), [10_000, 0, 10_000]);

  await withdraw('ana', 2500, toBank);
  await steer('withdrawals/ana/deny');
  assert.equal(await activeOf('ana'), null);
  assert.deepEqual(await moneyOf('ana'), [10_000, 0, 10_000]);
});

test('refuses a withdrawal to a bank account above the maximum', async () => {
  await steer('accounts/ana/money', { balance: 200_000 });
  const { bankAccount: bankAcc } = (await ask('ana', '/profile/bankAccounts.json')).data[0];
  for (const [amount, status] of [
    ['100000.01', 'ERROR'],
    ['100000', 'OK'],
  ] as const) {
    const form = new URLSearchParams({ amount, wdType: 'BACC', bankAcc });
    assert.equal((await ask('ana', '/profile/withdrawalRequest.html', form)).status, status, amount);
  }
});

test('offers cash points with enough money, and cancels a withdrawal by either of its ids', async () => {
  const pointsFor = async (amount: number) =>
    (await ask('ana', `/ackrila/locations/${amount}.json`)).data?.locationList;
  const create = async (location: unknown) =>
    (await ask('ana', '/ackrila/withdrawal/create/request.json', JSON.stringify({ location, amount: 300 })))
      .data;
  const cancel = async (locationId: string, transactionId: string) => {
    const query = new URLSearchParams({ locationId, transactionId });
    const path = `/ackrila/external/cancel/request.json?${query}`;
    return (await ask('ana', path, '')).vudoResponseStatus;
  };
  assert.equal((await pointsFor(12_000)).length, 2);
  assert.equal(await pointsFor(199), undefined);
  const [point] = await pointsFor(300);
  for (const name of ['uuid', 'ref_ext_tx_id']) {
    const request = await create(point);
    assert.deepEqual(await moneyOf('ana'), [12_500, 300, 12_500]);
    assert.equal((await ask('ana', '/profile/withdrawalCancel.json')).vudoResponseStatus, 'ERROR');
    assert.equal(await cancel(point.id, 'another'), 'ERROR');
    assert.equal(await cancel(point.id, request[name]), 'OK', name);
    assert.deepEqual(await moneyOf('ana'), [12_500, 0, 12_500]);
  }
});

test('verifies a new bank account once its document has been checked', async () => {
  const number = accountNumber('160', 4711);
  const send = async (bankAccount: string, body: string) => {
    const query = new URLSearchParams({ documentType: 'CC', mimeType: 'png', bankAccount });
    return (await ask('ana', `/profile/uploadVerificationDocument.html?${query}`, body)).vudoResponseStatus;
  };
  const states = async () =>
    (await ask('ana', '/profile/bankAccounts.json')).data.map(
      ({ verificationStatus }: { verificationStatus: string }) => verificationStatus,
    );
  assert.equal(await send(`${number.slice(0, -1)}x`, 'iVBO'), 'ERROR');
  assert.equal(await send(number, 'null'), 'ERROR');
  assert.equal(await send(number, 'iVBO'), 'OK');
  assert.equal(await send(number, 'iVBO'), 'ERROR');
  assert.deepEqual(await states(), ['VERIFIED', 'IN_PROGRESS']);
  await steer('bank-accounts/ana/verify');
  assert.deepEqual(await states(), ['VERIFIED', 'VERIFIED']);
});

test('pays the deposit of a terminal to the first user with its token', async () => {
  const token = new URLSearchParams(await steer('terminal-deposits', { amount: 500 }));
  assert.equal(await ask('boris', '/qrdeposit/deposit.json', token), 500);
  assert.match((await ask('ana', '/qrdeposit/deposit.json', token)).message, /već iskorišćena/);
  assert.equal((await ask('ana', '/profile/iUserAccount.json')).balance, 12_500);
  assert.equal(platform.accounts.byUsername('boris')!.lastDeposit?.amount, 500);
});

test('takes a deposit from a phone wallet once, with the right password', async (t) => {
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
