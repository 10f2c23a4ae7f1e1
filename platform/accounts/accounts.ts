import type { Edition } from '../editions/edition.ts';
import { accountNumber } from './account-number.ts';
import { type Transaction, transactionOf } from './transaction.ts';
import {
  FIRST_ACCOUNTS,
  type FirstAccount,
  type LoginRefusal,
  PASSWORD,
  type Proof,
} from './first-accounts.ts';
import { papersOf } from './papers.ts';

/** The bank accounts of a user and how far each has been checked. */
export interface BankAccount {
  readonly id: number;
  readonly userUuid: string;
  readonly bankAccount: string;
  readonly verificationStatus: 'DENIED' | 'IN_PROGRESS' | 'VERIFIED' | 'VALID_NOT_VERIFIED';
  readonly ctime: number;
}

/** A part of the free bets that can't be staked until the user has staked enough money of his own. */
export interface LockedBonus {
  readonly bonusAmount: number;
  readonly requiredTurnover: number;
  /** What he has yet to stake. */
  diff: number;
  readonly expiryDate: number | null;
  readonly minNumOfMatches: number | null;
  readonly minTotalOdd: number | null;
}

/** A payout that the user has asked for and not yet got; its amount is reserved. */
export interface Withdrawal {
  readonly uuid: string;
  readonly amount: number;
  /** Who pays out; null is the operator himself. */
  readonly depositAccount: string | null;
  readonly additionalInfo: string | null;
}

export interface Account {
  readonly username: string;
  password: string;
  refusal?: LoginRefusal;
  missingProof?: Proof;
  /** The missing proof has been sent and is being looked at. */
  isProofSent?: boolean;
  readonly hasGifts?: boolean;
  /** What "/profile/iUserInfo.json" answers. */
  info: Record<string, unknown> & { readonly uuid: string };
  /** What "/profile/iUserForm.json" answers besides. */
  details: Record<string, unknown>;
  bankAccounts: readonly BankAccount[];
  withdrawal: Withdrawal | null;
  lastDeposit: { readonly amount: number; readonly depositDate: number } | null;
  lastLogin: number | null;
  /** The newest first; these and the rest are changed by `Money` alone. */
  readonly transactions: Transaction[];
  balance: number;
  reserved: number;
  freebet: number;
  readonly bonuses: readonly LockedBonus[];
  /** Sequence number of the last change of money. */
  lscn: number;
}

/** The people who can log in; what they do changes them until the next reset. */
export class Accounts {
  private readonly edition: Edition;
  private accounts: Account[] = [];

  constructor(edition: Edition) {
    this.edition = edition;
    this.reset();
  }

  reset(): void {
    this.accounts = [];
    FIRST_ACCOUNTS.forEach((first) => this.add(first));
  }

  add(
    { firstname, lastname, info, lockedFreebet = 0, ...account }: FirstAccount,
    password = PASSWORD,
  ): Account {
    const i = this.accounts.length;
    const uuid = `00000000-0000-4000-8000-${String(i + 1).padStart(12, '0')}`;
    const email = `${account.username}@example.com`;
    const hasDeposited = !!account.balance;
    const yesterday = Date.now() - 86_400_000;
    const opening = (accountType: Transaction['accountType'], amount: number) =>
      amount ? [transactionOf(0, accountType, amount, { transactionType: 'DEPOSIT' }, yesterday)] : [];
    /** Who has only just registered has told nothing but his name. */
    const isKnown = !info?.['registrationStatus'];
    const added: Account = {
      ...account,
      password,
      reserved: 0,
      bonuses: lockedFreebet
        ? [
            {
              bonusAmount: lockedFreebet,
              requiredTurnover: 12.5 * lockedFreebet,
              diff: 4.75 * lockedFreebet,
              expiryDate: Date.now() + 30 * 86_400_000,
              minNumOfMatches: null,
              minTotalOdd: null,
            },
          ]
        : [],
      lscn: 100,
      lastLogin: null,
      withdrawal: null,
      transactions: [...opening('INTERNET', account.balance), ...opening('FB', account.freebet)],
      lastDeposit: hasDeposited ? { amount: 2000, depositDate: yesterday } : null,
      bankAccounts: hasDeposited
        ? [
            {
              id: i + 1,
              userUuid: uuid,
              bankAccount: accountNumber('265', 123_456_000 + i),
              verificationStatus: 'VERIFIED',
              ctime: Date.UTC(2025, 4, 14),
            },
          ]
        : [],
      details: isKnown
        ? {
            ...papersOf(i),
            street: 'Cvetna',
            streetNumber: String(i + 3),
            zip: '11000',
            city: 'Beograd',
            phoneNumber: `38164000${1000 + i}`,
            politician: false,
            secretQuestion: 'Ime prvog ljubimca?',
            secretAnswer: 'Luna',
          }
        : {},
      info: {
        uuid,
        username: account.username,
        nickname: firstname,
        firstname,
        lastname,
        email,
        country: isKnown ? this.edition.instanceParameters['country'] : null,
        code: `1${String(i + 1).padStart(2, '0')}44`,
        group: 'ONLINE',
        location: 'WEB',
        terminal: null,
        homePage: null,
        registrationStatus: null,
        documentStatus: 1,
        identificationStatus: 2,
        selfExcluded: false,
        firstDepositDate: hasDeposited ? Date.UTC(2025, 4, 12) : null,
        amlBlocked: false,
        ...info,
      },
    };
    this.accounts.push(added);
    return added;
  }

  all(): readonly Account[] {
    return this.accounts;
  }

  /** Somebody has looked at the user's identity card, so that he need not tell what stands there. */
  readPapers(account: Account, country: string | undefined): void {
    account.details = { ...papersOf(this.accounts.indexOf(account)), ...account.details };
    account.info['country'] ??= country;
  }

  /** People log in by their e-mail address as well. */
  byUsername(name: string): Account | undefined {
    const wanted = name.trim().toLowerCase();
    return this.accounts.find(({ username, info }) => username === wanted || info['email'] === wanted);
  }
}

/** Why this user may not come in now; a self-exclusion ends by itself. */
export function refusalOf(account: Account): LoginRefusal | undefined {
  const { refusal, info } = account;
  const isOver = refusal?.status === '5' && refusal.message && Number(refusal.message) <= Date.now();
  if (!isOver) return refusal;
  delete account.refusal;
  account.info = { ...info, selfExcluded: false, selfExcludedUntil: null };
  return undefined;
}
