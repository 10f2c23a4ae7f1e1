import { expect, it } from 'vitest';
import { transactionParams } from './transaction-params';

const userData = { address: 'Cvetna 3', zip: null, city: null, email: 'ana@example.com', fullName: 'Ana' };

it.each([
  [null, {}],
  ['', {}],
  ['Glavna 1##Mostar###', { address: 'Glavna 1', city: 'Mostar', fullName: '10144' }],
  [
    'a#b#c#d#e#f',
    { address: 'a', zip: 'b', city: 'c', country: 'd', phone: 'e', email: 'f', fullName: '10144' },
  ],
])('with the mask %j, sends the masked data and no empty fields', (mask, masked) => {
  const data = { clientSecret: 'secret', ...userData };
  expect(transactionParams(data, mask, '10144')).toEqual({
    ...userData,
    zip: '11000',
    city: '11000',
    ...masked,
  });
  expect(data).toEqual({ clientSecret: 'secret', ...userData });
});
