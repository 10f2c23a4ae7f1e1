import assert from 'node:assert/strict';
import { readFileSync } from 'node:fs';
import { test } from 'node:test';
import { PROMO_CODE } from '../gifts/first-gifts.ts';
import { startTestPlatform } from '../testing/start-test-platform.ts';
import { FIRST_ACCOUNTS } from './first-accounts.ts';

const { platform, ask } = startTestPlatform();
const { accounts, notifications, money } = platform;

const notificationTypes = (username: string) =>
  notifications.of(accounts.byUsername(username)!.info.uuid).map(({ notificationType }) => notificationType);

test('the README describes every account', () => {
  const rows = readFileSync('platform/README.md', 'utf8').replaceAll(/ +\|/g, ' |');
  const missing = FIRST_ACCOUNTS.map(({ username, about }) => `| \`${username}\` | ${about} |`);
  assert.deepEqual(
    missing.filter((row) => !rows.includes(row)),
    [],
  );
});

test('every change of money increases its number, and the first deposit sets its date', () => {
  const newcomer = accounts.byUsername('newcomer')!;
  const { lscn } = newcomer;
  money.deposit(newcomer, 0.1, { depositAccount: 'MONRI' });
  money.change(newcomer, { balance: 0.2 });
  assert.deepEqual([newcomer.balance, newcomer.lscn], [0.3, lscn + 2]);
  assert.ok(newcomer.info['firstDepositDate']);
  assert.deepEqual(notificationTypes('newcomer'), ['DEPOSIT']);
});

test('a gift can be activated once, with a bonus for which the last deposit is large enough', async () => {
  const activate = (giftUuid: string, bonusId: number) =>
    ask('ana', `/profile/gift/activate.html?giftUuid=${giftUuid}&bonusId=${bonusId}`, '{}');
  const list = await ask('ana', '/profile/gifts.html');
  const onDeposit = list.find((gift: { giftType: string }) => gift.giftType === 'LD');
  const answers: string[] = [];
  for (const bonus of [3, 9, 2, 2]) answers.push((await activate(onDeposit.uuid, bonus)).vudoResponseStatus);
  assert.deepEqual(answers, ['ERROR', 'ERROR', 'OK', 'ERROR']);
  assert.equal((await ask('ana', '/profile/iUserFreeBetAccount.json')).balance, 1500);
  assert.deepEqual(notificationTypes('ana'), ['BONUS']);
});

test('a promo code can be used once', async () => {
  const claim = (code: string) => ask('boris', `/profile/assignPromoGift.html?promoCode=${code}`, '{}');
  const answers = [await claim('NO'), await claim(PROMO_CODE), await claim(PROMO_CODE)];
  assert.deepEqual(
    answers.map(({ vudoResponseStatus }) => vudoResponseStatus),
    ['ERROR', 'OK', 'ERROR'],
  );
  assert.equal((await ask('boris', '/profile/gifts.html')).length, 1);
});
