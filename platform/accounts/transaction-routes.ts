import type { Platform } from '../platform.ts';
import type { Account } from './accounts.ts';
import { forUsers } from './for-users.ts';
import type { Transaction } from './money.ts';

const PAGE = 20;
const DAY = 86_400_000;

interface Filter {
  readonly accountType?: string;
  readonly days?: string;
  readonly page?: number;
}

interface HistoryFilter {
  readonly accountType?: string;
  readonly transactionHistoryView?: 'WEEK' | 'ALL' | 'YEAR';
  /** As yyyymm. */
  readonly month?: number | null;
  readonly startId?: number | null;
}

/** What has moved the user's money, the newest first: in numbered pages, or from one anchor to the next. */
export function registerTransactions({ vudo, sessions, edition }: Platform): void {
  const ccy = edition.serverParameters['B_VALUTA']![1];
  const answer = (transactions: readonly Transaction[], numOfPages: number, more: object = {}) => ({
    transactionsWithCount: { transactions, numOfPages },
    transactionFilterForm: { numOfPages },
    providerMap: {},
    ccy,
    ...more,
  });
  const listed = ({ transactions }: Account, accountType = 'INTERNET', since = 0) =>
    transactions.filter((one) => one.accountType === accountType && one.transactionDate >= since);
  const numbered = (account: Account, { accountType, days = '7', page = 1 }: Filter) => {
    const all = listed(account, accountType, Date.now() - Number(days) * DAY);
    return answer(all.slice((page - 1) * PAGE, page * PAGE), Math.ceil(all.length / PAGE));
  };

  vudo.get(
    '/profile/transactions.json',
    forUsers(sessions, (account) => numbered(account, {})),
  );
  vudo.put(
    '/profile/transactions.html',
    forUsers(sessions, (account, { json }) => numbered(account, json<Filter>())),
  );
  vudo.post(
    '/profile/transactionHistory.html',
    forUsers(sessions, (account, { json }) => {
      const { accountType, transactionHistoryView: view, month, startId } = json<HistoryFilter>();
      const all = listed(account, accountType, view === 'WEEK' ? Date.now() - 7 * DAY : 0).filter(
        ({ transactionDate }) => view !== 'YEAR' || monthOf(transactionDate) === month,
      );
      const start =
        startId == null
          ? 0
          : Math.max(
              0,
              all.findIndex(({ id }) => id <= startId),
            );
      return answer(all.slice(start, start + PAGE), Math.ceil(all.length / PAGE), {
        hasNext: start + PAGE < all.length,
        hasPrevious: start > 0,
        startIdNext: all[start + PAGE]?.id ?? null,
        startIdPrevious: all[Math.max(0, start - PAGE)]?.id ?? null,
      });
    }),
  );
}

function monthOf(time: number): number {
  const date = new Date(time);
  return date.getFullYear() * 100 + date.getMonth() + 1;
}
