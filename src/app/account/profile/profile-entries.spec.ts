import { expect, it } from 'vitest';
import type { IUserInfo } from '../../core/user/user-info';
import { profileEntries } from './profile-entries';

it.each([
  ['no user yet', null, true, []],
  ['a user who has completed everything', { documentStatus: 1, identificationStatus: 2 }, true, []],
  ['an unfinished registration', { registrationStatus: 1, documentStatus: 0 }, true, ['FINISH_REGISTRATION']],
  ['missing documents', { documentStatus: 0 }, false, ['PROFILE_IDENTITY_VERIFICATION']],
  ['an identity to verify', { identificationStatus: 4 }, true, ['PROFILE_IDENTITY_VERIFICATION']],
  ['an identity that the edition does not check', { identificationStatus: 4 }, false, []],
])('shows the entries for missing steps: %s', (_, user, checksIdentity, expected) => {
  const routes = profileEntries({ user: user as IUserInfo | null, checksIdentity }).map(({ route }) => route);
  const onRequest = ['PROFILE_IDENTITY_VERIFICATION', 'FINISH_REGISTRATION'];
  expect(routes.filter((route) => onRequest.includes(route))).toEqual(expected);
  expect(routes).toContain('PROFILE_TICKETS');
});
