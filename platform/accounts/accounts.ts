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
import { idCardData } from './id-card-data.ts';

/** A user's bank account, and the state of its verification. */
export interface BankAccount {
  readonly id: number;
  readonly userUuid: string;
  readonly bankAccount: string;
  readonly verificationStatus: 'DENIED' | 'IN_PROGRESS' | 'VERIFIED' | 'VALID_NOT_VERIFIED';
  readonly ctime: number;
}

/** Part of the free bets that can't be staked until the user has staked enough of their own money. */
export interface LockedBonus {
  readonly bonusAmount: number;
  readonly requiredTurnover: number;
  /** Amount that still has to be staked. */
  diff: number;
  readonly expiryDate: number | null;
  readonly minNumOfMatches: number | null;
  readonly minTotalOdd: number | null;
}

/** A withdrawal that is not paid out yet. Its amount is reserved. */
export interface Withdrawal {
  readonly uuid: string;
  readonly amount: number;
  /** Payment provider, or `null` if the operator pays out itself. */
  readonly depositAccount: string | null;
  readonly additionalInfo: string | null;
}

export interface Account {
  readonly username: string;
  password: string;
  refusal?: LoginRefusal;
  missingProof?: Proof;
  /** The missing proof has been sent and is being reviewed. */
  isProofSent?: boolean;
  readonly hasGifts?: boolean;
  /** Response of "/profile/iUserInfo.json". */
  info: Record<string, unknown> & { readonly uuid: string };
  /** Further fields in the response of "/profile/iUserForm.json". */
  details: Record<string, unknown>;
  bankAccounts: readonly BankAccount[];
  withdrawal: Withdrawal | null;
  lastDeposit: { readonly amount: number; readonly depositDate: number } | null;
  lastLogin: number | null;
  /** Newest first. Change these and the amounts below only through `Money`. */
  readonly transactions: Transaction[];
  balance: number;
  reserved: number;
  freebet: number;
  readonly bonuses: readonly LockedBonus[];
  /** Sequence number of the last change of money. */
  lscn: number;
}

/** All accounts. Changes to them are kept until the next reset. */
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
    /** Users who haven't finished their registration have only given their name. */
    const isFullyRegistered = !info?.['registrationStatus'];
    const added: Account = {
      ...account,
      password,
      reserved: 0,
      bonuses: lockedFreebet ? [lockedBonus(lockedFreebet)] : [],
      lscn: 100,
      lastLogin: null,
      withdrawal: null,
      transactions: [...opening('INTERNET', account.balance), ...opening('FB', account.freebet)],
      lastDeposit: hasDeposited ? { amount: 2000, depositDate: yesterday } : null,
      bankAccounts: hasDeposited ? [verifiedBankAccount(i, uuid)] : [],
      details: isFullyRegistered ? detailsOf(i) : {},
      info: {
        uuid,
        username: account.username,
        nickname: firstname,
        firstname,
        lastname,
        email,
        country: isFullyRegistered ? this.edition.instanceParameters['country'] : null,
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

  /**
   * Copies the data of the user's identity card into the account after a check, so that they don't have to enter
   * it.
   */
  copyIdCardData(account: Account, country: string | undefined): void {
    account.details = { ...idCardData(this.accounts.indexOf(account)), ...account.details };
    account.info['country'] ??= country;
  }

  /** Finds an account by username or e-mail address. */
  byUsername(name: string): Account | undefined {
    const wanted = name.trim().toLowerCase();
    return this.accounts.find(({ username, info }) => username === wanted || info['email'] === wanted);
  }
}

const lockedBonus = (amount: number): LockedBonus => ({
  bonusAmount: amount,
  requiredTurnover: 12.5 * amount,
  diff: 4.75 * amount,
  expiryDate: Date.now() + 30 * 86_400_000,
  minNumOfMatches: null,
  minTotalOdd: null,
});

const verifiedBankAccount = (i: number, userUuid: string): BankAccount => ({
  id: i + 1,
  userUuid,
  bankAccount: accountNumber('265', 123_456_000 + i),
  verificationStatus: 'VERIFIED',
  ctime: Date.UTC(2025, 4, 14),
});

/** Returns the details that a user enters in the second step of the registration. */
const detailsOf = (i: number) => ({
  ...idCardData(i),
  street: 'Cvetna',
  streetNumber: String(i + 3),
  zip: '11000',
  city: 'Beograd',
  phoneNumber: `38164000${1000 + i}`,
  politician: false,
  secretQuestion: 'Ime prvog ljubimca?',
  secretAnswer: 'Luna',
});

/** Lifts a self-exclusion if its time is over. Call this before checking whether the user may log in. */
export function liftExpiredExclusion(account: Account): void {
  const { refusal, info } = account;
  const isOver = refusal?.status === '5' && refusal.message && Number(refusal.message) <= Date.now();
  if (!isOver) return;
  delete account.refusal;
  account.info = { ...info, selfExcluded: false, selfExcludedUntil: null };
}
