import { expect, it } from 'vitest';
import { aVoucherCode, getAVoucherInfo } from './a-voucher-code';

it.each([
  ['4056', '5500040565'],
  ['7', '5500000077'],
  ['1234567', '5512345678'],
  ['12345678', '55123456786'],
])('builds the code for the account %s: %s', (userCode, code) => {
  expect(aVoucherCode('55', userCode)).toBe(code);
});

it.each([
  ['55#100#5000#/places', ['55', '100', '5000', '/places']],
  ['55##5000', ['55', null, '5000', null]],
  ['#100', [null, '100', null, null]],
  [null, [null, null, null, null]],
])('parses %j to %j', (token, fields) => expect(Object.values(getAVoucherInfo(token))).toEqual(fields));
