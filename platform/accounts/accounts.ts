import type { Edition } from '../editions/edition.ts';

export interface Account {
  readonly username: string;
  readonly password: string;
  /** What "/profile/iUserInfo.json" answers. */
  info: Record<string, unknown> & { readonly uuid: string };
  balance: number;
  reserved: number;
  freebet: number;
  /** Sequence number of the last change of money. */
  lscn: number;
}

const FIRST_ACCOUNTS = [
  { username: 'ana', firstname: 'Ana', lastname: 'Marić', balance: 12_500, freebet: 500 },
  { username: 'boris', firstname: 'Boris', lastname: 'Lukić', balance: 320.5, freebet: 0 },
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
    this.accounts = FIRST_ACCOUNTS.map(({ username, firstname, lastname, balance, freebet }, i) => ({
      username,
      password: 'korvan123',
      balance,
      freebet,
      reserved: 0,
      lscn: 100,
      info: {
        uuid: `00000000-0000-4000-8000-00000000000${i + 1}`,
        username,
        nickname: firstname,
        firstname,
        lastname,
        email: `${username}@example.com`,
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
