export type AccountType = 'INTERNET' | 'LOYALITY' | 'FB';

export interface BalanceRecord {
  readonly balance: number;
  /** Of the internet account only. */
  readonly reserved?: number;
  /** Sequence number of the account's last change; may arrive as text. "-1" gives way to any pushed record. */
  readonly lscn: string | number;
  readonly accountType?: AccountType;
  /** Of the free-bet account only; the bet slip reads the locked amount in it. */
  readonly freebetTotalBonusInfo?: { readonly totalBlockedAmount?: number };
}
