import { expect, it } from 'vitest';
import { detectBrand } from './card-brand';

it.each([
  ['4111 1111', 'visa'],
  ['5105 1051', 'mastercard'],
  ['5610 5910', 'unknown'],
  ['6759 6498', 'maestro'],
  ['3782 8224', 'american-express'],
  ['3056 9309', 'diners-club'],
  ['3070 0000', 'unknown'],
  ['62292500', 'discover'],
  ['62292600', 'unknown'],
  ['3530 1113', 'jcb'],
  ['97920300', 'troy'],
  ['98913600', 'dinacard'],
  ['98913700', 'unknown'],
  ['4111 11', 'unknown'],
])('detects the brand of %s: %s', (cardNumber, brand) => expect(detectBrand(cardNumber)).toBe(brand));
