/** How far the check of a user's bank account is. */
export type VerificationStatus =
  | 'IN_PROGRESS'
  | 'VERIFIED'
  | 'DENIED'
  /** Added without checking the form of its number. */
  | 'VALID_NOT_VERIFIED';
