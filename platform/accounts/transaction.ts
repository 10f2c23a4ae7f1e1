import { cents } from './amounts.ts';

/** A change of one of the user's accounts, as he is told of it. */
export interface Transaction {
  /** Grows with every change of money. */
  readonly id: number;
  readonly accountType: 'INTERNET' | 'FB';
  readonly transactionDate: number;
  /** "WT" is one with the provider of a game, who then says more of it. */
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
  /** Of its record with the tax office, where there is one. */
  readonly rasUuid?: string;
}

/** What moved the money: the kind as the list of transactions names it, and what it belongs to. */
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
  return { ...reason, id, accountType, transactionDate, reservationType, amount: cents(Math.abs(amount)) };
}
