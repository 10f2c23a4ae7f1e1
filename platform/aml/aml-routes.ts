import type { Account } from '../accounts/accounts.ts';
import { forUsers } from '../accounts/for-users.ts';
import { changeStatus } from '../accounts/user-status.ts';
import { accepted, refused, translateFor } from '../http/envelope.ts';
import type { Platform } from '../platform.ts';
import { localizedText } from '../texts/localized-text.ts';

/** Time in ms until an accepted answer ends the block. */
const UNBLOCK_DELAY = 1500;
const TEMPLATE = 7;

const ANSWERS = localizedText(
  'Plata ili penzija#Ušteđevina#Nasledstvo ili poklon#Prodaja imovine',
  'Salary or pension#Savings#Inheritance or gift#Sale of property',
  'Плата или пензија#Заштеда#Наследство или подарок#Продажба на имот',
  'Plata ili penzija#Ušteđevina#Nasljedstvo ili poklon#Prodaja imovine',
);
const UNEXPECTED_ANSWER = localizedText(
  'Ovaj odgovor nije tražen.',
  'This answer was not expected.',
  'Овој одговор не е побаран.',
);

/** Asks blocked users about the source of their money, and unblocks them after they have answered. */
export function registerAml({ vudo, accounts, sessions, notifications }: Platform): void {
  const consentOf = (uuid: string) => Number(uuid.slice(-12)) + 1000;
  const unblock = (account: Account) => {
    // A reset may have replaced the accounts in the meantime.
    if (accounts.all().includes(account)) changeStatus(account, { amlBlocked: false }, notifications);
  };

  vudo.get(
    '/aml/getUserConsentWithTemplate.json',
    forUsers(sessions, ({ info }, exchange) =>
      accepted({
        userConsentId: consentOf(info.uuid),
        consentTemplateId: TEMPLATE,
        questions: translateFor(exchange, ANSWERS),
        optionOther: true,
      }),
    ),
  );
  vudo.post(
    '/aml/sendConsent.json',
    forUsers(sessions, (account, exchange) => {
      const { consentData, id, templateId } = exchange.json<Record<string, unknown>>();
      const isAskedFor =
        account.info['amlBlocked'] && id === consentOf(account.info.uuid) && templateId === TEMPLATE;
      if (!isAskedFor || typeof consentData !== 'string' || !consentData) {
        return refused(translateFor(exchange, UNEXPECTED_ANSWER));
      }
      setTimeout(unblock, UNBLOCK_DELAY, account).unref();
      return accepted();
    }),
  );
}
