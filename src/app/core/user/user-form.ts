/** Forms list the keys and the platform takes them; the words are for reading. */
export const Gender = { M: 'Male', F: 'Female', O: 'Other' } as const;

export type Gender = keyof typeof Gender;

/**
 * The user's details as the platform exchanges them: both steps of a registration, reading and saving
 * them. What is not set does not travel, and what came from the platform goes back as it came.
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
  /** From 1 for January. */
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
  /** Two letters. */
  country?: string;
  bankAccount?: string;
  gender?: Gender;
  noActiveContest?: unknown;
  username?: string;
  /** The affiliate tracker's id of this registration; null when no affiliate brought the user. */
  netreferId?: string | null;
  location?: unknown;
  registrationStatus?: unknown;
  /** The user is of age. */
  notMinor?: boolean;
  secretQuestion?: string;
  secretAnswer?: string;
  acceptPhoneCalls?: unknown;
  /** Politically exposed; null where the edition does not ask. */
  politician?: boolean | null;
  affiliate?: string;
  referralCode?: string;
  promoCode?: string;
  referralUserCode?: string;
  tempPassword?: string;
  deviceFingerprint?: string;
}
