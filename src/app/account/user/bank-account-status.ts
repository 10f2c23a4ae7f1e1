/** Verification status of a bank account. Requests use the number, accounts contain the name. */
export const BankAccountStatus = {
  DENIED: -1,
  IN_PROGRESS: 0,
  VERIFIED: 1,
  /** Accepted without a document as proof. */
  VALID_NOT_VERIFIED: 2,
} as const;

export type BankAccountStatus = (typeof BankAccountStatus)[keyof typeof BankAccountStatus];
export type VerificationStatus = keyof typeof BankAccountStatus;

/** Some platforms send the number in the accounts, too. */
export function statusNumber(status: VerificationStatus | BankAccountStatus): BankAccountStatus {
  return typeof status === 'string' ? BankAccountStatus[status] : status;
}
