/** Forms and the platform use the keys. The values only explain them. */
export const Gender = { M: 'Male', F: 'Female', O: 'Other' } as const;

export type Gender = keyof typeof Gender;

/**
 * The user's details as exchanged with the platform: in both steps of the registration, and when loading and
 * saving the profile. Unset fields are not sent, and values from the platform are sent back unchanged.
 */
export interface IUserForm {
  email?: string;
  password?: string;
  firstname?: string;
  lastname?: string;
  street?: string;
  streetNumber?: string;
  zip?: string;
  city?: string;
  birthDay?: number;
  /** 1 = January. */
  birthMonth?: number;
  birthYear?: number;
  birthDate?: unknown;
  personalNumber?: string;
  idNumber?: string;
  phoneNumber?: string;
  bodySizeNumber?: unknown;
  emailNotification?: unknown;
  termsAndConditions?: boolean;
  rePassword?: string;
  nationality?: unknown;
  privacy?: boolean;
  reEmail?: string;
  nickname?: string;
  smsNotification?: unknown;
  /** Two-letter country code. */
  country?: string;
  bankAccount?: string;
  gender?: Gender;
  noActiveContest?: unknown;
  username?: string;
  /** The affiliate tracker's id of this registration; `null` if no affiliate referred the user. */
  netreferId?: string | null;
  location?: unknown;
  registrationStatus?: unknown;
  /** The user is of legal age. */
  notMinor?: boolean;
  secretQuestion?: string;
  secretAnswer?: string;
  acceptPhoneCalls?: unknown;
  /** The user is politically exposed; `null` if the edition doesn't ask. */
  politician?: boolean | null;
  affiliate?: string;
  referralCode?: string;
  promoCode?: string;
  referralUserCode?: string;
  tempPassword?: string;
  deviceFingerprint?: string;
}
