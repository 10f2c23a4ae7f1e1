/*
 * Sets up everything about tickets on the platform: a timer that settles them, the routes of the
 * other ticket modules, and the requests for a single ticket and for a user's history. The newer
 * and the older history request differ only in how they state their filters. Both end in the same
 * helper, which picks a page and turns its tickets into rows.
 */
import type { Account } from '../accounts/accounts.ts';
import { forUsers } from '../accounts/for-users.ts';
import type { Platform } from '../platform.ts';
import { registerAuthorisation } from './authorisation-routes.ts';
import { registerCashOuts } from './cash-out-routes.ts';
import { registerPayIn } from './pay-in-routes.ts';
import { type HistoryQuery, pageOf } from './played-tickets.ts';
import { registerShops } from './shop-routes.ts';
import { isPlaced } from './ticket.ts';
import { recordOf, rowOf } from './ticket-record.ts';
import { registerTicketSteering } from './ticket-steering.ts';

const SETTLE_INTERVAL = 1000;
/** The older history request has a separate field for each filter. */
const SHORT_VIEWS = { won: 'WINNING', loss: 'LOST', active: 'OPEN' };

/** Registers all routes for tickets. Those that read tickets are defined here. */
export function registerTickets(platform: Platform): void {
  const { vudo, sessions, tickets, live, liveEvents } = platform;
  setInterval(() => {
    // While no client is connected, nothing else updates the live odds, and bets would be placed at outdated ones.
    liveEvents.step();
    // Runs after the live step, so that settling sees the state that this step has produced.
    // `unref` keeps the timer from holding the process open.
    tickets.settle();
  }, SETTLE_INTERVAL).unref();
  registerPayIn(platform);
  registerAuthorisation(platform);
  registerCashOuts(platform);
  registerShops(platform);
  registerTicketSteering(platform);

  vudo.get('/profile/getTicketByUuid/:uuid.json', ({ params, query }) => {
    const ticket = tickets.byUuid(params['uuid']!);
    const isKnown = ticket && isPlaced(ticket);
    return { ITicket: isKnown ? recordOf(ticket, platform, query.get('locale') ?? '') : null };
  });

  const history = (account: Account, query: HistoryQuery) => {
    const page = pageOf(tickets.of(account), query, live.now());
    // Rows are built after paging, so wins are calculated just for the tickets on the page.
    return { ...page, tickets: page.tickets.map((ticket) => rowOf(ticket, platform)) };
  };
  vudo.post(
    '/profile/ticketsHistory.json',
    forUsers(sessions, (account, { json }) => history(account, json<HistoryQuery>())),
  );
  vudo.post(
    '/profile/ticketsShort.html',
    forUsers(sessions, (account, { form }) => {
      const fields = form();
      const day = (['today', 'yesterday'] as const).find((name) => fields.has(name));
      // A filter counts by the presence of its field, whatever its value. If several are sent, the
      // first in the order of `SHORT_VIEWS` applies.
      const view = Object.entries(SHORT_VIEWS).find(([name]) => fields.has(name))?.[1];
      return history(account, { day, ticketHistoryView: view, page: Number(fields.get('page') ?? 1) });
    }),
  );
}
