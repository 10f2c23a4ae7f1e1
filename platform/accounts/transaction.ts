import { roundToCents } from './amounts.ts';

/** A change of one of the user's accounts, in the format of the API. */
export interface Transaction {
  /** Increases with every change of money. */
  readonly id: number;
  readonly accountType: 'INTERNET' | 'FB';
  readonly transactionDate: number;
  /** "WT" is a transaction with a game provider, which can return further details. */
  readonly transactionType: 'BET' | 'WIN' | 'BON' | 'WT' | 'ERR' | 'DEPOSIT' | 'WITHDRAWAL' | 'CORRECTION';
  readonly reservationType: 'IN' | 'OUT';
  readonly amount: number;
  readonly ticketUUID?: string;
  readonly transactionSubType?: string;
  readonly canceled?: boolean;
  readonly provider?: string;
  readonly application?: string;
  readonly applicationName?: string;
  readonly externalTicketId?: string;
  readonly domain?: string;
  /** UUID of the record with the tax office, if there is one. */
  readonly rasUuid?: string;
}

/**
 * Reason for a change of money: its type in the list of transactions, and the ticket or game that it belongs to.
 */
export type MoneyReason = Omit<
  Transaction,
  'id' | 'accountType' | 'transactionDate' | 'reservationType' | 'amount'
>;

export function transactionOf(
  id: number,
  accountType: Transaction['accountType'],
  amount: number,
  reason: MoneyReason,
  transactionDate = Date.now(),
): Transaction {
  const reservationType = amount > 0 ? 'IN' : 'OUT';
  return {
    ...reason,
    id,
    accountType,
    transactionDate,
    reservationType,
    amount: roundToCents(Math.abs(amount)),
  };
}
