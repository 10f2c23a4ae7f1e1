import { accepted, refused, translateFor } from '../http/envelope.ts';
import type { Exchange } from '../http/router.ts';
import type { Platform } from '../platform.ts';
import { localizedText } from '../texts/localized-text.ts';
import type { Account } from './accounts.ts';
import { currencyOf } from './amounts.ts';
import { forUsers } from './for-users.ts';
import { freebetAccountOf } from './locked-bonuses.ts';

/** Form fields that are stored in the user record. All others are stored as details. */
const RECORD_FIELDS = ['firstname', 'lastname', 'email', 'nickname', 'country', 'username'];
/** Identity card, passport and selfie. */
const IDENTITY_DOCUMENTS = ['ID', 'P', 'SF'];
/** "CC" is the proof of a bank account. */
const DOCUMENT_TYPES = [...IDENTITY_DOCUMENTS, 'CC'];
/** First characters of a base64-encoded document, by file type. */
const FILE_SIGNATURES: Readonly<Record<string, string>> = { jpeg: '/9j/', png: 'iVBO', pdf: 'JVBE' };
/** Documents must be smaller than this, in bytes. */
const MAX_DOCUMENT_SIZE = 1_048_576;
/** Limit for the documents of a bank account. It is higher, because their small print has to be legible. */
const MAX_BANK_DOCUMENT_SIZE = 2_000_000;

const SAVED = localizedText(
  'Podaci su sačuvani.',
  'Your details have been saved.',
  'Податоците се зачувани.',
);
const SENT = localizedText(
  'Dokument je poslat na proveru.',
  'Your document has been sent for verification.',
  'Документот е испратен на проверка.',
  'Dokument je poslat na provjeru.',
);
const WRONG_DOCUMENT = localizedText(
  'Dokument nije moguće pročitati.',
  'The document cannot be read.',
  'Документот не може да се прочита.',
);

/** The user's data, and the changes that users make themselves. */
export function registerProfile({ vudo, sessions, edition, bankAccounts, documents }: Platform): void {
  const currency = currencyOf(edition);
  const read = (path: string, answer: (account: Account, exchange: Exchange) => unknown) =>
    vudo.get(path, forUsers(sessions, answer));
  const change = (path: string, answer: (account: Account, exchange: Exchange) => unknown) =>
    vudo.post(path, forUsers(sessions, answer));

  read('/async/getUsername.json', ({ username }) => username);
  read('/user/lastLogin.json', ({ lastLogin }) => lastLogin);
  read('/profile/iUserInfo.json', ({ info }) => info);
  const money = ({ balance, reserved, info }: Account) => ({
    balance,
    reserved,
    ccy: currency,
    userUuid: info.uuid,
  });
  read('/profile/iUserAccount.json', money);
  read('/profile/iUserAccountWithTerminal.json', (account) => ({
    ...money(account),
    terminal: account.info['terminal'],
  }));
  read('/profile/iUserFreeBetAccount.json', freebetAccountOf);
  read('/getSessionId.json', (_, { header }) => ({ string: header('x-auth-token') }));
  read('/profile/getMyTotalBetReferralCampaignStats/:id.json', () => ({ totalBet: 0, users: 0 }));
  read('/profile/getReferralCampaignUserSettlement.json', () => []);

  const formOf = ({ info, details }: Account) => ({
    ...Object.fromEntries(RECORD_FIELDS.map((field) => [field, info[field]])),
    ...details,
  });
  read('/profile/iUserForm.json', formOf);
  vudo.put(
    '/profile/saveIUserForm.html',
    forUsers(sessions, (account, exchange) => {
      const form = exchange.json<Record<string, unknown>>();
      const isRecordField = ([field]: readonly [string, unknown]) => RECORD_FIELDS.includes(field);
      const fields = Object.entries(form);
      account.info = { ...account.info, ...Object.fromEntries(fields.filter(isRecordField)) };
      account.details = Object.fromEntries(fields.filter((field) => !isRecordField(field)));
      return accepted(null, translateFor(exchange, SAVED));
    }),
  );

  const saveDetails = (account: Account, values: object) => {
    account.details = { ...account.details, ...values };
  };
  change('/updateUserAddress.html', (account, exchange) => {
    const { city, street, streetNum } = Object.fromEntries(exchange.form());
    saveDetails(account, { city, street, streetNumber: streetNum });
    return accepted(null, translateFor(exchange, SAVED));
  });
  change('/updatePolitician.html', (account, exchange) => {
    saveDetails(account, { politician: exchange.form().get('politician') === 'true' });
    return accepted(null, translateFor(exchange, SAVED));
  });
  change('/upsertUserAttribute.html', (account, { form }) => {
    const { attribute, value } = Object.fromEntries(form());
    account.info = { ...account.info, [`attribute.${attribute}`]: value };
    return accepted();
  });
  change('/profile/updateHomePage.html', (account, { query }) => {
    account.info = { ...account.info, homePage: query.get('homePage') };
    return accepted();
  });
  change('/updateInactiveUserSession.json', () => accepted());
  change('/profile/uploadVerificationDocument.html', (account, exchange) => {
    const { query, body } = exchange;
    const type = query.get('documentType') ?? '';
    const hasDocument = body !== 'null';
    const maxSize = type === 'CC' ? MAX_BANK_DOCUMENT_SIZE : MAX_DOCUMENT_SIZE;
    // Some editions don't ask for a document to prove a bank account.
    const isValid = hasDocument ? isDocument(body, query.get('mimeType') ?? '', maxSize) : type === 'CC';
    if (!DOCUMENT_TYPES.includes(type) || !isValid) return refused(translateFor(exchange, WRONG_DOCUMENT));
    const bankAccount = type === 'CC' && query.get('bankAccount');
    if (bankAccount) {
      const refusal = bankAccounts.enter(account, bankAccount, hasDocument);
      if (refusal) return refused(translateFor(exchange, refusal));
    }
    if (IDENTITY_DOCUMENTS.includes(type)) documents.receive(account, body);
    if (query.has('politician')) saveDetails(account, { politician: query.get('politician') === 'true' });
    return accepted(null, translateFor(exchange, SENT));
  });
}

/** Checks the type and the size of a base64-encoded document. */
function isDocument(text: string, fileType: string, maxSize: number): boolean {
  const signature = FILE_SIGNATURES[fileType];
  if (!signature || !text.startsWith(signature) || !/^[\w+/]+=*$/.test(text)) return false;
  return Buffer.byteLength(text, 'base64') < maxSize;
}
