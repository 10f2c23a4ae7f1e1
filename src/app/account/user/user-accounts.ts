/** The user's money. The platform sends more fields, which the client doesn't use. */
export interface IUserAccount {
  readonly balance: number;
  readonly reserved: number;
  readonly ccy: string;
  readonly userUuid: string;
}

export interface IUserFreeBetAccount {
  readonly balance: number;
  readonly freebetTotalBonusInfo?: FreebetTotalBonusInfo | null;
}

export interface FreebetTotalBonusInfo {
  /** Locked until the required turnover of the bonuses is reached. */
  readonly totalBlockedAmount: number;
  readonly freebetBonusInfoList: readonly FreebetBonusInfo[];
}

export interface FreebetBonusInfo {
  readonly bonusAmount: number;
  /** Amount to stake before the bonus is unlocked, and how much of it is still missing. */
  readonly requiredTurnover: number;
  readonly diff: number;
  readonly expiryDate: number | null;
  /** `null` or 0 means no condition, also in `minTotalOdd`. */
  readonly minNumOfMatches: number | null;
  readonly minTotalOdd: number | null;
}
