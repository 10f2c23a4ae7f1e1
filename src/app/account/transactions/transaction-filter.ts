type AccountType = 'INTERNET' | 'FB';

/** Asks for one numbered page of the last days' transactions. */
export interface TransactionFilter {
  accountType?: AccountType;
  days?: string;
  fromDate?: Date;
  numOfPages?: number;
  /** From 1. */
  page?: number;
  toDate?: Date;
  transactionType?: string;
}

/** Asks for the transactions before or after an anchor of the last answer. */
export interface TransactionHistoryFilter {
  /** As yyyymm; only with the view "YEAR". */
  month?: number | null;
  /** True for the page after `startId`, false for the one before it, null for the first. */
  previousNext?: boolean | null;
  transactionHistoryView?: 'WEEK' | 'ALL' | 'YEAR';
  /** Handed back as the last answer gave it. */
  startId?: unknown;
  accountType?: AccountType;
}
