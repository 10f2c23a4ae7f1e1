import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { settled } from '../../../testing/session-fixture';
import { LoginService } from '../../core/session/login-service';
import { AppSettings } from '../../core/settings/app-settings';
import { UserInfoService } from '../../core/user/user-info-service';
import { UserDialogs } from '../../shared-ui/user-dialogs';
import { AmlService } from './aml-service';

it.each([
  ['true', { amlBlocked: true }, false],
  ['true', { amlBlocked: false }, true],
  ['true', null, true],
  ['TRUE', { amlBlocked: true }, true],
])('with the questionnaire "%s" and the user %o, the guard returns %s', async (isOn, user, isOpen) => {
  const finished = new Subject<null>();
  const open = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      { provide: LoginService, useValue: { authProcessFinishedObservable: () => finished } },
      { provide: UserInfoService, useValue: { getIUserInfo: async () => user } },
      { provide: UserDialogs, useValue: { open } },
    ],
  });
  TestBed.inject(AppSettings).icParams = { showAMLConsentPopup: isOn };
  const aml = TestBed.inject(AmlService);
  expect(await aml.amlGuard()).toBe(isOpen);
  expect(open).toHaveBeenCalledTimes(isOpen ? 0 : 1);
  finished.next(null);
  await settled();
  expect(open).toHaveBeenCalledTimes(isOpen ? 0 : 2);
});
