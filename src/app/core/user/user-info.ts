/** The logged-in user as the platform answers it; kept and published whole. */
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
  /** The user's place in the platform's hierarchy; parameters are pushed for each of the three. */
  readonly group: string;
  readonly location: string;
  readonly terminal?: string | null;
  readonly homePage?: string | null;
  /** Null or absent once the registration is finished. */
  registrationStatus?: number | null;
  readonly documentStatus?: number | null;
  readonly identificationStatus?: number | null;
  readonly selfExcluded?: boolean;
  readonly selfExcludedUntil?: number | null;
  readonly firstDepositDate?: number | null;
  readonly amlBlocked?: boolean;
}
