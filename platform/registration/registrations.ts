import { randomInt, randomUUID } from 'node:crypto';
import type { Account, Accounts } from '../accounts/accounts.ts';

/** Content of the activation e-mail. */
export interface ActivationMail {
  readonly id: string;
  readonly em: string;
  /** Only needed if the link leads to the page that asks for a code. */
  readonly code: string;
}

const NOT_ACTIVATED = { status: '1', message: 'The account is not activated' } as const;

/** Accounts that have been created, but not activated yet. */
export class Registrations {
  private readonly accounts: Accounts;
  private readonly mails = new Map<Account, ActivationMail>();

  constructor(accounts: Accounts) {
    this.accounts = accounts;
  }

  /** Creates an account. The e-mail address is also the username. */
  open(form: Readonly<Record<string, unknown>>): Account {
    const email = String(form['email']).trim().toLowerCase();
    const newcomer = {
      username: email,
      firstname: String(form['firstname'] ?? ''),
      lastname: String(form['lastname'] ?? ''),
      about: 'registered here',
      balance: 0,
      freebet: 0,
      refusal: NOT_ACTIVATED,
      info: { email, registrationStatus: 1, documentStatus: null, identificationStatus: null },
    };
    return this.accounts.add(newcomer, String(form['password']));
  }

  /** A new e-mail makes the previous one invalid. */
  createActivationMail(account: Account): ActivationMail {
    const mail = { id: randomUUID(), em: randomUUID(), code: String(randomInt(100_000, 1_000_000)) };
    this.mails.set(account, mail);
    return mail;
  }

  mailTo(account: Account): ActivationMail | undefined {
    return this.mails.get(account);
  }

  /**
   * Activates the account of an e-mail by its link, and checks the code if one is given. Returns whether this
   * succeeded.
   */
  activate(id: string | null, em: string | null, code: string | null): boolean {
    for (const [account, mail] of this.mails) {
      if (mail.id !== id || mail.em !== em || (code !== null && mail.code !== code)) continue;
      delete account.refusal;
      this.mails.delete(account);
      return true;
    }
    return false;
  }

  reset(): void {
    this.mails.clear();
  }
}
