import { expect, it } from 'vitest';
import { beginsWithNoDate, isJMBG, personIn } from './personal-number';

it.each([
  ['0101990005007', '1.1.1990 F'],
  ['3112900994999', '31.12.1900 M'],
  ['2304005719990', '23.4.2005 F'],
  ['2905899000001', '29.5.2899 M'],
  ['230499500000', null],
  ['23049950000000', null],
  ['2304995OOOOOO', null],
  ['2313995000000', null],
])('the number %s belongs to somebody born on %s', (number, person) => {
  const read = personIn(number);
  expect(read && `${read.birthDay}.${read.birthMonth}.${read.birthYear} ${read.gender}`).toBe(person);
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
])('a number that begins with "%s" is wrong at once: %s', (typed, isWrong) => {
  expect(beginsWithNoDate(typed)).toBe(isWrong);
});

it.each([
  ['RS', 'RS;ME', true],
  ['R', 'RS;ME', false],
  ['', '', false],
  ['RS', null, false],
])('people from %j have such a number where %j do: %s', (country, countries, have) => {
  expect(isJMBG(country, countries)).toBe(have);
});
