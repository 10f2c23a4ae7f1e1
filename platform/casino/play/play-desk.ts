import { randomUUID } from 'node:crypto';
import type { Account } from '../../accounts/accounts.ts';
import type { Limits } from '../../accounts/limits.ts';
import { cents } from '../../accounts/amounts.ts';
import type { Money } from '../../accounts/money.ts';
import type { Game } from '../games.ts';
import { type Reels, type SlotSymbol, turnReels, winOf } from './slot-machine.ts';

/** A request to play a game. */
export interface Launch {
  readonly game: Game;
  /** Account of the user, or `null` when playing for play money. */
  readonly account: Account | null;
  /** Address to return to after the game. */
  readonly exit: string | null;
}

/** What a token stands for: a user, a game, or both. */
export type Entry = Partial<Launch>;

interface Seat extends Launch {
  playMoney: number;
  last?: { readonly number: number; readonly round: Round };
}

export interface Round {
  readonly reels: Reels;
  readonly symbols: readonly SlotSymbol[];
  readonly win: number;
  readonly credit: number;
}

/** Play money for a demo game, in multiples of the lowest stake. */
const PLAY_MONEY = 250;

/** Stands in for all game providers: issues tokens and plays the rounds. */
export class PlayDesk {
  private readonly money: Money;
  private readonly limits: Limits;
  private readonly lowestStake: number;
  private readonly tokens = new Map<string, Entry>();
  private readonly seen = new Set<string>();
  private readonly seats = new Map<string, Seat>();
  /** Results that tests have set for the next rounds. */
  private readonly dealt: Reels[] = [];

  constructor({ money, limits }: { readonly money: Money; readonly limits: Limits }, lowestStake: number) {
    this.money = money;
    this.limits = limits;
    this.lowestStake = lowestStake;
  }

  get stakes(): readonly number[] {
    return [1, 2, 5, 10, 25, 50].map((times) => cents(times * this.lowestStake));
  }

  /** Returns a token for starting one game once. */
  tokenFor(entry: Entry): string {
    const token = randomUUID();
    this.tokens.set(token, entry);
    return token;
  }

  redeem(token: string): Entry | undefined {
    const entry = this.tokens.get(token);
    this.tokens.delete(token);
    return entry;
  }

  /** Whether the text is passed for the first time. */
  isNew(text: string): boolean {
    const isNew = !this.seen.has(text);
    this.seen.add(text);
    return isNew;
  }

  /** Starts a game and returns the id under which its rounds are played. */
  sit(launch: Launch): string {
    const id = randomUUID();
    this.seats.set(id, { ...launch, playMoney: cents(PLAY_MONEY * this.lowestStake) });
    return id;
  }

  credit(seatId: string): number {
    const { account, playMoney } = this.seats.get(seatId)!;
    return account ? this.money.available(account) : playMoney;
  }

  deal(reels: Reels): void {
    this.dealt.push(reels);
  }

  /**
   * Returns `null` if the game is unknown, or if the stake exceeds the balance or a limit of the user. Repeating
   * a request with the same `number` returns the same round again, for when the response was lost.
   */
  play(seatId: string, stake: number, number = 0): Round | null {
    const seat = this.seats.get(seatId);
    if (number && seat?.last?.number === number) return seat.last.round;
    if (!seat || !this.stakes.includes(stake) || this.credit(seatId) < stake) return null;
    if (seat.account && !this.limits.allowStake(seat.account, stake)) return null;
    const reels = this.dealt.shift() ?? turnReels();
    const { factor, symbols } = winOf(reels);
    const win = cents(stake * factor);
    this.move(seat, -stake);
    if (win) this.move(seat, win);
    const round = { reels, symbols, win, credit: this.credit(seatId) };
    seat.last = { number, round };
    return round;
  }

  private move(seat: Seat, balance: number): void {
    const { account, game } = seat;
    const { provider, gameId: application, gameName: applicationName } = game;
    const transactionSubType = balance < 0 ? 'BET' : 'WIN';
    const about = { provider, application, applicationName };
    const reason = { transactionType: 'WT', transactionSubType, ...about } as const;
    if (account) this.money.change(account, { balance }, reason);
    else seat.playMoney = cents(seat.playMoney + balance);
  }
}
