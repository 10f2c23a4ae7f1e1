export type AccountType = 'INTERNET' | 'FB';

/** Filter for one numbered page of the transactions of the last days. */
export interface TransactionFilter {
  readonly accountType?: AccountType;
  readonly days?: string;
  readonly fromDate?: Date;
  readonly numOfPages?: number;
  /** Starts at 1. */
  readonly page?: number;
  readonly toDate?: Date;
  readonly transactionType?: string;
}

/** Filter for the page before or after the one in the last response. */
export interface TransactionHistoryFilter {
  /** As yyyymm; only with the view "YEAR". */
  readonly month?: number | null;
  /** `true` for the next page, `false` for the previous page, `null` for the first page. */
  readonly previousNext?: boolean | null;
  readonly transactionHistoryView?: 'WEEK' | 'ALL' | 'YEAR';
  /** Id of the page, unchanged from the last response. */
  readonly startId?: unknown;
  readonly accountType?: AccountType;
}

export const FIRST_FILTER: TransactionFilter = {
  accountType: 'INTERNET',
  days: '7',
  page: 1,
  transactionType: 'A',
};

export const FIRST_HISTORY_FILTER: TransactionHistoryFilter = {
  month: null,
  previousNext: null,
  transactionHistoryView: 'WEEK',
  startId: null,
  accountType: 'INTERNET',
};
