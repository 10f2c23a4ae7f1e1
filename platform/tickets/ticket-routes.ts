import { forUsers } from '../accounts/for-users.ts';
import { refused, told } from '../http/envelope.ts';
import type { Platform } from '../platform.ts';
import { namesOf } from '../texts/names.ts';

const NO_SUCH_TICKET = namesOf('Tiket nije pronađen.', 'There is no such ticket.', 'Тикетот не е пронајден.');

/** The tickets that users have paid in: none, for nothing takes a ticket yet. */
export function registerTickets({ vudo, sessions }: Platform): void {
  const none = forUsers(sessions, () => ({
    tickets: [],
    hasNext: false,
    hasPrevious: false,
    startIdPrevious: null,
    startIdNext: null,
  }));
  vudo.post('/profile/ticketsHistory.json', none);
  vudo.post('/profile/ticketsShort.html', none);
  vudo.get('/profile/getTicketByUuid/:uuid.json', () => ({ ITicket: null }));
  const refuse = forUsers(sessions, (_, exchange) => refused(told(exchange, NO_SUCH_TICKET)));
  vudo.post('/ticket/payOutTicket.json', refuse);
  vudo.post('/ticket/submitPrePayoutRequest.json', refuse);
}
