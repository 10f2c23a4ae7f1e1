/*
 * Adds the HTTP routes for looking up and cancelling tickets by code and PIN, and for reading
 * express tickets. The status request and the cancel request share one lookup, so both treat a
 * ticket as unknown under the same conditions. Tickets that are found are turned into client
 * records in the language of the request. The user's own list of express tickets runs behind the
 * session check of `forUsers`.
 */
import { forUsers } from '../accounts/for-users.ts';
import { accepted, refused, translateFor } from '../http/envelope.ts';
import type { Exchange } from '../http/router.ts';
import { DAY } from '../offer/fixture.ts';
import { roundOf } from '../offer/match-record.ts';
import type { Platform } from '../platform.ts';
import { localizedText } from '../texts/localized-text.ts';
import { type Ticket, isPlaced } from './ticket.ts';
import { recordOf } from './ticket-record.ts';

/** Number of the only shop. */
const SHOP = '1';

const TEXTS = {
  unknown: localizedText('Tiket nije pronađen.', 'This ticket does not exist.', 'Тикетот не е пронајден.'),
  cancelled: localizedText('Tiket je storniran.', 'Your ticket has been cancelled.', 'Тикетот е сторниран.'),
  tooLate: localizedText(
    'Tiket više ne može da se stornira.',
    'This ticket can no longer be cancelled.',
    'Тикетот повеќе не може да се сторнира.',
    'Tiket se više ne može stornirati.',
  ),
};

/** Routes for tickets identified by code and PIN, and for express tickets, which are paid in a shop. */
export function registerShops(platform: Platform): void {
  const { vudo, sessions, tickets, live } = platform;
  const record = (ticket: Ticket, { query }: Exchange) =>
    recordOf(ticket, platform, query.get('locale') ?? '');
  // A wrong PIN, an unknown code and a ticket that isn't placed all give `undefined`, so callers
  // answer each of them with the same text.
  const find = (code: string, pin: string) => {
    const ticket = tickets.byCode(code);
    return ticket?.pin === pin && isPlaced(ticket) ? ticket : undefined;
  };

  vudo.get('/ticketsStatus/:pin/:code.json', (exchange) => {
    const ticket = find(exchange.params['code']!, exchange.params['pin']!);
    return ticket
      ? { status: 'OK', msg: null, ticket: record(ticket, exchange) }
      : { status: 'ERROR', msg: translateFor(exchange, TEXTS.unknown), ticket: null };
  });
  vudo.get('/ticketStatusAll/:location/:pin.json', (exchange) => {
    const { location, pin } = exchange.params;
    // Another location gives an empty list, not an error. A PIN needn't be unique, which is why
    // the answer is a list.
    const here = location === SHOP ? tickets.all() : [];
    return here
      .filter((ticket) => ticket.paidFrom === 'shop' && ticket.pin === pin && isPlaced(ticket))
      .map((ticket) => record(ticket, exchange));
  });
  vudo.post('/ticket/cancelTicket.html', (exchange) => {
    // Absent fields become empty strings, so an incomplete form goes through the same lookup as a
    // wrong code.
    const { tcode = '', pin = '' } = Object.fromEntries(exchange.form());
    const ticket = find(tcode, pin);
    if (!ticket) return refused(translateFor(exchange, TEXTS.unknown));
    return tickets.cancel(ticket)
      ? accepted(null, translateFor(exchange, TEXTS.cancelled))
      : refused(translateFor(exchange, TEXTS.tooLate));
  });

  // End of the current round. Clients use it as the expiry time of analytics data about tips.
  vudo.get('/getCurrentRound.json', () => {
    const round = roundOf(live.now());
    // Has to match how `roundOf` numbers weeks: round 10 ends at 11 * 7 = 77 days, counted from
    // the start of round 0.
    return { round, toDate: (round + 1) * 7 * DAY };
  });
  // Tickets that weren't paid from the shop give `null`, just like unknown ones.
  const express = (ticket: Ticket | undefined, exchange: Exchange) =>
    ticket?.paidFrom === 'shop' ? record(ticket, exchange) : null;
  vudo.get('/ticket/getTranslatedXTicketByUuid.json', (exchange) =>
    express(tickets.byUuid(exchange.query.get('uuid') ?? ''), exchange),
  );
  vudo.get('/ticket/getXTicket.json', (exchange) =>
    express(tickets.byCode(exchange.query.get('code') ?? ''), exchange),
  );
  vudo.post(
    '/profile/xTickets.html',
    forUsers(sessions, (account, exchange) =>
      tickets
        .all()
        .filter(({ state, madeBy }) => state === 'unpaid' && madeBy === account)
        .map((ticket) => record(ticket, exchange)),
    ),
  );
}
