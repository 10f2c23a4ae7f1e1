import type { Account, Accounts } from '../../accounts/accounts.ts';
import { roundToCents } from '../../accounts/amounts.ts';
import type { Money } from '../../accounts/money.ts';
import { type Tournament, opponentsOf, stateOf, tournamentOf, winnersOf } from './tournaments.ts';

interface Wallet {
  balance: number;
  /** Hours of the tournaments that the user has entered, and whether each has been paid out. */
  readonly entered: Map<number, boolean>;
}

/** This user has a poker wallet from the start. Others get one when they first enter the room. */
const USER_WITH_WALLET = 'ana';

/** The poker room. Its users have a separate wallet there. */
export class PokerRoom {
  readonly lowestStake: number;
  private readonly accounts: Accounts;
  private readonly money: Money;
  /** Keyed by account object, so a reset of the accounts also resets the wallets. */
  private readonly wallets = new WeakMap<Account, Wallet>();

  constructor(accounts: Accounts, money: Money, lowestStake: number) {
    this.accounts = accounts;
    this.money = money;
    this.lowestStake = lowestStake;
  }

  /** Returns `undefined` if the user has no wallet. */
  balanceOf(account: Account): number | undefined {
    this.payPrizes();
    return this.walletOf(account)?.balance;
  }

  createWallet(account: Account): void {
    if (!this.wallets.has(account)) this.wallets.set(account, { balance: 0, entered: new Map() });
  }

  /**
   * Moves money from the account to the poker wallet, or back if `amount` is negative. Returns `false` if
   * nothing was moved.
   */
  transfer(account: Account, amount: number): boolean {
    const wallet = this.walletOf(account);
    const balance = this.balanceOf(account);
    const isCovered = amount > 0 ? amount <= this.money.available(account) : -amount <= (balance ?? 0);
    if (!wallet || !isCovered) return false;
    wallet.balance = roundToCents(wallet.balance + amount);
    this.money.change(
      account,
      { balance: -amount },
      {
        transactionType: 'WT',
        transactionSubType: amount > 0 ? 'OUT' : 'IN',
        provider: 'PINPOKER',
        application: 'poker',
      },
    );
    return true;
  }

  /** Enters a user into a tournament, and charges them only once. Returns `false` if that is not possible. */
  enter(account: Account, hour: number): boolean {
    const wallet = this.walletOf(account);
    if (!wallet) return false;
    if (wallet.entered.has(hour)) return true;
    const tournament = tournamentOf(hour, this.lowestStake);
    const price = (tournament.buyin + tournament.entryfee) / 100;
    if (stateOf(tournament, Date.now()) !== 'open' || this.balanceOf(account)! < price) return false;
    wallet.balance = roundToCents(wallet.balance - price);
    wallet.entered.set(hour, false);
    return true;
  }

  /** Returns accounts for users and names for invented opponents. */
  playersOf(tournament: Tournament): readonly (Account | string)[] {
    const users = this.accounts.all().filter((one) => this.walletOf(one)?.entered.has(tournament.hour));
    return [...users, ...opponentsOf(tournament, Date.now())];
  }

  private payPrizes(): void {
    for (const account of this.accounts.all()) {
      const wallet = this.walletOf(account);
      if (!wallet) continue;
      for (const [hour, isPaid] of wallet.entered) {
        const tournament = tournamentOf(hour, this.lowestStake);
        if (isPaid || stateOf(tournament, Date.now()) !== 'ended') continue;
        const winners = winnersOf(tournament, this.playersOf(tournament));
        const prize = winners.find(({ player }) => player === account)?.prize ?? 0;
        wallet.entered.set(hour, true);
        wallet.balance = roundToCents(wallet.balance + prize / 100);
      }
    }
  }

  private walletOf(account: Account): Wallet | undefined {
    if (account.username === USER_WITH_WALLET) this.createWallet(account);
    return this.wallets.get(account);
  }
}
