import type { Account } from '../accounts/accounts.ts';
import { forUsers } from '../accounts/for-users.ts';
import { changeStatus } from '../accounts/user-status.ts';
import { supportedLanguage } from '../editions/edition.ts';
import { accepted, refused, translateFor } from '../http/envelope.ts';
import { htmlPage } from '../http/html-page.ts';
import { type Exchange, type Router, reply } from '../http/router.ts';
import { EXTERNAL_PATH } from '../third-party/third-party-settings.ts';
import type { Platform } from '../platform.ts';
import { type LocalizedText, translate } from '../texts/localized-text.ts';
import { citiesOf, countryNames } from './countries.ts';
import { type Form, formChecks } from './form-checks.ts';
import { registerPasswords, sendPasswordCode } from './password-routes.ts';
import { TEXTS } from './registration-texts.ts';
import { findDetailsError, hasPersonalNumber } from './second-step.ts';

type Checks = ReturnType<typeof formChecks>;
type Field = keyof Checks;

/** Form fields of each step. */
const FORM_STEPS = [
  ['email', 'password', 'firstname', 'lastname'],
  ['country', 'personalNumber', 'phoneNumber', 'street', 'city'],
] as const;

/** Registration in two steps, with an activation e-mail between them. */
export function registerRegistration(root: Router, platform: Platform): void {
  const { accounts, edition } = platform;
  const countries = String(edition.serverParameters['PERSONAL_NUMBER_CHECK_COUNTRY_LIST']![1]).split(';');
  const checks = formChecks(accounts, countries);
  registerFieldChecks(platform, checks);
  registerSteps(platform, checks);
  registerActivation(platform);
  registerRegistrationByCode(platform);
  registerConfiguredForms(platform, checks);
  registerQuickRegistration(root, platform);
  registerFormData(platform);
  registerPasswords(root, platform, checks.password);
}

/** Checks of single fields, while the user fills in the form. */
function registerFieldChecks({ vudo, sessions }: Platform, checks: Checks): void {
  const check = (path: string, field: Field, name: string = field) =>
    vudo.post(`/register/${path}.html`, (exchange) => {
      const form = formOf(exchange);
      return answer(exchange, checks[field](String(form[name] ?? ''), form, sessions.accountOf(exchange)));
    });
  check('checkEmailAvailable', 'email');
  check('checkUsernameAvailable', 'username');
  check('checkNicknameAvailable', 'nickname');
  check('checkIfAffiliateAvailable', 'affiliate');
  check('checkPasswordFormat', 'password');
  check('checkPhoneNumberFormat', 'phoneNumber');
  check('checkPersonalNumberFormat', 'personalNumber');
  check('checkPersonalNumberAvailable', 'freePersonalNumber', 'personalNumber');
}

function registerSteps(platform: Platform, checks: Checks): void {
  const { vudo, sessions, registrations, notifications, captcha, switches, edition } = platform;
  const isOn = (name: string) => switches.instanceParameters[name] === 'true';
  const firstStep = (exchange: Exchange) => {
    const form = exchange.json<Form>();
    const hasAgreed = form['notMinor'] && (form['termsAndConditions'] || !isOn('showTermsAndPrivacy'));
    const isPerson =
      !isOn('enableRecaptchaForRegistration') ||
      captcha.redeem(exchange.query.get('captcha'), 'registration');
    const error =
      (isPerson ? null : TEXTS.robot) ??
      findError(checks, form, ['email', 'password']) ??
      (hasAgreed ? null : TEXTS.conditions);
    return answer(exchange, error, () => sendActivationMail(platform, registrations.open(form), exchange));
  };

  const code = edition.properties.instanceCode;
  const checkedDetails: readonly Field[] = hasPersonalNumber(code)
    ? ['phoneNumber', 'personalNumber']
    : ['phoneNumber'];
  const secondStep = forUsers(sessions, (account, exchange) => {
    const { password, ...details } = exchange.json<Form>();
    const error =
      (password === account.password ? null : TEXTS.wrongPassword) ??
      findDetailsError(code, details) ??
      findError(checks, details, checkedDetails) ??
      checks.freePersonalNumber(String(details['personalNumber']), details, account);
    return answer(exchange, error, () => {
      account.details = { ...account.details, ...details };
      const { country } = details;
      changeStatus(account, { registrationStatus: null, ...(country ? { country } : {}) }, notifications);
      return accepted(null, translateFor(exchange, TEXTS.registered));
    });
  });
  for (const form of ['', '-new-user', '-new-user-config']) {
    vudo.put(`/register/first-step${form}.html`, firstStep);
    vudo.put(`/register/second-step${form}.html`, secondStep);
  }
}

function registerActivation({ vudo, steering, registrations, mailbox }: Platform): void {
  vudo.post('/user/activate.html', (exchange) => {
    const form = exchange.form();
    const isActivated = registrations.activate(form.get('id'), form.get('em'), form.get('code'));
    return answer(exchange, isActivated ? null : TEXTS.badCode, () =>
      accepted(null, translateFor(exchange, TEXTS.activated)),
    );
  });
  steering.post(
    '/mails/:address',
    ({ params }) => mailbox.lastTo(params['address']!) ?? reply(404, { message: 'There is no such mail' }),
  );
}

/** Activation with a code that the user types in. */
function registerRegistrationByCode(platform: Platform): void {
  const { vudo, accounts, registrations } = platform;
  const postForUser = (path: string, handler: (account: Account, exchange: Exchange) => unknown) =>
    vudo.post(path, (exchange) => {
      const name = exchange.query.get('username') ?? String(formOf(exchange)['username']);
      const account = accounts.byUsername(name);
      return account ? handler(account, exchange) : refused(translateFor(exchange, TEXTS.badCode));
    });
  postForUser('/register/resendActivationMail.html', (account, exchange) =>
    sendActivationMail(platform, account, exchange),
  );
  postForUser('/register/resendcode.json', (account, exchange) =>
    account.refusal?.status === '1'
      ? sendActivationMail(platform, account, exchange)
      : sendPasswordCode(platform, account, exchange),
  );
  postForUser('/register/secondstep.json', (account, exchange) => {
    const { id = null, em = null } = registrations.mailTo(account) ?? {};
    const isActivated = registrations.activate(id, em, exchange.query.get('code') ?? '');
    return answer(exchange, isActivated ? null : TEXTS.badCode);
  });
}

/** Registration with forms that the platform configures. The username is the e-mail address. */
function registerConfiguredForms(platform: Platform, checks: Checks): void {
  const { vudo, registrations, edition } = platform;
  const open = (exchange: Exchange, form: Form) =>
    answer(exchange, findError(checks, form, ['username', 'password']), () =>
      sendActivationMail(platform, registrations.open({ ...form, email: form['username'] }), exchange),
    );
  vudo.post('/register/firststep.json', (exchange) => open(exchange, Object.fromEntries(exchange.form())));
  vudo.post('/registration/createNewUserAccount.html', (exchange) =>
    open(exchange, { ...exchange.json<Form>(), username: exchange.query.get('username') }),
  );
  const checkForm = (exchange: Exchange) => {
    const form = exchange.json<Form>();
    const fields = Object.keys(form).filter((field): field is Field => field in checks);
    return answer(exchange, findError(checks, form, fields));
  };
  vudo.post('/register/validateFormConfig.json', checkForm);
  vudo.post('/register/firststep-check-form.json', checkForm);
  vudo.get('/register/formConfiguration.html', () => ({ steps: FORM_STEPS }));
  vudo.get('/registrationData.json', () => ({
    country: edition.instanceParameters['country'],
    steps: FORM_STEPS,
  }));
}

/** Registration on the page of a mobile operator. */
function registerQuickRegistration(root: Router, { vudo, edition }: Platform): void {
  const path = `${EXTERNAL_PATH}/quick-registration`;
  vudo.post('/telenor/register/init.json', (exchange) => {
    const { termsAndConditions } = exchange.json<Form>();
    return answer(exchange, termsAndConditions ? null : TEXTS.conditions, () =>
      accepted(`http://${exchange.header('host')}${path}`),
    );
  });
  root.get(path, () => {
    const language = edition.defaultLanguage;
    return htmlPage(
      language,
      translate(TEXTS.quick, language),
      `<p>${translate(TEXTS.quickText, language)}</p>`,
    );
  });
}

/** Values to choose from in the forms. */
function registerFormData({ vudo, edition }: Platform): void {
  vudo.get('/register/getSecretQuestions.json', (exchange) =>
    translateFor(exchange, TEXTS.questions).split('#'),
  );
  vudo.get('/getListOfCountries.json', ({ query }) => countryNames(query.get('locale') ?? ''));
  vudo.get('/getListOfCitiesForCountry.json', ({ query }) => citiesOf(query.get('country')));
  vudo.get('/getGeoIPData.json', () => ({
    countryCode: edition.instanceParameters['country'],
    city: null,
    postalCode: null,
  }));
}

/** Reads a form that is sent as JSON or as form fields. */
function formOf({ header, body, json, form }: Exchange): Form {
  const isJson = body && header('content-type')?.includes('json');
  return isJson ? json() : Object.fromEntries(form());
}

/** Returns the first error in the given fields. */
function findError(checks: Checks, form: Form, fields: readonly Field[]): LocalizedText | null {
  for (const field of fields) {
    const error = checks[field](String(form[field] ?? ''), form, null);
    if (error) return error;
  }
  return null;
}

/** Refuses a form with the given error message, or calls `onSuccess` if there is none. */
function answer(
  exchange: Exchange,
  error: LocalizedText | null,
  onSuccess: () => unknown = accepted,
): unknown {
  return error ? refused(translateFor(exchange, error)) : onSuccess();
}

function sendActivationMail(
  { registrations, mailbox, edition }: Platform,
  account: Account,
  exchange: Exchange,
): unknown {
  const { id, em, code } = registrations.createActivationMail(account);
  const language = supportedLanguage(edition, exchange.query.get('locale'));
  const page = `http://${exchange.header('host')}/${language}/activate-account/${id}/${em}`;
  mailbox.send(account, { page, code });
  return accepted({ userUuid: account.info.uuid }, translateFor(exchange, TEXTS.mailSent));
}
