/*
 * Checks that the guard lets the user pass, asks for a proof or shows an error, with mocks for
 * everything behind it. Counting the calls of `askFor` and `show` also reveals a dialog that
 * should not have been opened.
 */
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { beforeEach, expect, it, vi } from 'vitest';
import { UserInfoService } from '../../core/user/user-info-service';
import { IncodeGuardService } from './incode-guard-service';
import { MissingProof } from './missing-proof';
import { VerificationAlert } from './verification-alert';

const askFor = vi.fn();
const show = vi.fn();

beforeEach(() => {
  // Removes implementations as well as calls, so that a rejection set by one test can't reach
  // another.
  vi.resetAllMocks();
});

// The second and third user differ only in `registrationStatus`: with 1 the required documents
// don't block, with `null` they do. The fourth is blocked despite a `registrationStatus` of 1.
it.each([
  ['who has completed the verification', { documentStatus: 1, identificationStatus: 2 }, true, 0, 0],
  ['with an unfinished registration', { documentStatus: 0, registrationStatus: 1 }, true, 0, 0],
  ['without documents', { documentStatus: 0, registrationStatus: null }, false, 1, 0],
  ['who must be verified', { identificationStatus: 4, registrationStatus: 1 }, false, 1, 0],
  ['without a record', null, false, 0, 1],
])('for a user %s (%o), returns %s', async (_who, user, passes, questions, alerts) => {
  expect(await guard(user)).toBe(passes);
  expect([askFor.mock.calls.length, show.mock.calls.length]).toEqual([questions, alerts]);
});

it('returns false and shows an error if the missing proofs are unknown', async () => {
  askFor.mockRejectedValue(new Error('down'));
  expect(await guard({ identificationStatus: 4 })).toBe(false);
  // No translations are loaded, so the text is the key itself.
  expect(show).toHaveBeenCalledExactlyOnceWith('global.error');
});

function guard(user: object | null): Promise<boolean> {
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      { provide: UserInfoService, useValue: { getIUserInfo: async () => user } },
      { provide: MissingProof, useValue: { askFor } },
      { provide: VerificationAlert, useValue: { show } },
    ],
  });
  return TestBed.inject(IncodeGuardService).canActivate();
}
