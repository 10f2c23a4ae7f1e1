/** Why a login is refused although the password is correct. */
export interface LoginRefusal {
  readonly status: '1' | '2' | '4' | '5' | '6' | '7';
  /** For a self-exclusion (status "5"): timestamp of its end, or an empty string if it has no end. */
  readonly message: string;
}

/** Document that the user has to provide before money is paid out. */
export type Proof = 'ADDRESS' | 'BANK_ACCOUNT';

export interface FirstAccount {
  readonly username: string;
  readonly firstname: string;
  readonly lastname: string;
  /** Purpose of the account, with the same words as in the README. */
  readonly about: string;
  readonly balance: number;
  readonly freebet: number;
  /** Part of `freebet` that can't be staked yet. */
  readonly lockedFreebet?: number;
  readonly hasGifts?: boolean;
  readonly missingProof?: Proof;
  readonly refusal?: LoginRefusal;
  /** Fields that differ from the record of a user who has finished all checks. */
  readonly info?: Readonly<Record<string, unknown>>;
}

export const PASSWORD = 'korvan123';

const player = (username: string, about: string, rest: Partial<FirstAccount> = {}): FirstAccount => ({
  username,
  firstname: 'Vesna',
  lastname: 'Kos',
  about,
  balance: 1000,
  freebet: 0,
  ...rest,
});

const refused = (username: string, about: string, status: LoginRefusal['status'], message: string) =>
  player(username, about, { balance: 0, refusal: { status, message } });

/** Accounts of a platform that has just started. */
export const FIRST_ACCOUNTS: readonly FirstAccount[] = [
  player('ana', 'fully verified; money, free bets and every kind of gift', {
    firstname: 'Ana',
    lastname: 'Marić',
    balance: 12_500,
    freebet: 500,
    lockedFreebet: 200,
    hasGifts: true,
  }),
  player('boris', 'fully verified; little money, no gifts', {
    firstname: 'Boris',
    lastname: 'Lukić',
    balance: 320.5,
  }),
  player('newcomer', 'second step of the registration not finished; no money yet', {
    balance: 0,
    info: { registrationStatus: 1, documentStatus: null, identificationStatus: null },
  }),
  player('unverified', 'identity not verified yet', {
    info: { identificationStatus: 4, documentStatus: null },
  }),
  player('undocumented', 'documents missing', { info: { documentStatus: 0, identificationStatus: null } }),
  player('address', 'proof of address required', { info: { documentStatus: 0 }, missingProof: 'ADDRESS' }),
  player('bank-account', 'proof of the bank account required', {
    info: { documentStatus: 0 },
    missingProof: 'BANK_ACCOUNT',
  }),
  player('aml', 'blocked until the questionnaire about the source of funds is answered', {
    info: { amlBlocked: true },
  }),

  refused('inactive', 'login refused: account not activated', '1', 'The account is not activated'),
  refused('elsewhere', 'login refused: account of another edition', '2', 'Another edition'),
  refused('unavailable', 'login refused: account server not responding', '4', 'No answer'),
  refused('excluded', 'login refused: self-excluded until 2030', '5', String(Date.UTC(2030, 0, 5, 11))),
  refused('excluded-for-good', 'login refused: self-excluded permanently', '5', ''),
  refused('outdated', 'login refused: password expired', '6', 'The password has expired'),
  refused('locked', 'login refused: locked by the operator', '7', 'The account is locked'),
];
