import { expect, it } from 'vitest';
import { hasInvalidDate, isJMBG, parsePersonalNumber } from './personal-number';

it.each([
  ['0101990005007', '1990-01-01 F'],
  ['3112900994999', '1900-12-31 M'],
  ['2304005719990', '2005-04-23 F'],
  ['2905899000001', '2899-05-29 M'],
  ['230499500000', null],
  ['23049950000000', null],
  ['2304995OOOOOO', null],
  ['2313995000000', null],
])('the number %s contains the birthday and gender %s', (number, person) => {
  const read = parsePersonalNumber(number);
  expect(read && `${read.dateOfBirth} ${read.gender}`).toBe(person);
});

it.each([
  ['', false],
  ['0', false],
  ['00', true],
  ['31', false],
  ['32', true],
  ['010', false],
  ['0100', true],
  ['0112', false],
  ['0113', true],
])('a number that starts with "%s" is already invalid: %s', (typed, isWrong) => {
  expect(hasInvalidDate(typed)).toBe(isWrong);
});

it.each([
  ['RS', 'RS;ME', true],
  ['R', 'RS;ME', false],
  ['', '', false],
  ['RS', null, false],
])('the country %j has national numbers if the list is %j: %s', (country, countries, have) => {
  expect(isJMBG(country, countries)).toBe(have);
});
