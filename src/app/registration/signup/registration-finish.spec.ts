import { TestBed } from '@angular/core/testing';
import { BehaviorSubject, of } from 'rxjs';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { ANA, BORIS } from '../../../testing/session-fixture';
import { AppsFlyerService } from '../../analytics/apps-flyer-service';
import { GoogleAnalyticsService } from '../../analytics/google-analytics-service';
import { AuthService } from '../../core/session/auth-service';
import { UserInfoService } from '../../core/user/user-info-service';
import { pageGlobals } from '../../third-party/page-elements';
import { ScriptLoaderService } from '../../third-party/script-loader-service';
import { RegistrationFinish } from './registration-finish';
import { RegistrationService } from './registration-service';

const FORM = { city: 'Novi Sad' };
const user = new BehaviorSubject(ANA);
const calls: string[] = [];
const saveRegistrationFormSecondStep = vi.fn((_form: object) => of({ vudoResponseStatus: 'OK' }));
let finish: RegistrationFinish;

beforeEach(() => {
  vi.useFakeTimers();
  vi.clearAllMocks();
  calls.length = 0;
  user.next(ANA);
  const callRecorder = new Proxy(
    {},
    {
      get:
        (_, name) =>
        (...values: unknown[]) =>
          void calls.push([name, ...values].join(' ')),
    },
  );
  TestBed.configureTestingModule({
    providers: [
      { provide: RegistrationService, useValue: { saveRegistrationFormSecondStep } },
      { provide: UserInfoService, useValue: { iUserInfoData: user, getIUserInfo: async () => user.value } },
      { provide: AuthService, useValue: { isSameUser: async () => true } },
      { provide: ScriptLoaderService, useFactory: () => callRecorder },
      { provide: GoogleAnalyticsService, useFactory: () => callRecorder },
      { provide: AppsFlyerService, useFactory: () => callRecorder },
    ],
  });
  finish = TestBed.inject(RegistrationFinish);
});
afterEach(() => {
  vi.useRealTimers();
  delete pageGlobals()['seon'];
});

it.each([
  ['the fingerprint is available', async () => 'session', { ...FORM, deviceFingerprint: 'session' }],
  ['the fingerprint script does not respond', () => new Promise(() => undefined), FORM],
  ['the fingerprint script fails', () => Promise.reject(new Error('blocked')), FORM],
])('sends the form if %s', async (_, getBase64Session, sent) => {
  pageGlobals()['seon'] = { getBase64Session };
  const answer = finish.send(FORM);
  await vi.advanceTimersByTimeAsync(3000);
  await answer;
  expect(saveRegistrationFormSecondStep).toHaveBeenCalledExactlyOnceWith(sent);
});

it('sends nothing if another user logs in while the fingerprint is read', async () => {
  const { promise, resolve } = Promise.withResolvers<string>();
  pageGlobals()['seon'] = { getBase64Session: () => promise };
  const response = finish.send(FORM);
  await vi.advanceTimersByTimeAsync(1000);
  user.next(BORIS);
  resolve('session');
  expect(await response).toBeUndefined();
  expect(saveRegistrationFormSecondStep).not.toHaveBeenCalled();
});

it('reports only a finished registration, in the expected order', async () => {
  saveRegistrationFormSecondStep.mockReturnValueOnce(of({ vudoResponseStatus: 'ERROR' }));
  await finish.send(FORM);
  expect(calls).toEqual([]);
  await finish.send(FORM);
  await vi.advanceTimersByTimeAsync(0);
  expect(calls).toEqual([
    'loadGoogleTagConfirmedRegistration',
    'loadFBPixelFinish',
    'loadTrafficJunkyRegistrationFinish',
    'loadTwitterRegistrationFinish',
    'sendRegistrationWithStepEvent step_3',
    'completeRegistration',
    'loadSportradarRegistrationFinish u-ana',
  ]);
});
