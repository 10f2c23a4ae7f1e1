/** How far the check of a user's bank account is: requests ask by the number, accounts carry the name. */
export const BankAccountStatus = {
  DENIED: -1,
  IN_PROGRESS: 0,
  VERIFIED: 1,
  /** Accepted without a document that proves it. */
  VALID_NOT_VERIFIED: 2,
} as const;

export type BankAccountStatus = (typeof BankAccountStatus)[keyof typeof BankAccountStatus];
export type VerificationStatus = keyof typeof BankAccountStatus;

/** Some platforms write the number into the accounts, too. */
export function statusNumber(status: VerificationStatus | BankAccountStatus): BankAccountStatus {
  return typeof status === 'string' ? BankAccountStatus[status] : status;
}
