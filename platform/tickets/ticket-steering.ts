/*
 * Adds POST requests under the steering prefix `/tickets`, with which tests fill the platform with
 * tickets, prepare the outcome of coming bets and cash-outs, and move a ticket on by hand.
 * Requests about one ticket share a route: the ticket is found by its uuid, changed in place and
 * returned as a flat entry. `books` returns the same entries together with the balances.
 */
import { type Exchange, reply } from '../http/router.ts';
import type { Platform } from '../platform.ts';
import { enterFirstTransactions } from '../transactions/first-transactions.ts';
import type { CashOutScenario } from './cash-outs.ts';
import type { Decision } from './pay-ins.ts';
import type { PayInScenario } from './pay-in-scenario.ts';
import { enterFirstTickets } from './first-tickets.ts';
import { RESULTS, type Ticket } from './ticket.ts';

/** Requests for tests, to control tickets and to read all tickets and balances. */
export function registerTicketSteering(platform: Platform): void {
  const { accounts, tickets, payIns, payInScenarios, cashOutScenarios } = platform;
  const api = platform.steering.withPrefix('/tickets');
  // The entry is built after the step, so the answer shows the ticket's new state.
  const change = (path: string, step: (ticket: Ticket, exchange: Exchange) => void) =>
    api.post(`/:uuid/${path}`, (exchange) => {
      const ticket = tickets.byUuid(exchange.params['uuid']!);
      if (!ticket) return reply(404, { message: 'There is no such ticket' });
      step(ticket, exchange);
      return entryOf(ticket);
    });

  api.post('/books', () => ({
    tickets: tickets.all().map(entryOf),
    balances: Object.fromEntries(
      accounts.all().map(({ username, balance, freebet }) => [username, { balance, freebet }]),
    ),
  }));
  api.post('/first', () => {
    enterFirstTickets(platform);
    enterFirstTransactions(platform);
    return {};
  });
  api.post('/next', ({ json }) => {
    payInScenarios.add(json<PayInScenario>());
    return {};
  });
  api.post('/next-cash-out', ({ json }) => {
    cashOutScenarios.add(json<CashOutScenario>());
    return {};
  });
  change('settle', (ticket, { json }) => {
    const { result } = json<{ readonly result: 'WON' | 'LOST' | 'CANCELLED' }>();
    // A ticket in another state comes back unchanged, so it can't be settled twice.
    if (ticket.state === 'open') tickets.settleTips(ticket, () => RESULTS[result]);
  });
  change('decide', (ticket, { json }) => payIns.decide(ticket, json<Decision>()));
}

/**
 * The stake is that of the current terms, so it follows the operator's changes.
 */
function entryOf({ uuid, code, owner, paidFrom, terms, state, win, tax }: Ticket) {
  return { uuid, code, username: owner?.username ?? null, paidFrom, stake: terms.stake, state, win, tax };
}
