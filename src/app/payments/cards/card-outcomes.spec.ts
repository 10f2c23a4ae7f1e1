import { expect, it } from 'vitest';
import { isExpired } from './all-secure/allsecure-payment-page/expiry';
import { parseChargeResponse, outcomeOf as asoftOutcome } from './asoft/asoft-payment-page/asoft-outcome';
import type { MotoCharge } from './asoft/asoft-service';
import type { CardOutcome } from './card-outcome/card-outcome';
import { outcomeOf as orderOutcome } from './hosted/payment-card-page/card-order';

const valuesOf = ({ sections }: CardOutcome) =>
  sections.flatMap(({ rows }) => rows.map(({ value }) => value));
const ANA = { uuid: 'a', username: 'ana', group: 'G', location: 'L', firstname: 'Ana' };
const currency = { ccy: 'din' };
const write = (amount: number) => `${amount},00`;

it.each<[string, MotoCharge | null, string | null, string]>([
  ['OK', { action: '1', result: 'CAPTURED' }, null, 'yes: moto.request.successfull.transaction'],
  [
    'ERROR',
    { result: 'NOT CAPTURED', responsecode: '51' },
    null,
    'no: moto.request.transaction.not.authorizes',
  ],
  ['ERROR', { errorCode: 'PY20090' }, 'unread', 'no: moto.request.transaction.canceled'],
  ['ERROR', { responsecode: '51' }, 'unread', 'no: deposit.payment.error_message1'],
  ['ERROR', null, 'Not today', 'no: Not today'],
  ['ERROR', null, '', 'no: deposit.payment.error_message1'],
  ['OK', { action: 2, result: 'NOT CAPTURED' }, null, 'unclear'],
  ['OK', null, null, 'unclear'],
])('converts the response %s %j %j to "%s"', (status, data, message, expected) => {
  const answer = { vudoResponseStatus: status as 'OK', data, message };
  const parse = () => {
    const { isAccepted, message: words } = parseChargeResponse(answer, (text) => text);
    return `${isAccepted ? 'yes' : 'no'}: ${words}`;
  };
  if (expected === 'unclear') expect(parse).toThrow();
  else expect(parse()).toBe(expected);
});

it('shows only the transaction data that the processor has sent', () => {
  const orderDetails = { paymentid: 'P1', type: 'valid', amt: '100', errorTranslation: 'No money' };
  const paid = asoftOutcome({ depositRequest: { status: 0, currency }, orderDetails }, ANA, write);
  expect([paid.amount, paid.reason, valuesOf(paid).slice(0, 2)]).toEqual([
    '100,00 RSD',
    null,
    ['P1', '100,00'],
  ]);
  const withoutDetails = asoftOutcome({ depositRequest: { status: 0, currency } }, ANA, write);
  expect(withoutDetails.amount).toBeUndefined();
  const refused = asoftOutcome({ depositRequest: { status: 2, currency }, orderDetails }, ANA, write);
  expect([refused.amount, refused.reason]).toEqual([undefined, 'No money']);
  const untried = { paymentid: 'P1', type: 'error', msgDateTime: 'today' };
  const left = asoftOutcome({ depositRequest: { status: 1, currency }, orderDetails: untried }, ANA, write);
  expect(valuesOf(left)).toEqual(['P1', 'today', 'Ana', undefined, undefined]);
});

it('shows the data of an order at a bank, if there is any', () => {
  const depositRequest = { uuid: 'U1', status: 0, amount: 100, currency };
  const paid = orderOutcome(
    { depositRequest, transactionalInfo: { transId: 'T1', authCode: '7' } },
    ANA,
    'korba',
    write,
  );
  expect([paid!.amount, valuesOf(paid!).slice(0, 4)]).toEqual([
    '100,00 RSD',
    ['U1', '100,00 RSD', 'T1', '7'],
  ]);
  expect(orderOutcome({ depositRequest }, ANA, 'korba', write)!.sections).toEqual([]);
  expect(orderOutcome(null, ANA, 'korba', write)).toBeNull();
});

it.each([
  ['01', '26', false],
  ['1', '26', false],
  ['12', '25', true],
  ['13', '20', false],
  ['', '20', false],
])('a card that is valid until %s/%s has expired on January 31, 2026: %s', (month, year, expired) =>
  expect(isExpired(month, year, new Date(2026, 0, 31, 23, 59))).toBe(expired),
);
