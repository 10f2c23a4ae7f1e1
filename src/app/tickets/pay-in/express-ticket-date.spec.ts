import { expect, it } from 'vitest';
import { expressTicketDate } from './express-ticket-date';

const at = (hour: number, minute: number) => new Date(2026, 2, 1, hour, minute);

it.each([
  [at(14, 20), '01.03. 14:20'],
  [at(23, 45), '01.03. 23:00'],
  [at(8, 59), '28.02. 23:00'],
  [at(9, 0), '01.03. 09:00'],
])('of a ticket until %s is %s, in whichever form the platform says it', (date, text) => {
  const forms = [date.getTime(), String(date.getTime()), date.toISOString(), String(date)];
  expect(forms.map(expressTicketDate)).toEqual(forms.map(() => text));
});

it('leaves words that are no time as they are', () => {
  expect(['tomorrow', null].map(expressTicketDate)).toEqual(['tomorrow', '']);
});
