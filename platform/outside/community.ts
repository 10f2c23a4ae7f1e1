import { type Router, reply } from '../http/router.ts';
import type { Platform } from '../platform.ts';
import type { Ticket } from '../tickets/ticket.ts';

const UNKNOWN_TICKET = 101;
const SHARED_BEFORE = 1002;

/** Plays the places where tickets are shared: the community of players, and the networks that take a link. */
export function registerCommunity(outside: Router, { tickets }: Platform): void {
  const shared = new WeakSet<Ticket>();
  outside.post('/community/tickets', ({ json }) => {
    const { ticket_id: code } = json<{ readonly ticket_id: string }>();
    const ticket = tickets.byCode(code);
    if (!ticket) return reply(404, { error: UNKNOWN_TICKET });
    if (shared.has(ticket)) return reply(409, { error: SHARED_BEFORE });
    shared.add(ticket);
    return { message: 'success' };
  });
  outside.get('/share/:network', ({ params, query }) =>
    reply(200, `${params['network']}: ${query.get('link')}`, { 'Content-Type': 'text/plain; charset=utf-8' }),
  );
}
