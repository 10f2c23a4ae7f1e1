import { randomUUID } from 'node:crypto';
import type { Account, Accounts } from '../accounts/accounts.ts';
import type { Proof } from '../accounts/first-accounts.ts';
import { changeStatus } from '../accounts/user-status.ts';
import type { Notifications } from '../notifications/notifications.ts';
import { Timers } from '../timers.ts';

const VERIFIED = 2;
const FAILED = 3;
const MOST_FAILURES = 3;
/** Time in ms until a redirected user is back on the site and can receive a notification. */
const NOTIFICATION_DELAY = 3000;

/** One session with the external identity service. */
export interface IdentityCheck {
  readonly id: string;
  readonly account: Account;
  /** What the documents have to prove. Not set if the user's identity is checked. */
  readonly proof?: Proof;
  /** URL to which the user returns afterwards. */
  readonly redirect: string;
  /** Country that issued the user's documents. */
  readonly country?: string;
}

/** Results of a check. "sent" means that the documents are still being reviewed. */
export const OUTCOMES = ['passed', 'failed', 'sent'] as const;
export type Outcome = (typeof OUTCOMES)[number];

/** Tokens of a recognised face, valid for one login. */
interface Face {
  readonly interviewId: string;
  readonly token: string;
  readonly transactionId: string;
  readonly interviewToken: string;
}

/** Checks by the external identity service, and their effect on the user. */
export class IdentityChecks {
  private readonly accounts: Accounts;
  private readonly notifications: Notifications;
  private readonly checks = new Map<string, IdentityCheck>();
  private readonly faces = new Map<string, Face & { readonly account: Account }>();
  private readonly failures = new Map<Account, number>();
  private readonly timers = new Timers();

  constructor(accounts: Accounts, notifications: Notifications) {
    this.accounts = accounts;
    this.notifications = notifications;
  }

  /** Returns the HTTP status with which the platform refuses a check, or `null` if the user may start one. */
  refusalOf(account: Account): 406 | 409 | null {
    const { identificationStatus, documentStatus } = account.info;
    if (identificationStatus === VERIFIED && documentStatus !== 0) return 409;
    return (this.failures.get(account) ?? 0) >= MOST_FAILURES ? 406 : null;
  }

  open(account: Account, redirect: string, of: Pick<IdentityCheck, 'proof' | 'country'> = {}): IdentityCheck {
    const check = { id: randomUUID(), account, redirect, ...of };
    this.checks.set(check.id, check);
    return check;
  }

  find(id: string): IdentityCheck | undefined {
    return this.checks.get(id);
  }

  /** Ends a check, updates the user record and notifies the user. Does nothing if the check has already ended. */
  end(check: IdentityCheck, outcome: Outcome): void {
    if (!this.checks.delete(check.id)) return;
    if (outcome === 'passed') this.pass(check);
    if (outcome === 'sent') check.account.isProofSent = true;
    if (outcome === 'failed' && !check.proof) this.fail(check.account);
  }

  recognise(account: Account): Face {
    const face = {
      interviewId: randomUUID(),
      token: randomUUID(),
      transactionId: randomUUID(),
      interviewToken: randomUUID(),
    };
    this.faces.set(face.interviewId, { ...face, account });
    return face;
  }

  /** Returns the account of the recognised face whose tokens the client sends. */
  redeem(fields: URLSearchParams): Account | null {
    const face = this.faces.get(fields.get('sessionId') ?? '');
    const isWhole =
      face?.token === fields.get('token') &&
      face.transactionId === fields.get('transactionId') &&
      face.interviewToken === fields.get('interviewToken');
    if (!face || !isWhole) return null;
    this.faces.delete(face.interviewId);
    return face.account;
  }

  reset(): void {
    this.checks.clear();
    this.faces.clear();
    this.failures.clear();
    this.timers.clear();
  }

  private pass({ account, proof, country }: IdentityCheck): void {
    delete account.missingProof;
    if (proof) return changeStatus(account, { documentStatus: 1 }, this.notifications);
    this.accounts.copyIdCardData(account, country);
    const documentStatus = account.info['documentStatus'] === 0 ? { documentStatus: 1 } : {};
    changeStatus(account, { identificationStatus: VERIFIED, ...documentStatus }, this.notifications);
  }

  /**
   * Counts the failure. The user record keeps its status: the user is only notified, once they are back on the
   * site.
   */
  private fail(account: Account): void {
    this.failures.set(account, (this.failures.get(account) ?? 0) + 1);
    this.timers.after(NOTIFICATION_DELAY, () => {
      const details = { identificationStatus: FAILED };
      this.notifications.send(account, 'ICUSER_IDENTIFICATION_STATUS_CHANGE', details);
    });
  }
}
