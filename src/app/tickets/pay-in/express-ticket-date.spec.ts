import { expect, it } from 'vitest';
import { expressTicketDate } from './express-ticket-date';

const at = (hour: number, minute: number) => new Date(2026, 2, 1, hour, minute);

it.each([
  [at(14, 20), '01.03. 14:20'],
  [at(23, 45), '01.03. 23:00'],
  [at(8, 59), '28.02. 23:00'],
  [at(9, 0), '01.03. 09:00'],
])('formats %s as %s, whether the platform sends milliseconds or a date', (date, text) => {
  const forms = [date.getTime(), String(date.getTime()), date.toISOString(), String(date)];
  expect(forms.map(expressTicketDate)).toEqual(forms.map(() => text));
});

it('returns any other text unchanged', () => {
  expect(['tomorrow', null].map(expressTicketDate)).toEqual(['tomorrow', '']);
});
