/** The user's money; what else the platform sends passes through unread. */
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
  /** Locked until the bonuses are turned over. */
  readonly totalBlockedAmount: number;
  readonly freebetBonusInfoList: readonly FreebetBonusInfo[];
}

export interface FreebetBonusInfo {
  readonly bonusAmount: number;
  /** The amount to stake before the bonus unlocks, and what is still missing of it. */
  readonly requiredTurnover: number;
  readonly diff: number;
  readonly expiryDate: number | null;
  /** Null or 0 sets no condition, here and below. */
  readonly minNumOfMatches: number | null;
  readonly minTotalOdd: number | null;
}
