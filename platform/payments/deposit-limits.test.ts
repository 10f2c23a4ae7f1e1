import assert from 'node:assert/strict';
import { test } from 'node:test';
import { startTestPlatform } from '../testing/start-test-platform.ts';

const { platform, addressOf, ask, steer } = startTestPlatform('korba');

const LIMIT = 100;
const balance = async () => (await ask('ana', '/profile/iUserAccount.json')).balance;
const limitAna = () => ask('ana', `/profile/changeLimit.json?period=d&type=d&value=${LIMIT}`);
const textOf = async (path: string, form?: Record<string, string>) => {
  const post = form && { method: 'POST', body: new URLSearchParams(form) };
  return (await fetch(new URL(path, addressOf('/')), post)).text();
};

const PAYMENT_METHODS: Readonly<Record<string, (amount: number) => Promise<unknown>>> = {
  'a bank page': (amount) => ask('ana', `/initPayment/${amount}/true.json`),
  'a gateway page': (amount) => ask('ana', `/asoft/initUrl/${amount}/mobile-web/.json`),
  'a gateway form': (amount) => ask('ana', `/bank/payin.json?amount=${amount}`, '{}'),
  'card fields': (amount) => ask('ana', `/monri/components/clientSecret.json?amount=${amount}`, '{}'),
  'a card token': (amount) => ask('ana', `/allsecure/debit.json?amount=${amount}`, '{}'),
  'a typed card': (amount) => ask('ana', '/asoft/createMotoPayment.json', JSON.stringify({ amount })),
  'a phone wallet': (amount) =>
    ask('ana', '/mpay/deposit/create.json', JSON.stringify({ amount, phoneNumber: '38761234567' })),
  'a terminal': (amount) =>
    ask('ana', '/qrdeposit/generate.json', new URLSearchParams({ amount: String(amount) })),
  'money in a terminal': async (amount) =>
    ask('ana', '/qrdeposit/deposit.json', new URLSearchParams(await steer('terminal-deposits', { amount }))),
  'an instant payment': (amount) => {
    const { uuid } = platform.accounts.byUsername('ana')!.info;
    return textOf(`/vudo/spinePay/transaction/init.html?amount=${amount}&u=${uuid}`);
  },
  'a wallet': async (amount) =>
    textOf((await ask('ana', '/tizi/request-url.json')).data, { answer: 'pay', amount: String(amount) }),
  'a voucher': async (amount) =>
    ask(
      'ana',
      '/profile/activateVoucher.json',
      new URLSearchParams(await steer('vouchers', { kind: 'PIN', amount })),
    ),
};

test("refuses deposits above the user's own limit, with the reason, for all payment methods", async () => {
  await limitAna();
  const before = await balance();
  for (const [method, deposit] of Object.entries(PAYMENT_METHODS))
    assert.match(JSON.stringify(await deposit(LIMIT + 1)), /ograničenje koje ste sami postavili/, method);
  assert.equal(await balance(), before);
});

test('checks the limit again when the money is taken', async () => {
  await limitAna();
  const before = await balance();
  const card = { number: '4000000000000002', month: '12', year: '40', cvv: '123' };
  const secrets = [];
  for (let order = 0; order < 2; order++)
    secrets.push((await ask('ana', '/monri/components/clientSecret.json?amount=60', '{}')).data.clientSecret);
  const states = [];
  for (const secret of secrets) {
    const pay = { method: 'POST', body: JSON.stringify(card) };
    const { result } = await (await fetch(addressOf(`/external/cards/fields/${secret}`), pay)).json();
    states.push(`${result.status}: ${result.response_message}`);
  }
  assert.deepEqual(states, ['approved: Approved', 'declined: Exceeds the limit']);
  assert.equal(await balance(), before + 60);
});
