import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/nav-controller';
import { provideTranslateService } from '@ngx-translate/core';
import { BehaviorSubject, EMPTY, type Observable, Subject, of, tap } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { settled } from '../../../../testing/session-fixture';
import { UserDetailsService } from '../../../account/user/user-details-service';
import { UserService } from '../../../account/user/user-service';
import { InfoPages } from '../../../core/device/info-pages';
import { OverlayService } from '../../../core/overlays/overlay-service';
import { LoginService } from '../../../core/session/login-service';
import { AppSettings } from '../../../core/settings/app-settings';
import { UserInfoService } from '../../../core/user/user-info-service';
import { CountryChoice } from '../../country-choice';
import { DeviceFingerprint } from '../device-fingerprint';
import { RegistrationFinish } from '../registration-finish';
import { RegistrationService } from '../registration-service';
import { FinishRegistrationPage } from './finish-registration-page';

const FINE = { vudoResponseStatus: 'OK', message: 'Done' };
const COUNTRIES = { RS: 'Srbija', MK: 'Makedonija', AT: 'Austrija' };
/** The user's input, by the end of the field's label. */
const TYPED = {
  '.city.label': 'Novi Sad',
  '.zip.label': '21000',
  '.street.label': 'Dunavska',
  'registration.number.label': '14a',
  '.id_number.label': '000000123',
  '.phone_number.label': '+381640000000',
  '.details_pass_confirmation': 'lozinka1',
};
const WOMAN = '0101990005007';

const choose = vi.fn();
const alert = vi.fn(async (_options: { header?: string; message?: string; onConfirm?: () => void }) => null);
const send = vi.fn(async (_form: object) => FINE);
const logout = vi.fn();
const logoutIfNull = (record: Observable<object | null>) => record.pipe(tap((value) => value ?? logout()));
const getUserDetailsForm = vi.fn();
const navigateBack = vi.fn();
const registration = {
  checkPersonalNumberFormat: vi.fn(() => of(FINE)),
  checkIfPersonalNumberAvailable: vi.fn(() => of(FINE)),
  getSecretQuestions: () => of(['Pet?', 'Street?']),
};
let user: BehaviorSubject<object | null>;
let page: ComponentFixture<FinishRegistrationPage>;

interface Scene {
  readonly edition?: string;
  readonly record?: object | null;
  readonly place?: object | null;
  readonly parameters?: Readonly<Record<string, unknown>>;
  readonly settings?: Readonly<Record<string, string>>;
}

async function open({ edition = 'korme', record = {}, place = null, parameters, settings }: Scene = {}) {
  getUserDetailsForm.mockReturnValue(of(record));
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      {
        provide: UserDetailsService,
        useValue: {
          getListOfCountries: () => of(COUNTRIES),
          getGeoIPData: () => of(place),
          getListOfCitiesForContry: () => of([{ city: 'Скопје' }]),
        },
      },
      { provide: UserService, useValue: { getUserDetailsForm } },
      { provide: UserInfoService, useValue: { iUserInfoData: user } },
      { provide: LoginService, useValue: { logoutIfNull, authProcessFinishedObservable: () => EMPTY } },
      { provide: CountryChoice, useValue: { choose } },
      { provide: OverlayService, useValue: { alert } },
      { provide: RegistrationService, useValue: registration },
      { provide: RegistrationFinish, useValue: { send } },
      { provide: DeviceFingerprint, useValue: { prepare: vi.fn() } },
      { provide: NavController, useValue: { navigateBack } },
      { provide: InfoPages, useValue: { has: () => true } },
    ],
  });
  const all = TestBed.inject(AppSettings);
  all.properties = { instanceCode: edition };
  all.icParams = { telephoneExample: '+381640000000', ...settings };
  const values = { PERSONAL_NUMBER_CHECK_COUNTRY_LIST: 'RS;MK', VUDO_TOP_COUNTRIES: 'RS#MK', ...parameters };
  all.parameterValueMap = Object.fromEntries(
    Object.entries(values).map(([name, value]) => [name, { value, level: 'ROOT' }]),
  );
  page = TestBed.createComponent(FinishRegistrationPage);
  await page.whenStable();
}

function field(label: string) {
  const fields = [...(page.nativeElement as HTMLElement).querySelectorAll('qz-text-field')];
  const field = fields.find((candidate) => candidate.querySelector('.name')!.textContent!.endsWith(label));
  return {
    control: field?.querySelector<HTMLInputElement & HTMLButtonElement>('input, button'),
    fault: field?.querySelector('.fault')?.textContent,
  };
}
const shown = (label: string) => {
  const { control } = field(label);
  return control && (control.value || control.textContent!.trim());
};

async function type(label: string, text: string): Promise<void> {
  const { control } = field(label);
  control!.value = text;
  control!.dispatchEvent(new Event('input'));
  await page.whenStable();
}

async function confirm(): Promise<void> {
  (page.nativeElement as HTMLElement).querySelector('form')!.requestSubmit();
  await vi.waitFor(() => expect(alert).toHaveBeenCalled());
}

async function fillIn(): Promise<void> {
  for (const [label, text] of Object.entries(TYPED)) if (field(label).control) await type(label, text);
}

beforeEach(() => {
  vi.clearAllMocks();
  user = new BehaviorSubject<object | null>({ uuid: 'u1', identificationStatus: null });
});

it.each<[string, Scene, string, string]>([
  [
    'the country of the user’s location',
    { place: { countryCode: 'AT' } },
    'Austrija',
    'personal_number.label',
  ],
  ['the first top country if the location is unknown', {}, 'Srbija', '.jmbg'],
  [
    'no country if there are no top countries either',
    { parameters: { VUDO_TOP_COUNTRIES: null } },
    '',
    'personal_number.label',
  ],
  ['no country if the user record has one', { record: { country: 'AT' } }, '', 'personal_number.label'],
  [
    'the country that was verified',
    { record: { country: 'AT' }, parameters: { VUDO_ENABLE_INCODE: true } },
    'Austrija',
    'personal_number.label',
  ],
])('preselects %s', async (_, scene, country, number) => {
  await open(scene);
  expect(shown('registration.country')).toBe(country);
  expect(field(number).control).toBeTruthy();
});

it('reads the birthday and gender from a national number, and clears them when another country is chosen', async () => {
  await open();
  await type('.jmbg', '32');
  expect(field('.jmbg').fault).toBe('iuserserviceerror.invalid_personal_number_control_number');
  await type('.jmbg', WOMAN);
  expect([shown('.birth_day'), shown('.gender.label')]).toEqual(['01.01.1990.', 'global.gender.F']);

  choose.mockResolvedValue({ code: 'AT', name: 'Austrija' });
  field('.country').control!.click();
  await page.whenStable();
  expect(shown('.birth_day')).toBe('');
  expect(shown('.gender.label')).toBe('global.gender.M');
  await type('.personal_number.label', 'AT-1');
  expect(shown('.personal_number.label')).toBe('AT1');
});

it('keeps the input if the same country is chosen again, and reads a number that was typed before its country was chosen', async () => {
  await open({ place: { countryCode: 'AT' } });
  const chooseCountry = async (code: keyof typeof COUNTRIES) => {
    choose.mockResolvedValue({ code, name: COUNTRIES[code] });
    field('.country').control!.click();
    await page.whenStable();
  };
  await type('.personal_number.label', WOMAN);
  await chooseCountry('AT');
  expect([shown('.personal_number.label'), shown('.birth_day')]).toEqual([WOMAN, '']);
  await chooseCountry('RS');
  expect([shown('.jmbg'), shown('.birth_day')]).toEqual([WOMAN, '01.01.1990.']);
});

it.each([
  ['+381640000000', '+381641234567'],
  ['381640000000', '381641234567'],
])(
  'with phone numbers like %s, converts a number from a phone book to %s',
  async (telephoneExample, taken) => {
    await open({ settings: { telephoneExample } });
    await type('.phone_number.label', '+381 64 123-4567');
    expect(shown('.phone_number.label')).toBe(taken);
    field('.phone_number.label').control!.dispatchEvent(new Event('blur'));
    await page.whenStable();
    expect(field('.phone_number.label').fault).toBeUndefined();
  },
);

it('sends the latest input when the form is submitted, and opens the home page only after success', async () => {
  await open({
    record: { email: 'ana@example.com', secretAnswer: 'kept' },
    settings: { showPolitician: 'true' },
  });
  await fillIn();
  await type('.jmbg', WOMAN);
  send.mockResolvedValueOnce({ vudoResponseStatus: 'ERROR', message: 'Wrong password' });
  await confirm();
  expect(send).toHaveBeenCalledExactlyOnceWith({
    email: 'ana@example.com',
    secretAnswer: 'kept',
    country: 'RS',
    personalNumber: WOMAN,
    idNumber: '000000123',
    birthYear: 1990,
    birthMonth: 1,
    birthDay: 1,
    gender: 'F',
    city: 'Novi Sad',
    zip: '21000',
    street: 'Dunavska',
    streetNumber: '14a',
    phoneNumber: '+381640000000',
    politician: false,
    password: 'lozinka1',
  });
  expect(alert.mock.lastCall![0]).toMatchObject({ subHeader: 'Wrong password', onConfirm: undefined });
  expect(shown('.details_pass_confirmation')).toBe('lozinka1');

  alert.mockClear();
  await confirm();
  alert.mock.lastCall![0].onConfirm!();
  expect(navigateBack).toHaveBeenCalledOnce();
});

it('requires a secret question and its answer if the operator asks for them', async () => {
  await open({ parameters: { ENABLE_SECRET_QUESTION_FOR_REGISTRATION: true } });
  await fillIn();
  await type('.jmbg', WOMAN);
  await confirm();
  expect(alert).toHaveBeenLastCalledWith({ message: 'finish_registration.invalid_form' });
  await type('.answerToSecretQuestion', 'Žuća');
  await confirm();
  await vi.waitFor(() => expect(alert).toHaveBeenLastCalledWith({ message: 'user.choose_secret_question' }));
  expect(send).not.toHaveBeenCalled();
});

it('locks the verified fields, and does not validate them', async () => {
  const proven = { country: 'RS', personalNumber: 'X', zip: 'none', gender: 'F', birthYear: 1990 };
  await open({
    record: proven,
    place: { city: 'Beograd' },
    parameters: { VUDO_ENABLE_INCODE: true },
  });
  const isLocked = (label: string) => field(label).control!.disabled;
  expect(['.country', '.jmbg', '.zip.label'].map(isLocked)).toEqual([true, true, true]);
  expect(['.gender.label', '.birth_day', '.city.label'].map(isLocked)).toEqual([false, false, false]);
  expect([shown('.gender.label'), shown('.birth_day'), shown('.city.label')]).toEqual([
    'global.gender.F',
    '',
    'Beograd',
  ]);
  expect(registration.checkPersonalNumberFormat).not.toHaveBeenCalled();
});

it('does not replace a verified birthday with the one in the personal number', async () => {
  const record = { country: 'RS', birthYear: 1995, birthMonth: 4, birthDay: 23 };
  await open({ record, parameters: { VUDO_ENABLE_INCODE: true } });
  await type('.jmbg', WOMAN);
  field('.jmbg').control!.dispatchEvent(new Event('blur'));
  await page.whenStable();
  expect([shown('.birth_day'), shown('.gender.label')]).toEqual(['23.04.1995.', 'global.gender.F']);
});

it.each([
  ['with', true],
  ['without', false],
])(
  'for North Macedonia, asks for no personal numbers and offers a list of cities, %s an identity check',
  async (_, isProven) => {
    const parameters = { VUDO_ENABLE_INCODE: isProven };
    await open({ edition: 'kormk', record: { country: 'RS' }, parameters });
    expect(shown('.country')).toBe('Makedonija');
    expect(field('.jmbg').control ?? field('.id_number.label').control).toBeUndefined();
    expect(field('.city.label').control!.type).toBe('button');
  },
);

it('does not send the form for a verified user without a personal number', async () => {
  user.next({ uuid: 'u1', identificationStatus: 2 });
  await open({ parameters: { BLINKING_ENABLE: true } });
  await fillIn();
  await confirm();
  expect(alert.mock.lastCall![0]).toMatchObject({
    subHeader: 'iuserserviceerror.personal_number_already_exists',
  });
  expect(send).not.toHaveBeenCalled();
});

it('ignores the details of a user who was replaced while they were loading', async () => {
  const late = new Subject<object>();
  getUserDetailsForm.mockReturnValueOnce(late);
  await open({ record: { city: 'Niš' }, parameters: { VUDO_ENABLE_INCODE: true } });
  user.next({ uuid: 'u2' });
  await settled();
  late.next({ city: 'Bor', zip: '19210' });
  late.complete();
  await settled();
  await page.whenStable();
  expect([shown('.city.label'), shown('.zip.label')]).toEqual(['Niš', '']);
});

it('logs out a user without a record', async () => {
  await open({ record: null });
  expect(logout).toHaveBeenCalledOnce();
});
