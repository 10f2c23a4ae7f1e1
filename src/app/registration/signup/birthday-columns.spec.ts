import { expect, it } from 'vitest';
import { birthdayAt, birthdayColumns } from './birthday-columns';

const LABELS = { day: 'Day', month: 'Month', year: 'Year', locale: 'en' };

it('converts a birthday to columns and back', () => {
  const columns = birthdayColumns('1995-04-23', Date.UTC(2025, 9, 18), LABELS);
  expect(columns.map(({ texts, selected }) => texts[selected])).toEqual(['23', 'April', '1995']);
  expect(columns[2]!.texts.at(-1)).toBe('2025');
  expect(birthdayAt(columns.map(({ selected }) => selected))).toBe('1995-04-23');
});

it.each([
  [[30, 1, 95], '1995-02-28'],
  [[30, 1, 96], '1996-02-29'],
  [[30, 11, 96], '1996-12-31'],
])('the columns %j return %s', (indexes, day) => expect(birthdayAt(indexes)).toBe(day));
