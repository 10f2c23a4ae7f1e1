import assert from 'node:assert/strict';
import { test } from 'node:test';
import { startTestPlatform } from '../testing/start-test-platform.ts';

const { platform, addressOf, ask, steer } = startTestPlatform('korba');

const balanceOf = async (username: string) => (await ask(username, '/profile/iUserAccount.json')).balance;
const notificationsOf = (username: string) =>
  platform.notifications.of(platform.accounts.byUsername(username)!.info.uuid);
const captcha = () => platform.captcha.issue('registration');

for (const { kind, redeem } of [
  {
    kind: 'PIN',
    redeem: (username: string, code: string, pin: string) =>
      ask(username, '/profile/activateVoucher.json', new URLSearchParams({ code, pin })),
  },
  {
    kind: 'A_BON',
    redeem: (username: string, code: string) =>
      ask(username, `/aircash/activate-a-bon.html.html?couponCode=${code}`, '{}'),
  },
])
  test(`deposits a voucher of the kind ${kind} once, for the first user`, async () => {
    const { code, pin } = await steer('vouchers', { kind, amount: 30 });
    const statusOf = async (username: string, ...voucher: [string, string]) =>
      (await redeem(username, ...voucher)).vudoResponseStatus;
    assert.equal(await statusOf('ana', `${code}0`, pin), 'ERROR');
    if (pin) assert.equal(await statusOf('ana', code, '12345'), 'ERROR');
    for (let time = 0; time < 2; time++) assert.equal(await statusOf('ana', code, pin), 'OK');
    assert.equal(await statusOf('boris', code, pin), 'ERROR');
    assert.deepEqual(await Promise.all(['ana', 'boris'].map(balanceOf)), [12_530, 320.5]);
    const [notification] = notificationsOf('ana');
    assert.equal(notification?.data['transactionSubType'], 'VOUCHER');
  });

test('transfers money to another user by a code, and only once', async (t) => {
  t.mock.timers.enable({ apis: ['Date'], now: Date.now() });
  const send = async (amount: unknown) => (await ask('ana', `/profile/transfer/${amount}.json`)).vudoResponse;
  const take = async (username: string, tan: string, token = captcha()) => {
    const form = new URLSearchParams({ tan, captcha: token });
    const { vudoResponse, transferRequest } = await ask(username, '/profile/transfer/confirm.html', form);
    return transferRequest?.amount ?? vudoResponse.vudoResponseStatus;
  };
  for (const amount of [0, -5, 12_500.01, 1.001, 'x'])
    assert.equal((await send(amount)).vudoResponseStatus, 'ERROR', `${amount}`);
  const { message: code } = await send(500.5);
  assert.equal(await take('boris', code, 'a robot'), 'CAPTCHA_ERROR');
  assert.equal(await take('ana', code), 'ERROR');
  assert.equal(await take('boris', code), 500.5);
  for (const username of ['boris', 'aml']) assert.equal(await take(username, code), 'ERROR');
  assert.deepEqual(await Promise.all(['ana', 'boris'].map(balanceOf)), [11_999.5, 821]);
  assert.deepEqual(
    notificationsOf('boris').map(({ notificationType }) => notificationType),
    ['TRANSFER_RECEIVED'],
  );

  const { message: late } = await send(10);
  t.mock.timers.tick(3 * 60_000 + 1);
  assert.equal(await take('boris', late), 'ERROR');
});

test('takes money once on an external page, and only for known users', async () => {
  const uuid = platform.accounts.byUsername('ana')!.info.uuid;
  const get = (path: string) => fetch(new URL(path, addressOf('/')));
  const pages = [
    (await get(`/vudo/spinePay/transaction/init.html?amount=100&u=${uuid}`)).url,
    (await ask('ana', '/qrdeposit/generate.json', new URLSearchParams({ amount: '100' }))).string,
    (await ask('ana', '/tizi/request-url.json')).data,
    (await get('/external/t-cash/korvan/10144')).url,
  ];
  for (const page of pages) {
    const answer = (name: string) =>
      fetch(page, { method: 'POST', body: new URLSearchParams({ answer: name, amount: '100' }) });
    const before = await balanceOf('ana');
    for (const name of ['pay', 'pay', 'refuse']) assert.equal((await answer(name)).status, 200);
    assert.equal(await balanceOf('ana'), before + 100, page);
  }
  const { data: wallet } = await ask('ana', '/tizi/request-url.json');
  const before = await balanceOf('ana');
  for (const amount of ['', '-5', '1.001', 'Infinity'])
    await fetch(wallet, { method: 'POST', body: new URLSearchParams({ answer: 'pay', amount }) });
  assert.equal(await balanceOf('ana'), before);
  for (const query of [
    `amount=1&u=${uuid}`,
    'amount=100',
    `amount=100&u=${uuid}&backUrl=http://else.example`,
  ])
    assert.equal((await get(`/vudo/spinePay/transaction/init.html?${query}`)).status, 400, query);
});
