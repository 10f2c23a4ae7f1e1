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
  vi.resetAllMocks();
});

it.each([
  ['who has proved everything', { documentStatus: 1, identificationStatus: 2 }, true, 0, 0],
  ['whose registration is not finished', { documentStatus: 0, registrationStatus: 1 }, true, 0, 0],
  ['without documents', { documentStatus: 0, registrationStatus: null }, false, 1, 0],
  ['to be verified', { identificationStatus: 4, registrationStatus: 1 }, false, 1, 0],
  ['whose record is missing', null, false, 0, 1],
])('lets a user %s pass: %o, %s', async (_who, user, passes, questions, alerts) => {
  expect(await guard(user)).toBe(passes);
  expect([askFor.mock.calls.length, show.mock.calls.length]).toEqual([questions, alerts]);
});

it('stays closed when the platform does not say what is missing', async () => {
  askFor.mockRejectedValue(new Error('down'));
  expect(await guard({ identificationStatus: 4 })).toBe(false);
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
