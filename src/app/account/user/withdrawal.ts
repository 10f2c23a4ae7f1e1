/** The answer to a wish for a payout; no envelope holds it. */
export interface WithdrawalAnswer {
  readonly status: string;
  /** Of a refusal its reason, otherwise the code by which the money is handed out. */
  readonly code?: string | number | null;
  readonly msg?: string | null;
  readonly delayMsg?: string | null;
}

/** A payout that waits for the user. */
export interface WithdrawalRequest {
  readonly amount: number;
  readonly uuid: string;
  readonly depositAccount?: string | null;
  readonly additionalInfo?: string | null;
}

/** A betting shop that pays out. */
export interface WithdrawalLocation {
  readonly [description: string]: unknown;
  readonly betLocationCode: string;
}
