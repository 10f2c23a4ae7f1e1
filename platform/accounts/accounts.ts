import type { Edition } from '../editions/edition.ts';

/** Why a login with the right password is refused all the same. */
export interface LoginRefusal {
  readonly status: '1' | '2' | '4' | '5' | '6';
  /** Of a self-exclusion ("5") the moment of its end, or nothing when it has none. */
  readonly message: string;
}

export interface Account {
  readonly username: string;
  readonly password: string;
  readonly refusal?: LoginRefusal;
  /** What "/profile/iUserInfo.json" answers. */
  info: Record<string, unknown> & { readonly uuid: string };
  balance: number;
  reserved: number;
  freebet: number;
  /** Sequence number of the last change of money. */
  lscn: number;
}

interface FirstAccount {
  readonly username: string;
  readonly firstname: string;
  readonly lastname: string;
  readonly balance: number;
  readonly freebet: number;
  readonly refusal?: LoginRefusal;
}

/** Made for the refusals of a login, each named after its reason. */
const REFUSALS: Readonly<Record<string, LoginRefusal>> = {
  inactive: { status: '1', message: 'The account is not activated' },
  elsewhere: { status: '2', message: 'The account belongs to another edition' },
  unavailable: { status: '4', message: 'The account server does not answer' },
  excluded: { status: '5', message: String(Date.UTC(2030, 0, 5, 11)) },
  'excluded-for-good': { status: '5', message: '' },
  outdated: { status: '6', message: 'The password has expired' },
};

const FIRST_ACCOUNTS: readonly FirstAccount[] = [
  { username: 'ana', firstname: 'Ana', lastname: 'Marić', balance: 12_500, freebet: 500 },
  { username: 'boris', firstname: 'Boris', lastname: 'Lukić', balance: 320.5, freebet: 0 },
  ...Object.entries(REFUSALS).map(([username, refusal]) => {
    return { username, firstname: 'Vesna', lastname: 'Kos', balance: 0, freebet: 0, refusal };
  }),
];

/** The people who can log in; what they do changes them until the next reset. */
export class Accounts {
  private readonly edition: Edition;
  private accounts: Account[] = [];

  constructor(edition: Edition) {
    this.edition = edition;
    this.reset();
  }

  reset(): void {
    this.accounts = FIRST_ACCOUNTS.map(({ firstname, lastname, ...account }, i) => ({
      ...account,
      password: 'korvan123',
      reserved: 0,
      lscn: 100,
      info: {
        uuid: `00000000-0000-4000-8000-00000000000${i + 1}`,
        username: account.username,
        nickname: firstname,
        firstname,
        lastname,
        email: `${account.username}@example.com`,
        country: this.edition.instanceParameters['country'],
        code: `10${i + 1}44`,
        group: 'ONLINE',
        location: 'WEB',
        terminal: null,
        homePage: null,
        registrationStatus: null,
        documentStatus: 1,
        identificationStatus: 1,
        selfExcluded: false,
        firstDepositDate: Date.UTC(2025, 4, 12),
        amlBlocked: false,
      },
    }));
  }

  all(): readonly Account[] {
    return this.accounts;
  }

  byUsername(username: string): Account | undefined {
    return this.accounts.find((account) => account.username === username.trim().toLowerCase());
  }
}
