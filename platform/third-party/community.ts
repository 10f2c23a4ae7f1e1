/*
 * Provides the pages and the endpoint that a ticket reaches once a user shares it. A post to
 * `/community/tickets` marks a ticket as shared, and the community page then lists the marked
 * tickets with links to their details. The marks live in memory and belong to one call of
 * `registerCommunity`. The ticket page does not depend on them: it shows any ticket whose UUID is
 * known.
 */
import { escapeHtml, htmlPage } from '../http/html-page.ts';
import { type Router, reply } from '../http/router.ts';
import type { Platform } from '../platform.ts';
import { recordOf } from '../tickets/ticket-record.ts';
import type { Ticket } from '../tickets/ticket.ts';

const UNKNOWN_TICKET = 101;
const SHARED_BEFORE = 1002;

/**
 * Stands in for the places where tickets are shared: the tipster community, the social networks, and the
 * operator's page to which a shared link leads.
 */
export function registerCommunity(external: Router, platform: Platform): void {
  const { tickets } = platform;
  // Marks ticket objects, not codes, so it relies on `byCode` and `all` returning the same object
  // for a ticket. It cannot be listed, which is why the page filters all tickets through it.
  const shared = new WeakSet<Ticket>();
  external.post('/community/tickets', ({ json }) => {
    const { ticket_id: code } = json<{ readonly ticket_id: string }>();
    const ticket = tickets.byCode(code);
    if (!ticket) return reply(404, { error: UNKNOWN_TICKET });
    // Must come before `add`, so that only the first share succeeds and a repeated one gets 409.
    if (shared.has(ticket)) return reply(409, { error: SHARED_BEFORE });
    shared.add(ticket);
    return { message: 'success' };
  });
  external.get('/community', ({ query }) => {
    // Any locale other than `en`, or none, gives the Serbian page.
    const locale = query.get('locale') === 'en' ? 'en' : 'sr';
    // Without a matching account the page simply has no greeting.
    const reader = platform.accounts.all().find(({ info }) => info.uuid === query.get('userUuid'));
    const sharedTickets = tickets.all().filter((ticket) => shared.has(ticket));
    const [title, hello, empty] =
      locale === 'en'
        ? ['Tipster community', 'Hello', 'Nobody has shared a ticket today.']
        : ['Zajednica tipstera', 'Zdravo', 'Danas niko nije podelio tiket.'];
    const rows = sharedTickets.map(
      ({ uuid, code }) => `<li><a href="../tickets/${uuid}?lang=${locale}">${code}</a></li>`,
    );
    const greeting = reader ? `<p>${hello}, ${escapeHtml(String(reader.info['nickname']))}!</p>` : '';
    const list = rows.length ? `<ul>${rows.join('')}</ul>` : `<p>${empty}</p>`;
    return htmlPage(locale, title!, greeting + list);
  });
  external.get('/share/:network', ({ params, query }) => {
    const link = (query.get('link') ?? '').replace(/["&<>]/g, encodeURIComponent);
    return htmlPage('en', params['network']!, `<a href="${link}">${link}</a>`);
  });

  external.get('/tickets/:uuid', ({ params, query }) => {
    const ticket = tickets.byUuid(params['uuid']!);
    if (!ticket) return reply(404, 'There is no such ticket');
    const language = query.get('lang') ?? platform.edition.defaultLanguage;
    const { code, maxTotalOdd, ticketStatusSystem } = recordOf(ticket, platform, language);
    // The record groups matches by system; the page lists them without that grouping.
    const matches = ticketStatusSystem.flatMap(({ ticketStatusMatch }) => ticketStatusMatch);
    const rows = matches.map(({ home, away, ticketStatusTipType: tips }) => {
      const texts = tips.map(({ groupName, caption, odd }) => `${groupName} ${caption} <b>${odd}</b>`);
      return `<li>${home} - ${away}<br>${texts.join('<br>')}</li>`;
    });
    return htmlPage(language, code, `<ul>${rows.join('')}</ul><p><b>${maxTotalOdd}</b></p>`);
  });
}
