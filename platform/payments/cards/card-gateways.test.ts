/*
 * Pays by card over HTTP against a running test platform, from the client's first request to the
 * changed balance. The two gateways that redirect the user share one test through a small
 * interface, while encrypted card data and card tokens have a test of their own. The tests share
 * the platform and mostly act as `ana`, yet each counts from the same starting balance, so earlier
 * deposits must not carry over. `boris` stands for a user who must not reach her orders or cards.
 */
import assert from 'node:assert/strict';
import { createCipheriv } from 'node:crypto';
import { test } from 'node:test';
import { startTestPlatform } from '../../testing/start-test-platform.ts';

const { ask, addressOf, platform } = startTestPlatform('korme');
const { properties, instanceParameters } = platform.edition;
const BALANCE = 12_500;

const balance = async () => (await ask('ana', '/profile/iUserAccount.json')).balance;
/**
 * Twelve fixed digits and the last four make 16: `0002` gives 4000000000000002. The last four
 * decide how the bank reacts.
 */
const numberOf = (lastFour: string) => `400000000000${lastFour}`;
const fieldsOf = (number: string) => ({ number, month: '12', year: '40', cvv: '123' });
/** Opens a page and follows redirects, as a browser does. */
const visit = async (address: string, fields?: Record<string, string>) => {
  // Without fields this is undefined and `fetch` sends a GET. The returned address is the one
  // after the last redirect, so it shows where the user ended up.
  const post = fields && { method: 'POST', body: new URLSearchParams(fields) };
  return new URL((await fetch(new URL(address, addressOf('/')), post)).url);
};

interface Gateway {
  /** Requests a deposit of 100 and returns the gateway's page for the card. */
  open(): Promise<URL>;
  /** The result that the client reads when the user has returned. */
  outcome(page: URL, username?: string): Promise<{ readonly depositRequest: { readonly status: number } }>;
}

const hostedPage: Gateway = {
  async open() {
    const { payment } = await ask('ana', '/initPayment/100/true.json');
    const { clientid, storetype, hash, trantype, amountStr, currency, oid } = payment;
    const { okUrl, failUrl, lang, rnd } = payment;
    const signed = { clientid, storetype, hash, trantype, amount: amountStr, currency, oid };
    const ends = { instalment: '', shopUrl: 'http://x/', DimCriteria1: 'MOBILE', hashAlgorithm: 'ver2' };
    const form = { ...signed, okUrl, failUrl, lang, rnd, ...ends };
    // The amount changes but the hash stays, so the platform must notice it. Staying on the
    // address of the hosted page means that no card page was opened.
    const forged = { ...form, amount: '1.00' };
    assert.equal(
      (await visit('/external/cards/hosted-page', forged)).pathname,
      '/external/cards/hosted-page',
    );
    return visit('/external/cards/hosted-page', form);
  },
  outcome: ({ searchParams }, username = 'ana') =>
    ask(username, `/checkTransaction.json?reqUuid=${searchParams.get('reqUuid')}`),
};

const redirectPage: Gateway = {
  async open() {
    const { data } = (await ask('ana', '/asoft/initUrl/100/mobile-web/.json')).VudoResponse;
    return visit(`${data.browserRedirectionURL}?paymentID=${data.paymentid}`);
  },
  // Here the id is the last part of the path, not a query parameter as for the hosted page.
  outcome: ({ pathname }, username = 'ana') =>
    ask(username, `/checkAsoftRequest.json?reqUuid=${pathname.split('/').at(-1)}`, '{}'),
};

for (const [name, gateway] of Object.entries({ hostedPage, redirectPage })) {
  test(`returns the user with the actual result of the payment: ${name}`, async () => {
    // Opens a new order each time, since an order keeps its first result.
    const pay = async (lastFour: string, answer = 'pay') =>
      visit(String(await gateway.open()), { ...fieldsOf(numberOf(lastFour)), answer });
    const statusOf = async (page: URL) => (await gateway.outcome(page)).depositRequest.status;
    // A refused card and a cancelled payment both give 2 (`NOT_PAID`). Only the last of the three
    // is paid, so the balance grows by 100, not by 300.
    for (const [lastFour, answer, status] of [
      ['0051', 'pay', 2],
      ['0002', 'cancel', 2],
      ['0002', 'pay', 0],
    ] as const)
      assert.equal(await statusOf(await pay(lastFour, answer)), status, `${lastFour} ${answer}`);
    assert.equal(await balance(), BALANCE + 100);

    const bank = await pay('0010');
    assert.match(bank.pathname, /^\/external\/bank\//);
    // Two confirmations of one payment run at the same time. Both must lead to a paid order, but
    // the money may come only once: 100 from before and 100 now make 200.
    const pages = [0, 1].map(() => visit(String(bank), { answer: 'confirm' }));
    for (const page of await Promise.all(pages)) {
      assert.equal(await statusOf(page), 0);
      // The order exists, but another user gets null instead of its status.
      assert.equal(await gateway.outcome(page, 'boris'), null);
    }
    assert.equal(await balance(), BALANCE + 200);
  });
}

test('charges a card from encrypted data, which only the platform can decrypt', async () => {
  const key = Buffer.from(String(properties['asoftMotoPrivateKey']), 'base64');
  const charge = (cardNumber: string, cipherKey = key) => {
    // The cipher name follows from the key length: 16 bytes would give `aes-128-ecb`. ECB uses no
    // initialization vector, hence the null.
    const cipher = createCipheriv(`aes-${key.length * 8}-ecb`, cipherKey, null);
    const record = JSON.stringify({ cardName: 'Ana', cardNumber, cvv2: '123', expYear: 2040, expMonth: 12 });
    const encryptedMessage = cipher.update(record, 'utf8', 'base64') + cipher.final('base64');
    const wish = { amount: 100, promoCode: '', encryptedMessage };
    return ask('ana', '/asoft/createMotoPayment.json', JSON.stringify(wish));
  };
  assert.equal((await charge('9891010000000002')).data.result, 'CAPTURED');
  assert.equal((await charge('9891010000000051')).data.responsecode, '51');
  assert.equal((await charge('9891010000000036')).data.errorCode, 'PY20090');
  // The bank asks for a confirmation, which isn't possible here.
  assert.equal((await charge('9891010000000010')).data.result, 'NOT CAPTURED');
  // A card number that doesn't start with 9891 and a message encrypted with another key are both
  // refused without data. The other key needs the same length, or `createCipheriv` would throw
  // before anything is sent.
  for (const refused of [charge('4000000000000002'), charge('9891010000000002', Buffer.alloc(key.length))])
    assert.deepEqual([(await refused).vudoResponseStatus, (await refused).data], ['ERROR', null]);
  // Of the six charges only the first brought money.
  assert.equal(await balance(), BALANCE + 100);
});

test('accepts a card token once, and asks for the CVV of a saved card each time', async () => {
  const key = instanceParameters['allSecure.publicIntegrationKey']!;
  const gateway = async (path: string, fields: object) => {
    const body = JSON.stringify({ key, ...fields });
    return (await fetch(addressOf(`/external/cards/all-secure/${path}`), { method: 'POST', body })).json();
  };
  const debit = (query: Record<string, string>) =>
    ask('ana', `/allsecure/debit.json?${new URLSearchParams({ amount: '100.00', ...query })}`, '{}');

  // The gateway names the wrong field instead of issuing a token.
  assert.deepEqual(await gateway('tokens', { ...fieldsOf('4'), card_holder: 'Ana' }), {
    errors: [{ attribute: 'number' }],
  });
  const { token } = await gateway('tokens', { ...fieldsOf(numberOf('0002')), card_holder: 'Ana' });
  const order = { transactionToken: token, withRegister: 'true' };
  const { actionType, actionUrl } = (await debit(order)).data;
  assert.equal(actionType, 'FINISHED');
  // The first debit has used up the token, so the same request fails now.
  assert.equal((await debit(order)).vudoResponseStatus, 'ERROR');

  const [saved] = await ask('ana', '/allsecure/getSavedCards.json');
  assert.equal(saved.cardNumber, '400000******0002');
  // Opening the address of the finished payment must neither change the saved card nor add it a
  // second time.
  await fetch(actionUrl);
  assert.deepEqual(await ask('ana', '/allsecure/getSavedCards.json'), [saved]);
  const again = { referenceUuid: saved.externalId };
  // The CVV goes to the gateway before the debit and is good for one debit, so the second one
  // below fails.
  await gateway('cvv', { card: saved.externalId, cvv: '123' });
  assert.equal((await debit(again)).vudoResponseStatus, 'OK');
  assert.equal((await debit(again)).vudoResponseStatus, 'ERROR');
  // Two of the four debits succeeded, 100 each.
  assert.equal(await balance(), BALANCE + 200);

  const { cardNumber, externalId: referenceUuid, paymentId: merchantTransactionId } = saved;
  const query = new URLSearchParams({ cardNumber, referenceUuid, merchantTransactionId });
  const remove = async (username: string) =>
    (await ask(username, `/allsecure/deleteCard.json?${query}`, '{}')).VudoResponse.vudoResponseStatus;
  // The calls run one after another, in this order. That `ana` succeeds after `boris` shows that
  // his attempt left the card in place; her second call finds nothing to delete.
  assert.deepEqual(
    [await remove('boris'), await remove('ana'), await remove('ana')],
    ['ERROR', 'OK', 'ERROR'],
  );
});
