/** The logged-in user as returned by the platform. Stored and published as a whole, including unknown fields. */
export interface IUserInfo {
  readonly [key: string]: unknown;
  readonly uuid: string;
  readonly username: string;
  readonly nickname?: string;
  readonly firstname?: string;
  readonly lastname?: string;
  readonly email?: string;
  readonly country?: string;
  readonly code?: string;
  readonly bankAccount?: string | null;
  /**
   * `group`, `location` and `terminal` are the user's position in the platform's hierarchy. Parameters are pushed
   * for each of them.
   */
  readonly group: string;
  readonly location: string;
  readonly terminal?: string | null;
  readonly homePage?: string | null;
  /** `null` or missing once the registration is finished. */
  registrationStatus?: number | null;
  readonly documentStatus?: number | null;
  readonly identificationStatus?: number | null;
  readonly selfExcluded?: boolean;
  readonly selfExcludedUntil?: number | null;
  readonly firstDepositDate?: number | null;
  readonly amlBlocked?: boolean;
}
