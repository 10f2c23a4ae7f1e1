import assert from 'node:assert/strict';
import { readFileSync } from 'node:fs';
import type { AddressInfo } from 'node:net';
import { after, afterEach, before, test } from 'node:test';
import { PROMO_CODE } from '../gifts/first-gifts.ts';
import { createPlatform } from '../create-platform.ts';
import { FIRST_ACCOUNTS } from './first-accounts.ts';

const { server, platform } = createPlatform({ edition: 'korrs', client: 'dist/none' });
const { accounts, sessions, notifications, money, gifts } = platform;
before(() => new Promise<void>((resolve) => server.listen(0, resolve)));
afterEach(() => [accounts, sessions, notifications, gifts].forEach((part) => part.reset()));
after(() => server.close());

/** Asks as that user; a body makes it a post. */
async function ask(username: string, path: string, body?: URLSearchParams | string) {
  const address = `http://localhost:${(server.address() as AddressInfo).port}/vudo${path}`;
  const { token } = sessions.open(accounts.byUsername(username)!, false);
  const headers = { 'x-auth-token': token };
  const answer = await fetch(address, { headers, ...(body !== undefined && { method: 'POST', body }) });
  return answer.json();
}

const told = (username: string) =>
  notifications.of(accounts.byUsername(username)!.info.uuid).map(({ notificationType }) => notificationType);

test('the README tells of every account', () => {
  const rows = readFileSync('README.md', 'utf8').replaceAll(/ +\|/g, ' |');
  const missing = FIRST_ACCOUNTS.map(({ username, about }) => `| \`${username}\` | ${about} |`);
  assert.deepEqual(
    missing.filter((row) => !rows.includes(row)),
    [],
  );
});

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
  const address = `http://localhost:${(server.address() as AddressInfo).port}/steering/terminal-deposits`;
  const prepared = await fetch(address, { method: 'POST', body: JSON.stringify({ amount: 500 }) });
  const token = new URLSearchParams((await prepared.json()) as { qrtkn: string });
  assert.equal(await ask('boris', '/qrdeposit/deposit.json', token), 500);
  assert.match((await ask('ana', '/qrdeposit/deposit.json', token)).message, /već iskorišćena/);
  assert.equal((await ask('ana', '/profile/iUserAccount.json')).balance, 12_500);
});

test('every change of money gets its number, and a first deposit its date', () => {
  const newcomer = accounts.byUsername('newcomer')!;
  const { lscn } = newcomer;
  money.deposit(newcomer, 0.1, 'MONRI');
  money.change(newcomer, { balance: 0.2 });
  assert.deepEqual([newcomer.balance, newcomer.lscn], [0.3, lscn + 2]);
  assert.ok(newcomer.info['firstDepositDate']);
  assert.deepEqual(told('newcomer'), ['DEPOSIT']);
});

test('a gift is activated once, with a bonus that the last deposit allows', async () => {
  const activate = (giftUuid: string, bonusId: number) =>
    ask('ana', `/profile/gift/activate.html?giftUuid=${giftUuid}&bonusId=${bonusId}`, '{}');
  const list = await ask('ana', '/profile/gifts.html');
  const onDeposit = list.find((gift: { giftType: string }) => gift.giftType === 'LD');
  const answers: string[] = [];
  for (const bonus of [3, 9, 2, 2]) answers.push((await activate(onDeposit.uuid, bonus)).vudoResponseStatus);
  assert.deepEqual(answers, ['ERROR', 'ERROR', 'OK', 'ERROR']);
  assert.equal((await ask('ana', '/profile/iUserFreeBetAccount.json')).balance, 1500);
  assert.deepEqual(told('ana'), ['BONUS']);
});

test('a promo code brings its gift once', async () => {
  const claim = (code: string) => ask('boris', `/profile/assignPromoGift.html?promoCode=${code}`, '{}');
  const answers = [await claim('NO'), await claim(PROMO_CODE), await claim(PROMO_CODE)];
  assert.deepEqual(
    answers.map(({ vudoResponseStatus }) => vudoResponseStatus),
    ['ERROR', 'OK', 'ERROR'],
  );
  assert.equal((await ask('boris', '/profile/gifts.html')).length, 1);
});
