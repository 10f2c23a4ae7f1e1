/*
 * Lets a user identify themselves by video, with both the platform's endpoints and the external
 * page served here. The start endpoint finds or opens a check and returns the page's URL; visiting
 * that page marks the check as started, and a link on it ends the check and sends the user back.
 * Checks live in the identity object shared with the other identity routes, so a pass or a failure
 * has the same effect on the account as there. Only the memory of which check an account has
 * started is kept here.
 */
import type { Account } from '../accounts/accounts.ts';
import { forUsers } from '../accounts/for-users.ts';
import { accepted, translateFor } from '../http/envelope.ts';
import { htmlPage } from '../http/html-page.ts';
import { type Exchange, type Router, reply } from '../http/router.ts';
import { EXTERNAL_PATH } from '../third-party/third-party-settings.ts';
import type { Platform } from '../platform.ts';
import { translate, localizedText } from '../texts/localized-text.ts';
import type { IdentityCheck } from './identity-checks.ts';

const TEXTS = {
  title: localizedText('Video identifikacija', 'Video identification', 'Видео идентификација'),
  passed: localizedText('Identitet je potvrđen', 'The identity is confirmed', 'Идентитетот е потврден'),
  failed: localizedText('Veza je prekinuta', 'The connection was lost', 'Врската е прекината'),
  pending: localizedText(
    'Video identifikacija je započeta.\nNastavite je kad god želite.',
    'Your video identification has started.\nYou can continue at any time.',
    'Видео идентификацијата е започната.\nПродолжете ја кога сакате.',
    'Video identifikacija je započeta.\nNastavite je kad god želite.',
  ),
};

/** Identification by video: the platform opens a session, and the external service redirects the user back. */
export function registerVideoIdentification(root: Router, platform: Platform): void {
  const { vudo, sessions, identity, edition } = platform;
  /** Sessions that users have started and can continue. */
  const startedChecks = new WeakMap<Account, IdentityCheck>();

  // Answers COMPLETED for a verified user, PENDING with the old URL for a check that was started
  // and not ended, and otherwise CREATED with a new one. Only refusal 409 counts here; 406 does
  // not stop a session.
  const start = (account: Account, exchange: Exchange) => {
    if (identity.refusalOf(account) === 409) return accepted({ status: 'COMPLETED', url: null });
    // An ended check stays in startedChecks but is gone from the identity object, so looking it up
    // by id yields nothing and a new check is opened.
    const open = identity.find(startedChecks.get(account)?.id ?? '');
    const { id } = open ?? identity.open(account, '/');
    const url = `http://${exchange.header('host')}${EXTERNAL_PATH}/video/?session=${id}`;
    return open
      ? accepted({ status: 'PENDING', url }, translateFor(exchange, TEXTS.pending))
      : accepted({ status: 'CREATED', url });
  };
  vudo.get('/blinking/initVerificationBlinking.html', forUsers(sessions, start));
  vudo.get('/blinking/initRegistrationBlinking.html', forUsers(sessions, start));
  vudo.get(
    '/blinking/getBlinkingCustomerId.html',
    forUsers(sessions, ({ info }) => reply(200, `customer-${info.uuid.slice(-4)}`)),
  );

  const external = root.withPrefix(`${EXTERNAL_PATH}/video`);
  const language = edition.defaultLanguage;
  external.get('/', ({ query }) => {
    const check = identity.find(query.get('session') ?? '');
    if (!check) return reply(404, 'There is no such session');
    // Recorded when the page is visited, not when the check is opened. Two start requests without
    // a visit in between therefore both answer CREATED, with different ids.
    startedChecks.set(check.account, check);
    // Encoded so that a return address with its own "?" or "&" stays one parameter of the outcome
    // links.
    const back = encodeURIComponent(query.get('redirectURL') ?? '/');
    const links = (['passed', 'failed'] as const).map(
      (outcome) =>
        `<a class="button" href="${check.id}/${outcome}?back=${back}">${translate(TEXTS[outcome], language)}</a>`,
    );
    return htmlPage(language, translate(TEXTS.title, language), links.join('\n  '));
  });
  external.get('/:id/:outcome', ({ params, query }) => {
    const { id, outcome } = params;
    const check = identity.find(id!);
    // Accepts just the two outcomes that the page offers; "sent" belongs to proofs of documents
    // and gets 404 here.
    if (!check || (outcome !== 'passed' && outcome !== 'failed'))
      return reply(404, 'There is no such session');
    identity.end(check, outcome);
    return reply(302, '', { Location: `${query.get('back')}?status=${outcome}` });
  });
}
