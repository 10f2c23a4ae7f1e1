export type AccountType = 'INTERNET' | 'FB';

/** Asks for one numbered page of the last days' transactions. */
export interface TransactionFilter {
  readonly accountType?: AccountType;
  readonly days?: string;
  readonly fromDate?: Date;
  readonly numOfPages?: number;
  /** From 1. */
  readonly page?: number;
  readonly toDate?: Date;
  readonly transactionType?: string;
}

/** Asks for the transactions before or after an anchor of the last answer. */
export interface TransactionHistoryFilter {
  /** As yyyymm; only with the view "YEAR". */
  readonly month?: number | null;
  /** True for the page after `startId`, false for the one before it, null for the first. */
  readonly previousNext?: boolean | null;
  readonly transactionHistoryView?: 'WEEK' | 'ALL' | 'YEAR';
  /** Handed back as the last answer gave it. */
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
