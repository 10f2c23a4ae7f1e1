import type { Account } from '../accounts/accounts.ts';
import { forUsers } from '../accounts/for-users.ts';
import { accepted, refused, translateFor } from '../http/envelope.ts';
import type { Exchange, Router } from '../http/router.ts';
import { EXTERNAL_PATH } from '../third-party/third-party-settings.ts';
import type { Platform } from '../platform.ts';
import { type LocalizedText, localizedText } from '../texts/localized-text.ts';
import type { Form } from './form-checks.ts';
import { type NewPasswordCheck, registerNewPasswordPage } from './new-password-page.ts';
import { TEXTS as FORM_TEXTS } from './registration-texts.ts';

const TEXTS = {
  sent: localizedText(
    'Ako postoji nalog sa ovim e-mailom, poslali smo vam vezu za novu lozinku.',
    'If there is an account with this email, we have sent you a link to a new password.',
    'Ако постои сметка со оваа е-адреса, ви испративме врска за нова лозинка.',
  ),
  codeSent: localizedText(
    'Ako postoji ovaj nalog, poslali smo vam kod.',
    'If this account exists, we have sent you a code.',
    'Ако постои оваа сметка, ви испративме код.',
  ),
  badCode: localizedText('Kod nije ispravan.', 'The code is not valid.', 'Кодот не е исправен.'),
  different: localizedText('Lozinke se razlikuju.', 'The passwords differ.', 'Лозинките се разликуваат.'),
  changed: localizedText(
    'Lozinka je promenjena.',
    'Your password has been changed.',
    'Лозинката е променета.',
    'Lozinka je promijenjena.',
  ),
};

/** Routes for replacing a forgotten password, by link or by code, and for changing a known one. */
export function registerPasswords(
  root: Router,
  platform: Platform,
  checkPassword: (password: string) => LocalizedText | null,
): void {
  const { vudo, accounts, sessions, mailbox, recoveries } = platform;
  const checkNewPassword: NewPasswordCheck = ({ newPassword, reNewPassword }) =>
    checkPassword(String(newPassword ?? '')) ?? (newPassword === reNewPassword ? null : TEXTS.different);
  const answer = (exchange: Exchange, error: LocalizedText | null, changePassword: () => void) => {
    if (error) return refused(translateFor(exchange, error));
    changePassword();
    return accepted(null, translateFor(exchange, TEXTS.changed));
  };

  vudo.put(
    '/profile/changePasswordForm.html',
    forUsers(sessions, (account, exchange) => {
      const form = exchange.json<Form>();
      const error = form['password'] === account.password ? checkNewPassword(form) : FORM_TEXTS.wrongPassword;
      return answer(exchange, error, () => (account.password = String(form['newPassword'])));
    }),
  );

  // The response is the same without an account, so that it doesn't reveal who has one.
  vudo.post('/rasswordRecovery.html', (exchange) => {
    const form = exchange.form();
    const account = accounts.byUsername(form.get('email') ?? '');
    if (account) {
      const page = new URL(`http://${exchange.header('host')}${EXTERNAL_PATH}/new-password`);
      page.searchParams.set('user', account.username);
      page.searchParams.set('key', recoveries.open(account));
      page.searchParams.set('lang', exchange.query.get('locale') ?? '');
      page.searchParams.set('return', form.get('return') ?? '/');
      mailbox.send(account, { page: page.href });
    }
    return accepted(null, translateFor(exchange, TEXTS.sent));
  });
  vudo.post('/register/resetpassword-firststep.json', (exchange) =>
    sendPasswordCode(platform, accounts.byUsername(exchange.form().get('username') ?? ''), exchange),
  );
  const replace = (exchange: Exchange) => {
    const form = exchange.json<Form>();
    const account = accounts.byUsername(String(form['username']));
    if (!account || !recoveries.isOpen(account, form['code'])) {
      return refused(translateFor(exchange, TEXTS.badCode));
    }
    return answer(exchange, checkNewPassword(form), () =>
      recoveries.setPassword(account, String(form['newPassword'])),
    );
  };
  vudo.post('/register/resetpassword-secondstep.json', replace);
  vudo.put('/resetPassword.html', replace);
  registerNewPasswordPage(root, platform, checkNewPassword);
}

/** Sends a code with which the user can replace their password, if there is an account. */
export function sendPasswordCode(
  { mailbox, recoveries }: Platform,
  account: Account | undefined,
  exchange: Exchange,
) {
  if (account) mailbox.send(account, { code: recoveries.open(account, true) });
  return accepted(null, translateFor(exchange, TEXTS.codeSent));
}
