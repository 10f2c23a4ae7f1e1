import { hasRightCheckDigits } from '../../accounts/account-number.ts';
import type { Account, BankAccount } from '../../accounts/accounts.ts';
import type { Edition } from '../../editions/edition.ts';
import type { Notifications } from '../../notifications/notifications.ts';
import { type LocalizedText, localizedText } from '../../texts/localized-text.ts';
import { Timers } from '../../timers.ts';

type Status = BankAccount['verificationStatus'];

/** Time for checking a document, in milliseconds. */
const CHECK_DURATION = 30_000;

export const WRONG_NUMBER = localizedText(
  'Broj računa nije ispravan.',
  'The account number is not valid.',
  'Бројот на сметката не е исправен.',
);

const TEXTS = {
  known: localizedText(
    'Ovaj račun je već prijavljen.',
    'This account has already been registered.',
    'Оваа сметка е веќе пријавена.',
  ),
  tooMany: localizedText(
    'Prijavili ste najveći mogući broj računa.',
    "You can't register more accounts.",
    'Пријавивте најголем можен број сметки.',
  ),
} satisfies Record<string, LocalizedText>;

const NOTIFICATIONS: Readonly<
  Partial<Record<Status, { readonly title: LocalizedText; readonly body: LocalizedText }>>
> = {
  VERIFIED: {
    title: localizedText('Račun je potvrđen', 'Account verified', 'Сметката е потврдена'),
    body: localizedText(
      'Na račun {bankAccount} sada možete da isplatite novac.',
      'You can now withdraw money to the account {bankAccount}.',
      'На сметката {bankAccount} сега можете да исплатите пари.',
    ),
  },
  DENIED: {
    title: localizedText('Račun nije potvrđen', 'Account not verified', 'Сметката не е потврдена'),
    body: localizedText(
      'Dokument za račun {bankAccount} nije prihvaćen.',
      'The document for the account {bankAccount} was not accepted.',
      'Документот за сметката {bankAccount} не е прифатен.',
    ),
  },
};

export const isPayable = ({ verificationStatus }: BankAccount) =>
  verificationStatus === 'VERIFIED' || verificationStatus === 'VALID_NOT_VERIFIED';

/** Bank accounts of users. If an edition requires proof, accounts are verified after a while. */
export class BankAccounts {
  private readonly edition: Edition;
  private readonly notifications: Notifications;
  private readonly timers = new Timers();

  constructor(edition: Edition, notifications: Notifications) {
    this.edition = edition;
    this.notifications = notifications;
  }

  /** Adds an account. Returns the reason if it's refused, otherwise `null`. */
  enter(owner: Account, bankAccount: string, hasProof: boolean): LocalizedText | null {
    const setting = (name: string) => this.edition.serverParameters[name]?.[1];
    const needsProof = !setting('VUDO_SKIP_BANK_ACCOUNT_VALIDATION');
    const isChecked = setting('CHECKING_ACCOUNT_FORMAT') === 'SRB';
    const isNumber = isChecked
      ? /^\d{18}$/.test(bankAccount) && hasRightCheckDigits(bankAccount)
      : /^\d{1,18}$/.test(bankAccount);
    if (!isNumber || (needsProof && !hasProof)) return WRONG_NUMBER;
    if (owner.bankAccounts.some((one) => one.bankAccount === bankAccount)) return TEXTS.known;
    if (owner.bankAccounts.length >= Number(setting('VUDO_MAX_BANK_ACCOUNT_NUMBER') || Infinity))
      return TEXTS.tooMany;

    const id = Math.max(0, ...owner.bankAccounts.map((one) => one.id)) + 1;
    const verificationStatus = needsProof ? 'IN_PROGRESS' : 'VALID_NOT_VERIFIED';
    const entered = {
      id,
      userUuid: owner.info.uuid,
      bankAccount,
      verificationStatus,
      ctime: Date.now(),
    } as const;
    owner.bankAccounts = [...owner.bankAccounts, entered];
    if (needsProof) this.timers.after(CHECK_DURATION, () => this.decide(owner, 'VERIFIED'));
    return null;
  }

  /** Sets the result for all accounts that are being checked. */
  decide(owner: Account, verificationStatus: 'VERIFIED' | 'DENIED'): void {
    owner.bankAccounts = owner.bankAccounts.map((one) => {
      if (one.verificationStatus !== 'IN_PROGRESS') return one;
      this.notifications.send(
        owner,
        'DIRECT',
        { bankAccount: one.bankAccount },
        NOTIFICATIONS[verificationStatus],
      );
      return { ...one, verificationStatus };
    });
  }

  reset(): void {
    this.timers.clear();
  }
}
