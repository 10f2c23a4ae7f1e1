import { type Router, reply } from '../http/router.ts';

/** Plays the places where tickets are shared: the community of players, and the networks that take a link. */
export function registerCommunity(outside: Router): void {
  const shared = new Set<string>();
  outside.post('/community/tickets', ({ json }) => {
    const { ticket_id: code } = json<{ readonly ticket_id: string }>();
    if (shared.has(code)) return reply(409, { error: 1002 });
    shared.add(code);
    return { message: 'success' };
  });
  outside.get('/share/:network', ({ params, query }) =>
    reply(200, `${params['network']}: ${query.get('link')}`, { 'Content-Type': 'text/plain; charset=utf-8' }),
  );
}
