import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { provideTranslateService } from '@ngx-translate/core';
import { BehaviorSubject, Subject } from 'rxjs';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { ANA, BORIS } from '../../../testing/session-fixture';
import { InAppBrowserService } from '../../core/device/in-app-browser-service';
import { UtilsService } from '../../core/device/utils-service';
import { AuthService } from '../../core/session/auth-service';
import { UserInfoService } from '../../core/user/user-info-service';
import { IncodeService, type SessionStart } from './incode-service';
import { ExternalVerification } from './external-verification';
import { VerificationAlert } from './verification-alert';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

it.each([
  ['the user stays on the page', null, 1, ['https://id.rs/s']],
  ['another user logs in in another tab', 'replaced', 1, []],
  ['the user leaves while the message is shown', 'reading', 1, []],
  ['the user leaves before the response', 'waiting', 0, []],
] as const)(
  'opens the external service only if the user and the page are still the same: %s',
  async (_what, leavesWhile, announced, opened) => {
    const router = { url: '/sr/incode-verification' };
    const user = new BehaviorSubject(ANA);
    const isSameUser = async (userUuid = user.value.uuid) => user.value.uuid === userUuid;
    const show = vi.fn(async () => ({ dismiss: async () => true }));
    const openExternalLinkInCurrentTab = vi.fn();
    TestBed.configureTestingModule({
      providers: [
        provideTranslateService(),
        { provide: Router, useValue: router },
        { provide: AuthService, useValue: { isSameUser } },
        { provide: UserInfoService, useValue: { iUserInfoData: user } },
        { provide: IncodeService, useValue: {} },
        { provide: VerificationAlert, useValue: { show } },
        { provide: InAppBrowserService, useValue: { openExternalLinkInCurrentTab } },
        { provide: UtilsService, useValue: { isNative: () => false } },
      ],
    });
    const start = new Subject<SessionStart>();
    const ended = TestBed.inject(ExternalVerification).open(start);
    if (leavesWhile === 'waiting') router.url = '/sr/pocetna';
    start.next({ string: 'https://id.rs/s' });
    start.complete();
    await vi.advanceTimersByTimeAsync(1999);
    expect(openExternalLinkInCurrentTab).not.toHaveBeenCalled();
    if (leavesWhile === 'replaced') user.next(BORIS);
    if (leavesWhile === 'reading') router.url = '/sr/pocetna';
    await vi.advanceTimersByTimeAsync(1);
    await ended;
    expect(show).toHaveBeenCalledTimes(announced);
    expect(openExternalLinkInCurrentTab.mock.calls.flat()).toEqual(opened);
  },
);
