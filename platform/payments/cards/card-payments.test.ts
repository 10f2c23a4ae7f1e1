/*
 * Tests payments without a server, with simple stubs for the money, the limits and the connection.
 * Each call of `openPayments` gives a separate `CardPayments` with one open order, and two arrays
 * that collect deposits and closed connections. The tests compare these with the status that
 * clients see. The last test needs none of this and checks only how card fields are read.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Account } from '../../accounts/accounts.ts';
import type { Money } from '../../accounts/money.ts';
import type { Exchange } from '../../http/router.ts';
import { CardPayments, NOT_PAID, PAID, WAITING, requestOf } from './card-payments.ts';
import { type Card, type CardFields, readCard } from './test-cards.ts';

const FIELDS = { number: '4000 0000 0000 0002', month: '12', year: '40', cvv: '123' };
const cardOf = (lastFour: string) => readCard({ ...FIELDS, number: `400000000000${lastFour}` }) as Card;

function openPayments() {
  const paid: number[] = [];
  const broken: true[] = [];
  const money = { deposit: (_: Account, amount: number) => paid.push(amount) } as unknown as Money;
  const exchange = { response: { destroy: () => broken.push(true) } } as unknown as Exchange;
  // A refusal of null means that no limit is exceeded.
  const cardPayments = new CardPayments(money, () => null);
  const order = cardPayments.open({} as Account, 'MONRI', 100);
  const charge = (lastFour: string) => cardPayments.charge(order, cardOf(lastFour), '/back', exchange);
  return { cardPayments, order, charge, paid, broken };
}

test('charges an order once, and returns the same result afterwards', async () => {
  const { cardPayments, order, charge, paid } = openPayments();
  assert.equal(requestOf(order).status, WAITING);
  const first = await charge('0002');
  // Card `0051` would be refused on a new order, but this one already has its result.
  assert.deepEqual(await charge('0051'), first);
  assert.deepEqual({ result: cardPayments.recordResult(order, '05') }, first);
  assert.deepEqual([paid, requestOf(order).status], [[100], PAID]);
});

test('takes no money if the bank refuses or the order has expired', async (t) => {
  // Comes before the order is opened, so that its request date and the expiry use the same mocked
  // clock.
  t.mock.timers.enable({ apis: ['Date'], now: Date.now() });
  const { cardPayments, order, charge, paid } = openPayments();
  assert.ok('checkAt' in (await charge('0010')));
  // One minute past the limit of 30. The confirmation is still stored, but recording its code no
  // longer pays the order.
  t.mock.timers.tick(31 * 60_000);
  assert.equal(requestOf(order).status, NOT_PAID);
  assert.equal(cardPayments.recordResult(order, cardPayments.check(order.uuid)!.code).isPaid, false);

  for (const [lastFour, code] of [
    ['0051', '51'],
    ['0028', '05'],
    ['0036', '17'],
    ['0093', '14'],
  ] as const) {
    // Needs a new order each time, or every card would get the first one's result.
    const response = await openPayments().charge(lastFour);
    assert.equal('result' in response && response.result.code, code);
  }
  assert.deepEqual(paid, []);
});

test('loses or withholds the answer for certain test cards', async () => {
  const lost = openPayments();
  // These promises never resolve, so awaiting them would hang. `charge` does its work before it
  // returns, so the effects can be checked at once: one deposit, but two closed connections.
  for (let time = 0; time < 2; time++) void lost.charge('0069');
  const silent = openPayments();
  void silent.charge('0044');
  assert.deepEqual([lost.paid, lost.broken.length, requestOf(lost.order).status], [[100], 2, PAID]);
  assert.deepEqual([silent.paid, silent.broken.length, requestOf(silent.order).status], [[], 0, WAITING]);
});

test('reports the first wrong field of a card', () => {
  // The first number fails the Luhn checksum (8 + 3 = 11). The second passes it (6 + 4 = 10), so
  // it must be refused for another reason.
  const faults: readonly Partial<CardFields>[] = [
    { number: '4000 0000 0000 0003' },
    { number: '3000 0000 0000 0004' },
    { month: '13' },
    { year: '24' },
    { year: '7' },
    { cvv: '12' },
  ];
  for (const fault of faults) assert.equal(readCard({ ...FIELDS, ...fault }), Object.keys(fault)[0]);
  for (const number of ['5502 0000 0000 0002', '9891 0100 0000 0002'])
    assert.equal(typeof readCard({ ...FIELDS, number }), 'object');
});
