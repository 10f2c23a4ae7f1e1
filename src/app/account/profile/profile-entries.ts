import { DocumentStatus, IdentificationStatus } from '../../core/user/user-status';
import type { IUserInfo } from '../../core/user/user-info';

/** The data that decides which entries the user sees. */
export interface ProfileState {
  readonly user: IUserInfo | null | undefined;
  /** Whether the edition verifies the identity of its users. */
  readonly checksIdentity: boolean;
}

/** The pages of the account, in the order of the menu. */
const PROFILE_ENTRIES = [
  { route: 'USER_PAYMENTS', icon: 'icon-wallet', text: 'profile_menu.payin_payout' },
  { route: 'PROFILE_TRANSACTIONS', icon: 'icon-withdrawal', text: 'profile_menu.transactions' },
  { route: 'PROFILE_TICKETS', icon: 'icon-ticket', text: 'profile_menu.played_tickets' },
  { route: 'PROFILE_DETAILS', icon: 'icon-user', text: 'profile_menu.user_details' },
  { route: 'CHANGE_PASSWORD', icon: 'icon-lock', text: 'router.profile.changePassword' },
  { route: 'PROFILE_LIMITS', icon: 'icon-responsible-betting', text: 'profile_menu.limits' },
  { route: 'PROFILE_IDENTITY_VERIFICATION', icon: 'icon-face', text: 'zorv-account-identity' },
  { route: 'USER_SETTINGS', icon: 'icon-settings', text: 'profile_menu.settings' },
  { route: 'FINISH_REGISTRATION', icon: 'icon-edit', text: 'title.finish_registration' },
] as const;

export type ProfileEntry = (typeof PROFILE_ENTRIES)[number];

/** Returns the entries for this user, without the steps that they have completed. */
export function profileEntries({ user, checksIdentity }: ProfileState): ProfileEntry[] {
  const isUnfinished = user?.registrationStatus != null;
  const mustVerifyIdentity = checksIdentity && user?.identificationStatus === IdentificationStatus.REQUIRED;
  const mustSendDocuments = !!user && !isUnfinished && user.documentStatus === DocumentStatus.REQUIRED;
  return PROFILE_ENTRIES.filter(({ route }) => {
    if (route === 'FINISH_REGISTRATION') return isUnfinished;
    return route !== 'PROFILE_IDENTITY_VERIFICATION' || mustVerifyIdentity || mustSendDocuments;
  });
}
