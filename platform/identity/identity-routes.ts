/*
 * Connects the platform's identity endpoints to the shared check store, and also plays the
 * external service, where links on a page stand for the possible results. An init request opens a
 * check and answers with the URL of its page. A click there ends the check, which updates the
 * account, and redirects the user to the address stored with it. Face login takes another path:
 * the served script fetches tokens for a username, and the login route redeems them. Both halves
 * must use the same identity object, since checks and tokens are held there.
 */
import type { Account } from '../accounts/accounts.ts';
import type { Proof } from '../accounts/first-accounts.ts';
import { logIn } from '../accounts/log-in.ts';
import { scriptReply } from '../http/browser-script.ts';
import { translateFor } from '../http/envelope.ts';
import { htmlPage } from '../http/html-page.ts';
import { type Exchange, type Router, reply } from '../http/router.ts';
import { EXTERNAL_PATH } from '../third-party/third-party-settings.ts';
import type { Platform } from '../platform.ts';
import { type LocalizedText, translate, localizedText } from '../texts/localized-text.ts';
import { faceLoginScript } from './face-login-script.ts';
import { type IdentityCheck, OUTCOMES, type Outcome } from './identity-checks.ts';
import { PROOF_DOCUMENTS } from './identity-settings.ts';

/**
 * Keyed by HTTP status. Any status given to refuse below needs an entry here, because the lookup
 * is asserted to succeed.
 */
const REFUSALS: Readonly<Record<number, LocalizedText>> = {
  401: localizedText('Prijavite se ponovo.', 'Please log in again.', 'Најавете се повторно.'),
  406: localizedText('Previše pokušaja.', 'Too many attempts.', 'Премногу обиди.'),
  409: localizedText(
    'Vaš identitet je već potvrđen.',
    'Your identity has already been verified.',
    'Вашиот идентитет е веќе потврден.',
  ),
};

/** Texts and links on the page of the external service. */
const PAGE: Readonly<Record<'identity' | 'proof' | Outcome, LocalizedText>> = {
  identity: localizedText(
    'Provera identiteta',
    'Identity check',
    'Проверка на идентитет',
    'Provjera identiteta',
  ),
  proof: localizedText('Provera dokumenta', 'Document check', 'Проверка на документ', 'Provjera dokumenta'),
  passed: localizedText('Sve je u redu', 'Everything is in order', 'Сѐ е во ред'),
  failed: localizedText('Snimak nije čitljiv', 'The picture cannot be read', 'Снимката не е читлива'),
  sent: localizedText('Pošalji na pregled', 'Send it for verification', 'Испрати на преглед'),
};

/** Identity checks: the platform's routes, and the external service that performs the checks. */
export function registerIdentity(root: Router, platform: Platform): void {
  registerChecks(platform);
  registerExternalService(root.withPrefix(`${EXTERNAL_PATH}/identity`), platform);
}

function registerChecks({ vudo, sessions, identity }: Platform): void {
  const refuse = (status: number, exchange: Exchange) =>
    reply(status, { string: translateFor(exchange, REFUSALS[status]!) });
  // Wraps a handler so that it receives the account of the session. Without a session the request
  // ends with 401 and the handler does not run.
  const forUser = (answer: (account: Account, exchange: Exchange) => unknown) => (exchange: Exchange) => {
    const account = sessions.accountOf(exchange);
    return account ? answer(account, exchange) : refuse(401, exchange);
  };
  // Builds on forUser, so a missing session gives 401 before refusalOf can give 406 or 409.
  const forUnverified = (answer: (account: Account, exchange: Exchange) => unknown) =>
    forUser((account, exchange) => {
      const status = identity.refusalOf(account);
      return status ? refuse(status, exchange) : answer(account, exchange);
    });
  /** Returns the URL at which the user continues with the check. */
  const addressOf = ({ id }: IdentityCheck, { header }: Exchange) => ({
    string: `http://${header('host')}${EXTERNAL_PATH}/identity/sessions/${id}`,
  });

  // The answer carries no data: the client learns from the status whether a check may start.
  vudo.get(
    '/incode/isUserIsAllowedToVerify.html',
    forUnverified(() => ''),
  );
  vudo.post(
    '/incode/initOnboardingSession.html',
    forUnverified((account, exchange) => {
      const { country, redirect = `http://${exchange.header('host')}/` } = Object.fromEntries(
        exchange.form(),
      );
      return addressOf(identity.open(account, redirect, { country }), exchange);
    }),
  );
  // Uses forUser, not forUnverified, because a user whose identity is already verified can still
  // owe a proof, and refusalOf would turn them away with 409.
  vudo.post(
    '/incode/initProofOfAddressSession.html',
    forUser((account, exchange) => {
      const { redirect = '/', documentType } = Object.fromEntries(exchange.form());
      const proof = account.missingProof;
      const documents: readonly string[] = proof ? PROOF_DOCUMENTS[proof] : [];
      // The document has to suit the proof that this account lacks. With BANK_ACCOUNT missing,
      // BANK_CARD is accepted and UTILITY_BILL gets 409, as does a form without a document type.
      if (!proof || !documents.includes(documentType ?? '')) return refuse(409, exchange);
      return addressOf(identity.open(account, redirect, { proof }), exchange);
    }),
  );
  // Makes the handler for one kind of proof. It answers with nothing if that proof is not missing,
  // with "Y" if it is still to be provided, and with "IN_PROGRESS" once a check has ended as sent.
  // The two words go out as JSON strings, with their quotes.
  const stateOf = (proof: Proof) =>
    forUser(({ missingProof, isProofSent }) => {
      if (missingProof !== proof) return '';
      return JSON.stringify(isProofSent ? 'IN_PROGRESS' : 'Y');
    });
  vudo.get('/incode/isProofOfAddressRequired.html', stateOf('ADDRESS'));
  vudo.get('/incode/isProofOfBankAccountRequired.html', stateOf('BANK_ACCOUNT'));

  // Redeeming removes the tokens, so repeating the same login request gives 401.
  vudo.post('/incode/login.html', ({ form }) => {
    const account = identity.redeem(form());
    return account ? logIn(sessions, account) : reply(401, { status: '3', message: 'The face is not known' });
  });
}

function registerExternalService(external: Router, { identity, accounts, edition }: Platform): void {
  const language = edition.defaultLanguage;
  external.get('/sessions/:id', ({ params }) => {
    const check = identity.find(params['id']!);
    if (!check) return reply(404, 'There is no such session');
    // Only a proof can be sent for review, so an identity check offers just passed and failed.
    const outcomes = OUTCOMES.filter((outcome) => check.proof || outcome !== 'sent');
    // The links are relative to /sessions/<id>, whose last segment the browser replaces. They
    // therefore repeat the id: "<id>/passed" leads to /sessions/<id>/passed, while "passed" alone
    // would lead to /sessions/passed.
    const links = outcomes.map(
      (outcome) =>
        `<a class="button" href="${check.id}/${outcome}">${translate(PAGE[outcome], language)}</a>`,
    );
    const title = translate(PAGE[check.proof ? 'proof' : 'identity'], language);
    return htmlPage(language, title, links.join('\n  '));
  });
  external.get('/sessions/:id/:outcome', ({ params }) => {
    const check = identity.find(params['id']!);
    // Searching the list turns the free text of the path into an Outcome, or into undefined for an
    // unknown word, which gives 404.
    const outcome = OUTCOMES.find((name) => name === params['outcome']);
    if (!check || !outcome) return reply(404, 'There is no such session');
    // This removes the check from the store, so following a link a second time gives 404. The
    // redirect can still be read from the local object.
    identity.end(check, outcome);
    return reply(302, '', { Location: check.redirect });
  });
  external.get('/sdk.js', () => scriptReply(faceLoginScript));
  // The served script calls this with the typed username. The tokens in the answer are what
  // /incode/login.html expects back, while a 404 reaches the script's onError.
  external.get('/faces/:username.json', ({ params }) => {
    const account = accounts.byUsername(params['username']!);
    return account ? identity.recognise(account) : reply(404, { message: 'There is no face in the picture' });
  });
}
