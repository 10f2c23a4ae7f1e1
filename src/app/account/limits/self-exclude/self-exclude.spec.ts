import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { BehaviorSubject, NEVER, of, tap, throwError } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { ANA, BORIS } from '../../../../testing/session-fixture';
import { OverlayService } from '../../../core/overlays/overlay-service';
import { AuthService } from '../../../core/session/auth-service';
import { LoginService } from '../../../core/session/login-service';
import type { IUserInfo } from '../../../core/user/user-info';
import { UserInfoService } from '../../../core/user/user-info-service';
import { UserDialogs } from '../../../shared-ui/user-dialogs';
import { UserAccountPauseService } from '../user-account-pause-service';
import { SelfExclude } from './self-exclude';

const NO_RESPONSE_ALERT = { header: 'global.error', message: 'self_exclude.no_answer' };
const EXCLUDED = of({ vudoResponseStatus: 'OK', message: 'Out' });
const iUserInfoData = new BehaviorSubject<IUserInfo | null>(ANA);

it.each([
  ['the user is excluded', ANA, EXCLUDED, [{ header: 'Out' }], 1],
  ['the platform refuses it', ANA, of({ vudoResponseStatus: 'ERROR', message: 'No' }), [{ header: 'No' }], 0],
  ['the request fails', ANA, throwError(() => new Error('down')), [NO_RESPONSE_ALERT], 0],
  ['the user of the session is unknown', null, NEVER, [NO_RESPONSE_ALERT], 0],
  ['another user has logged in', BORIS, NEVER, [], 0],
  ['another user logs in meanwhile', ANA, EXCLUDED.pipe(tap(() => iUserInfoData.next(BORIS))), [], 0],
  [
    'the session ends before the response',
    ANA,
    EXCLUDED.pipe(tap(() => iUserInfoData.next(null))),
    [{ header: 'Out' }],
    1,
  ],
])('shows the outcome of a self-exclusion request: %s', async (_, now, answer, alerts, logouts) => {
  vi.spyOn(console, 'warn').mockReturnValue();
  iUserInfoData.next(ANA);
  const isSameUser = async () => {
    if (now) iUserInfoData.next(now);
    return now === ANA;
  };
  const [alert, logout, sendSelfExcludeOption] = [vi.fn(), vi.fn(), vi.fn(() => answer)];
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      { provide: AuthService, useValue: { isSameUser } },
      { provide: LoginService, useValue: { logout } },
      { provide: OverlayService, useValue: { alert } },
      { provide: UserAccountPauseService, useValue: { sendSelfExcludeOption } },
      { provide: UserDialogs, useValue: { ask: async () => ({ role: 'confirm' }) } },
      { provide: UserInfoService, useValue: { iUserInfoData } },
    ],
  });
  const card = TestBed.createComponent(SelfExclude);
  await card.whenStable();
  const button = (card.nativeElement as HTMLElement).querySelector('button')!;
  button.click();
  await vi.waitFor(async () => {
    await card.whenStable();
    expect(button.disabled).toBe(false);
  });
  expect([alert.mock.calls.flat(), logout.mock.calls.length]).toEqual([alerts, logouts]);
});
