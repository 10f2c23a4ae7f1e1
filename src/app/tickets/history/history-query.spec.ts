import { expect, it } from 'vitest';
import { type TicketsFilterChange, historyQuery, shortQuery } from './history-query';

const FIRST: TicketsFilterChange = { timeFilter: 'today', typeFilter: 'ALL', nextClicked: 0, page: 1 };
const CURSORS = { startIdPrevious: 'p', startIdNext: 'n' };

it.each([
  [{}, '{"day":"today","ticketHistoryView":"ALL"}'],
  [{ nextClicked: 1 }, '{"day":"today","ticketHistoryView":"ALL","previousNext":true,"startId":"n"}'],
  [{ nextClicked: -1 }, '{"day":"today","ticketHistoryView":"ALL","previousNext":false,"startId":"p"}'],
  [{ timeFilter: 'rest', typeFilter: 'WON' }, '{"day":null,"ticketHistoryView":"WINNING"}'],
  [
    { timeFilter: 'month', typeFilter: 'LOSS', month: 202611 },
    '{"day":null,"ticketHistoryView":"LOST","month":202611}',
  ],
] as const)('creates the history query for %j', (change, body) => {
  expect(JSON.stringify(historyQuery({ ...FIRST, ...change }, CURSORS))).toBe(body);
});

it.each([
  [{}, 'today=today&page=1'],
  [{ typeFilter: 'OPEN', page: 3 }, 'today=today&active=active&page=3'],
  [{ timeFilter: 'month', typeFilter: 'WON', month: 202611 }, 'won=WON&page=1'],
] as const)('creates the short form for %j', (change, form) => {
  const fields = Object.entries(shortQuery({ ...FIRST, ...change })).map((pair) => pair.join('='));
  expect(fields.join('&')).toBe(form);
});
