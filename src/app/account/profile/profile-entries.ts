import { DocumentStatus, IdentificationStatus } from '../../core/user/user-status';
import type { IUserInfo } from '../../core/user/user-info';

/** What the user's documents and the edition leave him to do. */
export interface ProfileState {
  readonly user: IUserInfo | null | undefined;
  /** The edition checks who its users are. */
  readonly checksIdentity: boolean;
}

/** The pages of an account, in the order of their menu. */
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

/** The entries that this user needs: nobody is asked for a proof or a step that he has behind him. */
export function profileEntries({ user, checksIdentity }: ProfileState): ProfileEntry[] {
  const isUnfinished = user?.registrationStatus != null;
  const lacksIdentity = checksIdentity && user?.identificationStatus === IdentificationStatus.REQUIRED;
  const lacksDocuments = !!user && !isUnfinished && user.documentStatus === DocumentStatus.REQUIRED;
  return PROFILE_ENTRIES.filter(({ route }) => {
    if (route === 'FINISH_REGISTRATION') return isUnfinished;
    return route !== 'PROFILE_IDENTITY_VERIFICATION' || lacksIdentity || lacksDocuments;
  });
}
