import type { Account } from '../accounts/accounts.ts';
import { forUsers } from '../accounts/for-users.ts';
import { currencyText } from '../accounts/amounts.ts';
import type { Transaction } from '../accounts/transaction.ts';
import { GAMES } from '../casino/games.ts';
import { DAY } from '../offer/fixture.ts';
import type { Platform } from '../platform.ts';
import { monthOf } from '../tickets/played-tickets.ts';
import { EXTERNAL_GAMES, externalTicketDetails } from './external-games.ts';

const PAGE_SIZE = 20;
/** Page size of the history. It is large, because users scroll through a whole year to find a transaction. */
const HISTORY_PAGE_SIZE = 5000;

interface Filter {
  readonly accountType?: string;
  readonly days?: string;
  readonly page?: number;
}

interface HistoryFilter {
  readonly accountType?: string;
  readonly transactionHistoryView?: 'WEEK' | 'ALL' | 'YEAR';
  /** Year and month in one number: 202603. */
  readonly month?: number | null;
  readonly startId?: number | null;
}

const GAME_KINDS = { cg: 'CASINO', lg: 'RGD_CASINO', vg: 'VIRTUAL' } as const;
const PROVIDER_MAP = Object.fromEntries([
  ...GAMES.map(({ provider, type }) => [provider, GAME_KINDS[type.value]]),
  ...Object.entries(EXTERNAL_GAMES).flatMap(([code, { subType }]) => (subType ? [[code, subType]] : [])),
]);

/** The user's transactions, newest first: in numbered pages, or in pages that start at a given transaction. */
export function registerTransactions({ vudo, sessions, edition }: Platform): void {
  const ccy = currencyText(edition);
  const answer = (transactions: readonly Transaction[], numOfPages: number, more: object = {}) => ({
    transactionsWithCount: { transactions, numOfPages },
    transactionFilterForm: { numOfPages },
    providerMap: PROVIDER_MAP,
    ccy,
    ...more,
  });
  const filterTransactions = ({ transactions }: Account, accountType = 'INTERNET', since = 0) =>
    transactions.filter((one) => one.accountType === accountType && one.transactionDate >= since);
  const numberedPage = (account: Account, { accountType, days = '7', page = 1 }: Filter) => {
    const all = filterTransactions(account, accountType, Date.now() - Number(days) * DAY);
    return answer(all.slice((page - 1) * PAGE_SIZE, page * PAGE_SIZE), Math.ceil(all.length / PAGE_SIZE));
  };

  vudo.get(
    '/profile/transactions.json',
    forUsers(sessions, (account) => numberedPage(account, {})),
  );
  vudo.put(
    '/profile/transactions.html',
    forUsers(sessions, (account, { json }) => numberedPage(account, json<Filter>())),
  );
  vudo.post(
    '/profile/transactionHistory.html',
    forUsers(sessions, (account, { json }) => {
      const { accountType, transactionHistoryView: view, month, startId } = json<HistoryFilter>();
      const all = filterTransactions(account, accountType, view === 'WEEK' ? Date.now() - 7 * DAY : 0).filter(
        ({ transactionDate }) => view !== 'YEAR' || monthOf(transactionDate) === month,
      );
      const index = all.findIndex(({ id }) => id <= (startId ?? Infinity));
      const start = Math.max(0, index);
      const next = start + HISTORY_PAGE_SIZE;
      return answer(all.slice(start, next), Math.ceil(all.length / HISTORY_PAGE_SIZE), {
        hasNext: next < all.length,
        hasPrevious: start > 0,
        startIdNext: all[next]?.id ?? null,
        startIdPrevious: all[Math.max(0, start - HISTORY_PAGE_SIZE)]?.id ?? null,
      });
    }),
  );

  const ticketOf = forUsers(sessions, ({ transactions }, { query }) => {
    const number = query.get('ticketId') ?? query.get('ticketID');
    // Transactions are sorted newest first, so the last one with this number is the stake and not the win.
    const stake = transactions.findLast(({ externalTicketId }) => externalTicketId === number);
    return stake && externalTicketDetails(stake, ccy);
  });
  vudo.get('/profile/ticketDetailsById.json', ticketOf);
  vudo.get('/profile/ticketDetailsBetRadarById.json', ticketOf);
  vudo.get(
    '/getExefeedTicketTranslation.json',
    forUsers(sessions, (_, exchange) => ({ ticketTranslation: ticketOf(exchange) })),
  );
}
