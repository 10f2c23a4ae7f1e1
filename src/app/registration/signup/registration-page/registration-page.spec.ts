import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute, convertToParamMap } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { provideTranslateService } from '@ngx-translate/core';
import { BehaviorSubject, Subject, of, throwError } from 'rxjs';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { GoogleAnalyticsService } from '../../../analytics/google-analytics-service';
import { CasinoService } from '../../../casino/external-sites/casino-service';
import { InfoPages } from '../../../core/device/info-pages';
import { OverlayService } from '../../../core/overlays/overlay-service';
import { AppSettings } from '../../../core/settings/app-settings';
import { UserInfoService } from '../../../core/user/user-info-service';
import { ViewTypeService } from '../../../core/view-type/view-type-service';
import { CaptchaService } from '../../../third-party/captcha-service';
import { PostafftrackerService } from '../../../third-party/postafftracker-service';
import { ScriptLoaderService } from '../../../third-party/script-loader-service';
import { Drafts } from '../../drafts';
import { RegistrationService } from '../registration-service';
import { RegistrationPage } from './registration-page';

const FILLED_IN = {
  firstname: 'Nova',
  lastname: 'Osoba',
  email: 'nova@example.com',
  reEmail: 'nova@example.com',
  password: 'lozinka1',
  rePassword: 'lozinka1',
  termsAndConditions: true,
  privacy: false,
  notMinor: true,
};
const OK = { vudoResponseStatus: 'OK', message: 'See your mail', data: { userUuid: 'u-nova' } };
const REFUSED = { vudoResponseStatus: 'ERROR', message: 'No' };

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/**
 * Opens the page with the parameters of the edition and the query of the address. `calls` contains everything
 * that is reported and shown.
 */
async function open(icParams: Record<string, string>, query: Record<string, string> = {}) {
  const calls: unknown[][] = [];
  const recordCalls = (...names: readonly string[]) =>
    Object.fromEntries(names.map((name) => [name, (...values: unknown[]) => calls.push([name, ...values])]));
  const tracked = new Subject<boolean>();
  const registration = {
    checkIfEmailAvailable: () => of(OK),
    checkPasswordFormat: () => of(OK),
    saveRegistrationFormFirstStep: vi.fn(() => of<unknown>(OK)),
  };
  const captcha = { execute: vi.fn(() => of('token')) };
  const tracker = {
    ...recordCalls('setPostAffTracker', 'sendPostAffTrackerRegistrationAction'),
    getNetreferId: () => null,
    getAffiliateTrackerInitialized: () => tracked,
  };
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      { provide: ActivatedRoute, useValue: { snapshot: { queryParamMap: convertToParamMap(query) } } },
      { provide: CaptchaService, useValue: captcha },
      { provide: CasinoService, useValue: recordCalls('openVorivCasino') },
      { provide: GoogleAnalyticsService, useValue: recordCalls('sendRegistrationWithStepEvent') },
      { provide: InfoPages, useValue: { has: () => false } },
      { provide: NavController, useValue: {} },
      {
        provide: OverlayService,
        useValue: { alert: async (alert: object) => void calls.push(['alert', alert]) },
      },
      { provide: PostafftrackerService, useValue: tracker },
      { provide: RegistrationService, useValue: registration },
      {
        provide: ScriptLoaderService,
        useValue: recordCalls('loadGoogleTagRegistration', 'loadFBPixelRegistrationStart'),
      },
      { provide: UserInfoService, useValue: { iUserInfoData: new BehaviorSubject(null) } },
      { provide: ViewTypeService, useValue: { viewType: signal('DESKTOP') } },
    ],
  });
  TestBed.inject(AppSettings).icParams = icParams;
  const page = TestBed.createComponent(RegistrationPage);
  const pass = async (time = 0) => {
    TestBed.tick();
    await vi.advanceTimersByTimeAsync(time);
    TestBed.tick();
  };
  await pass();
  const button = () => page.nativeElement.querySelector('qz-send-button button') as HTMLButtonElement;
  return {
    button,
    captcha,
    pass,
    registration,
    calls,
    tracked,
    async fillIn(change: Partial<typeof FILLED_IN> = {}) {
      TestBed.inject(Drafts)
        .of('registration', FILLED_IN)
        .set({ ...FILLED_IN, ...change });
      await pass(500);
      await pass();
    },
    async send() {
      button().click();
      await pass();
      // The button is enabled again a moment later.
      await pass(300);
    },
  };
}

it.each<[string, boolean, Partial<typeof FILLED_IN>, Record<string, string>?]>([
  ['everything is valid', true, {}],
  ['a name has letters of a local language', true, { firstname: 'Đorđe Žarko' }],
  ['a name has a digit', false, { lastname: 'Osoba 2' }],
  ['a name is missing', false, { firstname: '' }],
  ['a name is only a space', false, { firstname: ' ' }],
  ['the e-mail address has a quoted name', true, { email: '"a b"@x.rs', reEmail: '"a b"@x.rs' }],
  ['the e-mail address ends with a single letter', false, { email: 'a@example.c', reEmail: 'a@example.c' }],
  [
    'the e-mail address has two dots in a row',
    false,
    { email: 'a..b@example.com', reEmail: 'a..b@example.com' },
  ],
  ['the e-mail addresses differ', false, { reEmail: 'nova@example.co' }],
  ['the passwords differ', false, { rePassword: 'Lozinka1' }],
  ['the passwords are too short', false, { password: 'abc12', rePassword: 'abc12' }],
  ['the user does not confirm their age', false, { notMinor: false }],
  ['the terms are not accepted', false, { termsAndConditions: false }],
  ['the edition shows no terms', true, { termsAndConditions: false }, { showTermsAndPrivacy: 'false' }],
])('if %s, the form can be sent: %j', async (_, canBeSent, change, edition) => {
  const { button, fillIn } = await open({ showTermsAndPrivacy: 'true', ...edition });
  await fillIn(change);
  expect(!button().disabled).toBe(canBeSent);
});

it('reports a new account to the affiliate tracker, marketing scripts and analytics, in this order', async () => {
  const query = { a_aid: 'partner', redirectTo: 'casino', redirectParams: 'game=1' };
  const { fillIn, registration, send, calls, tracked } = await open({}, query);
  tracked.next(true);
  await fillIn();
  calls.length = 0;
  registration.saveRegistrationFormFirstStep.mockReturnValueOnce(of(REFUSED));
  await send();
  expect(calls).toEqual([['alert', expect.objectContaining({ subHeader: 'No' })]]);

  calls.length = 0;
  await send();
  expect(calls).toEqual([
    ['sendPostAffTrackerRegistrationAction', 'u-nova', 'partner', true],
    ['loadGoogleTagRegistration'],
    ['loadFBPixelRegistrationStart'],
    ['openVorivCasino', 'game=1'],
    ['sendRegistrationWithStepEvent', 'step_1'],
    ['alert', expect.objectContaining({ subHeader: 'See your mail' })],
  ]);
});

it('calls the affiliate tracker up to 20 times, and stops when it is initialized', async () => {
  const { pass, calls, tracked } = await open({}, { a_aid: 'partner' });
  await pass(600);
  expect(calls).toEqual(Array(3).fill(['setPostAffTracker', 'partner', null, true]));
  await pass(60_000);
  expect(calls).toHaveLength(20);

  TestBed.resetTestingModule();
  const other = await open({}, { a_aid: 'partner' });
  await other.pass(200);
  other.tracked.next(true);
  await other.pass(60_000);
  expect(other.calls).toHaveLength(1);
  expect(tracked.observed).toBe(false);
});

it('sends nothing without a captcha, and keeps the input if the response is lost', async () => {
  const edition = { enableRecaptchaForRegistration: 'true', useV3Recaptcha: 'true' };
  const { button, captcha, fillIn, registration, send, calls } = await open(edition);
  await fillIn();
  captcha.execute.mockReturnValueOnce(of(''));
  await send();
  expect(calls).toEqual([['alert', expect.objectContaining({ subHeader: 'profile_transfer.err_capctha' })]]);
  captcha.execute.mockReturnValueOnce(throwError(() => new Error('offline')));
  await send();
  expect(registration.saveRegistrationFormFirstStep).not.toHaveBeenCalled();

  registration.saveRegistrationFormFirstStep.mockReturnValueOnce(throwError(() => new Error('offline')));
  await send();
  expect(calls).toHaveLength(1);
  expect(button().disabled).toBe(false);
  await send();
  const form = { ...FILLED_IN, netreferId: null, termsAndConditions: undefined, privacy: undefined };
  expect(registration.saveRegistrationFormFirstStep).toHaveBeenLastCalledWith(form, 'token');
});
