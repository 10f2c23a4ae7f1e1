/** The response to a withdrawal request. Unlike others, it isn't wrapped in a `VudoResponse`. */
export interface WithdrawalAnswer {
  readonly status: string;
  /** If refused, the reason. Otherwise the code with which the user collects the money. */
  readonly code?: string | number | null;
  readonly msg?: string | null;
  readonly delayMsg?: string | null;
}

/** A withdrawal that isn't paid out yet. */
export interface WithdrawalRequest {
  readonly amount: number;
  readonly uuid: string;
  readonly depositAccount?: string | null;
  readonly additionalInfo?: string | null;
}

/** A betting shop that pays out withdrawals. */
export interface WithdrawalLocation {
  readonly [description: string]: unknown;
  readonly betLocationCode: string;
}
