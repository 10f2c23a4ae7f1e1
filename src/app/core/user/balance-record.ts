export type AccountType = 'INTERNET' | 'LOYALITY' | 'FB';

export interface BalanceRecord {
  readonly balance: number;
  /** Only on the internet account. */
  readonly reserved?: number;
  /** Sequence number of the account's last change; may be a string. "-1" is replaced by any pushed record. */
  readonly lscn: string | number;
  readonly accountType?: AccountType;
  /** Only on the free-bet account. The bet slip reads the locked amount from it. */
  readonly freebetTotalBonusInfo?: { readonly totalBlockedAmount?: number };
}
