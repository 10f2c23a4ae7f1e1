import type { Account } from '../accounts/accounts.ts';
import { forUsers } from '../accounts/for-users.ts';
import { told } from '../http/envelope.ts';
import type { Exchange } from '../http/router.ts';
import { DAY } from '../offer/fixture.ts';
import { roundOf } from '../offer/match-record.ts';
import type { Platform } from '../platform.ts';
import { namesOf } from '../texts/names.ts';
import { registerAuthorisation } from './authorisation-routes.ts';
import { registerCashOuts } from './cash-out-routes.ts';
import { registerPayIn } from './pay-in-routes.ts';
import { type HistoryWish, pageOf } from './played-tickets.ts';
import { type Ticket, isPlayed } from './ticket.ts';
import { recordOf, rowOf } from './ticket-record.ts';
import { registerTicketSteering } from './ticket-steering.ts';

const NO_SUCH_TICKET = namesOf('Tiket nije pronađen.', 'There is no such ticket.', 'Тикетот не е пронајден.');

const SETTLING = 1000;
/** The older form of the history names its view by a field of its own. */
const SHORT_VIEWS = { won: 'WINNING', loss: 'LOST', active: 'OPEN' };

/** Everything about tickets; here stand the addresses that read them. */
export function registerTickets(platform: Platform): void {
  const { vudo, sessions, edition, tickets, live } = platform;
  setInterval(() => tickets.settle(), SETTLING).unref();
  registerPayIn(platform);
  registerAuthorisation(platform);
  registerCashOuts(platform);
  registerTicketSteering(platform);

  const languageOf = ({ query }: Exchange) => query.get('locale') ?? '';
  const record = (ticket: Ticket, exchange: Exchange) => recordOf(ticket, platform, languageOf(exchange));

  vudo.get('/profile/getTicketByUuid/:uuid.json', (exchange) => {
    const ticket = tickets.byUuid(exchange.params['uuid']!);
    return { ITicket: ticket && isPlayed(ticket) ? record(ticket, exchange) : null };
  });
  vudo.get('/ticketsStatus/:pin/:code.json', (exchange) => {
    const { pin, code } = exchange.params;
    const ticket = tickets.byCode(code!);
    return ticket && ticket.pin === pin && isPlayed(ticket)
      ? { status: 'OK', msg: null, ticket: record(ticket, exchange) }
      : { status: 'ERROR', msg: told(exchange, NO_SUCH_TICKET), ticket: null };
  });
  // Express tickets can be paid until the round of the offer ends.
  vudo.get('/getCurrentRound.json', () => {
    const round = roundOf(live.now());
    return { round, toDate: (round + 1) * 7 * DAY };
  });
  const express = (ticket: Ticket | undefined, exchange: Exchange) =>
    ticket?.paidFrom === 'shop' ? record(ticket, exchange) : null;
  vudo.get('/ticket/getTranslatedXTicketByUuid.json', (exchange) =>
    express(tickets.byUuid(exchange.query.get('uuid') ?? ''), exchange),
  );
  vudo.get('/ticket/getXTicket.json', (exchange) =>
    express(tickets.byCode(exchange.query.get('code') ?? ''), exchange),
  );

  const offset = 1000 * Number(edition.instanceParameters['timezoneOffsetInSeconds']);
  const history = (account: Account, wish: HistoryWish) => {
    const page = pageOf(tickets.of(account), wish, live.now(), offset);
    return { ...page, tickets: page.tickets.map((ticket) => rowOf(ticket, platform)) };
  };
  vudo.post(
    '/profile/ticketsHistory.json',
    forUsers(sessions, (account, { json }) => history(account, json<HistoryWish>())),
  );
  vudo.post(
    '/profile/ticketsShort.html',
    forUsers(sessions, (account, { form }) => {
      const fields = form();
      const day = (['today', 'yesterday'] as const).find((name) => fields.has(name));
      const view = Object.entries(SHORT_VIEWS).find(([name]) => fields.has(name))?.[1];
      return history(account, { day, ticketHistoryView: view, page: Number(fields.get('page') ?? 1) });
    }),
  );
}
