import { randomUUID } from 'node:crypto';
import type { Account } from '../../accounts/accounts.ts';
import type { Limits } from '../../accounts/limits.ts';
import { roundToCents } from '../../accounts/amounts.ts';
import type { Money } from '../../accounts/money.ts';
import type { Game } from '../games.ts';
import { type Reels, type SlotSymbol, spinReels, winOf } from './slot-machine.ts';

/** A request to play a game. */
export interface Launch {
  readonly game: Game;
  /** Account of the user, or `null` when playing for play money. */
  readonly account: Account | null;
  /** Address to return to after the game. */
  readonly exit: string | null;
}

/** What a token stands for: a user, a game, or both. */
export type TokenContent = Partial<Launch>;

interface GameSession extends Launch {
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
export class GameServer {
  private readonly money: Money;
  private readonly limits: Limits;
  private readonly lowestStake: number;
  private readonly tokens = new Map<string, TokenContent>();
  private readonly seen = new Set<string>();
  private readonly gameSessions = new Map<string, GameSession>();
  /** Results that tests have set for the next rounds. */
  private readonly queuedReels: Reels[] = [];

  constructor({ money, limits }: { readonly money: Money; readonly limits: Limits }, lowestStake: number) {
    this.money = money;
    this.limits = limits;
    this.lowestStake = lowestStake;
  }

  get stakes(): readonly number[] {
    return [1, 2, 5, 10, 25, 50].map((times) => roundToCents(times * this.lowestStake));
  }

  /** Returns a token for starting one game once. */
  tokenFor(entry: TokenContent): string {
    const token = randomUUID();
    this.tokens.set(token, entry);
    return token;
  }

  redeem(token: string): TokenContent | undefined {
    const entry = this.tokens.get(token);
    this.tokens.delete(token);
    return entry;
  }

  /** Returns whether the text is passed for the first time. */
  isNewNonce(text: string): boolean {
    const isNew = !this.seen.has(text);
    this.seen.add(text);
    return isNew;
  }

  /** Starts a game and returns the id under which its rounds are played. */
  openGameSession(launch: Launch): string {
    const id = randomUUID();
    this.gameSessions.set(id, { ...launch, playMoney: roundToCents(PLAY_MONEY * this.lowestStake) });
    return id;
  }

  credit(gameSessionId: string): number {
    const { account, playMoney } = this.gameSessions.get(gameSessionId)!;
    return account ? this.money.available(account) : playMoney;
  }

  queueReels(reels: Reels): void {
    this.queuedReels.push(reels);
  }

  /**
   * Returns `null` if the game is unknown, or if the stake exceeds the balance or a limit of the user. Repeating
   * a request with the same `number` returns the same round again, for when the response was lost.
   */
  play(gameSessionId: string, stake: number, number = 0): Round | null {
    const gameSession = this.gameSessions.get(gameSessionId);
    if (number && gameSession?.last?.number === number) return gameSession.last.round;
    if (!gameSession || !this.stakes.includes(stake) || this.credit(gameSessionId) < stake) return null;
    if (gameSession.account && !this.limits.isStakeAllowed(gameSession.account, stake)) return null;
    const reels = this.queuedReels.shift() ?? spinReels();
    const { factor, symbols } = winOf(reels);
    const win = roundToCents(stake * factor);
    this.move(gameSession, -stake);
    if (win) this.move(gameSession, win);
    const round = { reels, symbols, win, credit: this.credit(gameSessionId) };
    gameSession.last = { number, round };
    return round;
  }

  private move(gameSession: GameSession, balance: number): void {
    const { account, game } = gameSession;
    const { provider, gameId: application, gameName: applicationName } = game;
    const transactionSubType = balance < 0 ? 'BET' : 'WIN';
    const about = { provider, application, applicationName };
    const reason = { transactionType: 'WT', transactionSubType, ...about } as const;
    if (account) this.money.change(account, { balance }, reason);
    else gameSession.playMoney = roundToCents(gameSession.playMoney + balance);
  }
}
