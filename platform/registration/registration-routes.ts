import type { Account } from '../accounts/accounts.ts';
import { forUsers } from '../accounts/for-users.ts';
import { changeStatus } from '../accounts/user-status.ts';
import { accepted, refused, translateFor } from '../http/envelope.ts';
import { htmlPage } from '../http/html-page.ts';
import { type Exchange, type Router, reply } from '../http/router.ts';
import { EXTERNAL_PATH } from '../third-party/third-party-settings.ts';
import type { Platform } from '../platform.ts';
import { type LocalizedText, translate } from '../texts/localized-text.ts';
import { citiesOf, countryNames } from './countries.ts';
import { type Form, formChecks } from './form-checks.ts';
import { registerPasswords } from './password-routes.ts';
import { TEXTS } from './registration-texts.ts';
import { findDetailsError, hasPersonalNumber } from './second-step.ts';

/** Form fields of each step. */
const FORM_STEPS = [
  ['email', 'password', 'firstname', 'lastname'],
  ['country', 'personalNumber', 'phoneNumber', 'street', 'city'],
] as const;

/** Registration in two steps, with an activation e-mail between them. */
export function registerRegistration(root: Router, platform: Platform): void {
  const { vudo, steering, accounts, sessions, registrations, mailbox, notifications, edition } = platform;
  const code = edition.properties.instanceCode;
  const countries = String(edition.serverParameters['PERSONAL_NUMBER_CHECK_COUNTRY_LIST']![1]).split(';');
  const checks = formChecks(accounts, countries);
  type Field = keyof typeof checks;

  /** Returns the first error in the given fields. */
  const findError = (form: Form, fields: readonly Field[]): LocalizedText | null => {
    for (const field of fields) {
      const fault = checks[field](String(form[field] ?? ''), form, null);
      if (fault) return fault;
    }
    return null;
  };
  /** Rejects a form with the given error message, or calls `onSuccess` if there is none. */
  const answer = (
    exchange: Exchange,
    fault: LocalizedText | null | undefined,
    onSuccess: () => unknown = accepted,
  ) => (fault ? refused(translateFor(exchange, fault)) : onSuccess());

  const check = (path: string, field: Field, name: string = field) =>
    vudo.post(`/register/${path}.html`, (exchange) => {
      const isJson = exchange.header('content-type')?.includes('json');
      const form: Form = isJson ? exchange.json() : Object.fromEntries(exchange.form());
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

  const sendCode = registerPasswords(root, platform, checks.password);
  const sendMail = (account: Account, exchange: Exchange) => {
    const { id, em, code } = registrations.createActivationMail(account);
    const asked = exchange.query.get('locale') ?? '';
    const language = edition.languages.includes(asked) ? asked : edition.languages[0];
    const page = `http://${exchange.header('host')}/${language}/activate-account/${id}/${em}`;
    mailbox.send(account, { page, code });
    return accepted({ userUuid: account.info.uuid }, translateFor(exchange, TEXTS.mailSent));
  };
  const firstStep = (exchange: Exchange) => {
    const form = exchange.json<Form>();
    const isOn = (name: string) => platform.switches.instanceParameters[name] === 'true';
    const hasAgreed = form['notMinor'] && (form['termsAndConditions'] || !isOn('showTermsAndPrivacy'));
    const isPerson =
      !isOn('enableRecaptchaForRegistration') ||
      platform.captcha.redeem(exchange.query.get('captcha'), 'registration');
    const fault =
      (isPerson ? null : TEXTS.robot) ??
      findError(form, ['email', 'password']) ??
      (hasAgreed ? null : TEXTS.conditions);
    return answer(exchange, fault, () => sendMail(registrations.open(form), exchange));
  };
  const secondStep = forUsers(sessions, (account, exchange) => {
    const { password, ...details } = exchange.json<Form>();
    const fault =
      (password === account.password ? null : TEXTS.wrongPassword) ??
      findDetailsError(code, details) ??
      findError(details, hasPersonalNumber(code) ? ['phoneNumber', 'personalNumber'] : ['phoneNumber']) ??
      checks.freePersonalNumber(String(details['personalNumber']), details, account);
    return answer(exchange, fault, () => {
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

  // Other ways to register: with a code from a message, and with forms that the platform configures.
  const postForUser = (path: string, handler: (account: Account, exchange: Exchange) => unknown) =>
    vudo.post(path, (exchange) => {
      const { header, query, json } = exchange;
      const isJson = header('content-type')?.includes('json') && exchange.body;
      const form: Form = isJson ? json() : Object.fromEntries(exchange.form());
      const name = query.get('username') ?? String(form['username']);
      const account = accounts.byUsername(name);
      return account ? handler(account, exchange) : refused(translateFor(exchange, TEXTS.badCode));
    });
  postForUser('/register/resendActivationMail.html', sendMail);
  postForUser('/register/resendcode.json', (account, exchange) =>
    (account.refusal?.status === '1' ? sendMail : sendCode)(account, exchange),
  );
  postForUser('/register/secondstep.json', (account, exchange) => {
    const { id = null, em = null } = registrations.mailTo(account) ?? {};
    const isOpen = registrations.activate(id, em, exchange.query.get('code') ?? '');
    return isOpen ? accepted() : refused(translateFor(exchange, TEXTS.badCode));
  });
  const openByName = (exchange: Exchange, form: Form) =>
    answer(exchange, findError(form, ['username', 'password']), () =>
      sendMail(registrations.open({ ...form, email: form['username'] }), exchange),
    );
  vudo.post('/register/firststep.json', (exchange) =>
    openByName(exchange, Object.fromEntries(exchange.form())),
  );
  vudo.post('/registration/createNewUserAccount.html', (exchange) =>
    openByName(exchange, { ...exchange.json<Form>(), username: exchange.query.get('username') }),
  );
  const checkForm = (exchange: Exchange) => {
    const form = exchange.json<Form>();
    const fields = Object.keys(form).filter((field): field is Field => field in checks);
    return answer(exchange, findError(form, fields));
  };
  vudo.post('/register/validateFormConfig.json', checkForm);
  vudo.post('/register/firststep-check-form.json', checkForm);
  vudo.get('/register/formConfiguration.html', () => ({ steps: FORM_STEPS }));
  vudo.get('/registrationData.json', () => ({
    country: edition.instanceParameters['country'],
    steps: FORM_STEPS,
  }));

  vudo.post('/telenor/register/init.json', (exchange) => {
    const { termsAndConditions } = exchange.json<Form>();
    const address = `http://${exchange.header('host')}${EXTERNAL_PATH}/quick-registration`;
    return answer(exchange, termsAndConditions ? null : TEXTS.conditions, () => accepted(address));
  });
  root.get(`${EXTERNAL_PATH}/quick-registration`, () => {
    const [title, text] = [TEXTS.quick, TEXTS.quickText].map((names) =>
      translate(names, edition.languages[0]!),
    );
    return htmlPage(edition.languages[0]!, title!, `<p>${text}</p>`);
  });

  vudo.post('/user/activate.html', (exchange) => {
    const form = exchange.form();
    const isOpen = registrations.activate(form.get('id'), form.get('em'), form.get('code'));
    return isOpen
      ? accepted(null, translateFor(exchange, TEXTS.activated))
      : refused(translateFor(exchange, TEXTS.badCode));
  });
  steering.post(
    '/mails/:address',
    ({ params }) => mailbox.lastTo(params['address']!) ?? reply(404, { message: 'There is no such mail' }),
  );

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
