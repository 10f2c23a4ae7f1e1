import { supportedLanguage } from '../editions/edition.ts';
import { htmlPage } from '../http/html-page.ts';
import type { Exchange, Router } from '../http/router.ts';
import { EXTERNAL_PATH } from '../third-party/third-party-settings.ts';
import type { Platform } from '../platform.ts';
import { type LocalizedText, translate, localizedText } from '../texts/localized-text.ts';
import type { Form } from './form-checks.ts';

const TEXTS = {
  title: localizedText('Nova lozinka', 'New password', 'Нова лозинка'),
  again: localizedText('Ponovite lozinku', 'Repeat the password', 'Повторете ја лозинката'),
  save: localizedText('Sačuvaj', 'Save', 'Зачувај'),
  saved: localizedText(
    'Lozinka je promenjena. Možete da se prijavite.',
    'Your password has been changed. You can log in now.',
    'Лозинката е променета. Можете да се најавите.',
    'Lozinka je promijenjena. Možete se prijaviti.',
  ),
  back: localizedText('Na sajt', 'To the site', 'Кон страницата'),
  void: localizedText(
    'Ova veza više ne važi.',
    'This link is no longer valid.',
    'Оваа врска повеќе не важи.',
  ),
};

/** Checks a new password and its repetition. Returns the error message, or `null` if both are valid. */
export type NewPasswordCheck = (form: Form) => LocalizedText | null;

/** Page behind the link that users get when they have forgotten their password. */
export function registerNewPasswordPage(
  root: Router,
  platform: Platform,
  checkNewPassword: NewPasswordCheck,
): void {
  const { accounts, recoveries, edition } = platform;
  const path = `${EXTERNAL_PATH}/new-password`;

  /** `form` is only set after the user has sent it. */
  const page = (exchange: Exchange, form?: Form) => {
    const { query } = exchange;
    const language = supportedLanguage(edition, query.get('lang'));
    const textOf = (name: keyof typeof TEXTS) => translate(TEXTS[name], language);
    const show = (body: string) => htmlPage(language, textOf('title'), body);

    const account = accounts.byUsername(query.get('user') ?? '');
    if (!account || !recoveries.isOpen(account, query.get('key'))) return show(`<p>${textOf('void')}</p>`);
    const error = form && checkNewPassword(form);
    if (form && !error) {
      recoveries.setPassword(account, String(form['newPassword']));
      const link = `<a class="button" href="${returnPath(exchange)}">${textOf('back')}</a>`;
      return show(`<p>${textOf('saved')}</p>${link}`);
    }
    const field = (name: string, label: string) =>
      `<label>${label}<input type="password" name="${name}" autocomplete="new-password" required></label>`;
    return show(`<form method="post">
    ${error ? `<p role="alert">${translate(error, language)}</p>` : ''}
    ${field('newPassword', textOf('title'))}
    ${field('reNewPassword', textOf('again'))}
    <button class="button">${textOf('save')}</button>
  </form>`);
  };
  root.get(path, (exchange) => page(exchange));
  root.post(path, (exchange) => page(exchange, Object.fromEntries(exchange.form())));
}

/** The URL comes from the request for the link and could be any, so it is only used if it leads to this site. */
function returnPath({ query, header }: Exchange): string {
  const url = URL.parse(query.get('return') ?? '', `http://${header('host')}`);
  return url?.host === header('host') ? url!.pathname : '/';
}
