import assert from 'node:assert/strict';
import { test } from 'node:test';
import { startTestPlatform } from '../../../testing/start-test-platform.ts';

const { ask, addressOf } = startTestPlatform('korba');
const BALANCE = 12_500;

const balance = async () => (await ask('ana', '/profile/iUserAccount.json')).balance;
const fieldsOf = (lastFour: string) => ({
  number: `400000000000${lastFour}`,
  month: '12',
  year: '40',
  cvv: '123',
});
/** Opens a page and follows redirects, as an iframe does. */
const visit = async (address: string, fields?: Record<string, string>) => {
  const post = fields && { method: 'POST', body: new URLSearchParams(fields) };
  return fetch(new URL(address, addressOf('/')), post);
};

test('accepts only signed data in the hosted form, and offers saved cards', async () => {
  const open = () => ask('ana', '/bank/payin.json?amount=10.5&useSavedCard=true', '{}');
  const order = { ...(await open()), language: 'bs' };
  assert.equal(Object.keys(order).length, 19);
  for (const forged of [{ amount: '1' }, { currency: 'EUR' }, { language: '' }])
    assert.equal((await visit('/external/cards/form', { ...order, ...forged })).status, 400);

  const page = await visit('/external/cards/form', order);
  const paid = await visit(page.url, { ...fieldsOf('0002'), answer: 'pay', save: 'on' });
  assert.match(await paid.text(), /uspjelo/);
  assert.equal(await balance(), BALANCE + 10.5);
  const [request] = await ask('ana', '/bank/requests/all.json');
  assert.deepEqual(
    [request.uuid, request.status, request.additionalInfo],
    [order.order_number, 0, 'Approved'],
  );
  assert.match(request.orderDetails, /^result\?approval_code=\d{6},response_code=00$/);

  const { string: token } = await ask('ana', '/monri/savedCards.json');
  const again = await visit('/external/cards/form', { ...(await open()), language: 'bs' });
  await visit(again.url, { answer: 'pay', token });
  assert.equal(await balance(), BALANCE + 21);
  assert.deepEqual(
    [await ask('ana', '/bank/removeSaved.json'), await ask('ana', '/bank/removeSaved.json')],
    [true, false],
  );
});

test('saves a card only if it was charged', async () => {
  const hasSavedCard = async () => !!(await ask('ana', '/monri/savedCards.json')).string;
  for (const [lastFour, isSaved] of [
    ['0051', false],
    ['0002', true],
  ] as const) {
    const form = { ...(await ask('ana', '/bank/payin.json?amount=10', '{}')), language: 'bs' };
    const page = await visit('/external/cards/form', form);
    await visit(page.url, { ...fieldsOf(lastFour), answer: 'pay', save: 'on' });
    assert.equal(await hasSavedCard(), isSaved);
    await ask('ana', '/bank/removeSaved.json');

    const { data } = await ask('ana', '/monri/components/clientSecret.json?amount=10', '{}');
    const body = JSON.stringify({ ...fieldsOf(lastFour), isSaved: true });
    await fetch(addressOf(`/external/cards/fields/${data.clientSecret}`), { method: 'POST', body });
    assert.equal(await hasSavedCard(), isSaved);
  }
});

test('charges an order once in the card fields, and refuses to cancel it afterwards', async () => {
  const open = async (amount: number) =>
    ask('ana', `/monri/components/clientSecret.json?amount=${amount}&saveCard=false&promoCode=`, '{}');
  for (const amount of [4, 5001, NaN]) assert.equal((await open(amount)).vudoResponseStatus, 'ERROR');
  const pay = async (secret: string, fields: object) => {
    const body = JSON.stringify(fields);
    return (await fetch(addressOf(`/external/cards/fields/${secret}`), { method: 'POST', body })).json();
  };
  const cancel = async (username: string, uuid: string) =>
    (await ask(username, `/bank/cancelTransaction.json?orderNumber=${uuid}`, '{}')).vudoResponseStatus;

  const { clientSecret } = (await open(10)).data;
  assert.deepEqual(await pay(clientSecret, { ...fieldsOf('0002'), month: '13' }), {
    error: { message: 'Provjerite podatke o kartici.' },
  });
  const { result } = await pay(clientSecret, fieldsOf('0002'));
  assert.deepEqual([result.status, result.amount], ['approved', 1000]);
  assert.deepEqual((await pay(clientSecret, fieldsOf('0051'))).result, result);
  assert.equal(await cancel('ana', result.order_number), 'ERROR');
  assert.equal(await balance(), BALANCE + 10);

  const { clientSecret: next } = (await open(10)).data;
  const [{ uuid }] = await ask('ana', '/bank/requests/all.json');
  assert.deepEqual([await cancel('boris', uuid), await cancel('ana', uuid)], ['ERROR', 'OK']);
  assert.equal((await pay(next, fieldsOf('0002'))).result.status, 'declined');
  assert.equal(await balance(), BALANCE + 10);
});
