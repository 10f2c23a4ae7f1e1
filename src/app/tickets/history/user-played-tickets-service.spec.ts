import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { describeRequest, setUpSession } from '../../../testing/session-fixture';
import { UserPlayedTicketsService } from './user-played-tickets-service';

it.each([
  ['true', 'POST /profile/ticketsHistory.json {"day":null,"ticketHistoryView":"ALL"}'],
  ['false', 'POST /profile/ticketsShort.html today=today&page=2'],
  [undefined, 'POST /profile/ticketsShort.html today=today&page=2'],
])('requests the played tickets if `useTicketHistory` is %s', (useTicketHistory, expected) => {
  setUpSession().settings.icParams = { useTicketHistory };
  const isHistory = useTicketHistory === 'true';
  const filter = isHistory
    ? { day: null, ticketHistoryView: 'ALL' as const, startId: undefined }
    : { today: 'today', page: 2 };
  expect(describeRequest(TestBed.inject(UserPlayedTicketsService).getPlayedTickets(filter))).toBe(expected);
});
