import { randomUUID } from 'node:crypto';
import { roundToCents } from '../accounts/amounts.ts';
import { type MoneyReason, type Transaction, transactionOf } from '../accounts/transaction.ts';
import { GAMES } from '../casino/games.ts';
import { type Random, seededRandom, pick } from '../offer/seeded-random.ts';
import { DAY } from '../offer/fixture.ts';
import type { Platform } from '../platform.ts';
import { matchesOf, type Ticket } from '../tickets/ticket.ts';
import { EXTERNAL_GAMES } from './external-games.ts';

interface BalanceChange extends MoneyReason {
  readonly at: number;
  readonly accountType: Transaction['accountType'];
  /** Amount that is added. Negative if the balance decreases. */
  readonly change: number;
}

const YEARS = 2;
const MINUTE = 60_000;
const DEPOSIT = 5000;
/** Games whose tickets are stored by the operator. */
const OWN_GAMES = GAMES.filter(({ provider }) => !(provider in EXTERNAL_GAMES));
/** If the balance gets higher than this, Ana withdraws money. */
const WITHDRAWAL_THRESHOLD = 30_000;

/**
 * Creates two years of transactions for Ana: tickets, games of every provider, and gifts. Their sum is her
 * balance.
 */
export function enterFirstTransactions({ accounts, tickets, live, edition }: Platform): void {
  const ana = accounts.byUsername('ana')!;
  const now = live.now();
  const hasRecords = edition.properties.instanceCode === 'korba';
  const moves = [
    ...tickets.of(ana).flatMap((ticket) => changesOfTicket(ticket, now)),
    ...gamesUntil(now, hasRecords),
  ];
  moves.sort((a, b) => a.at - b.at);
  const ledger = [
    ...createLedger(moves, 'INTERNET', ana.balance, now),
    ...createLedger(moves, 'FB', ana.freebet, now),
  ].sort((a, b) => a.at - b.at);
  const transactions = ledger.map(({ at, accountType, change, ...reason }, i) =>
    transactionOf(ana.lscn + i + 1, accountType, change, reason, at),
  );
  ana.lscn += ledger.length;
  ana.transactions.splice(0, Infinity, ...transactions.reverse());
}

function changesOfTicket(
  { uuid, playedAt, terms, paidFrom, state, presentedAs, win, tax }: Ticket,
  now: number,
): BalanceChange[] {
  const about = { ticketUUID: uuid, accountType: 'INTERNET' } as const;
  const accountType = paidFrom === 'freebet' ? 'FB' : 'INTERNET';
  const stake: BalanceChange = {
    ...about,
    accountType,
    transactionType: 'BET',
    at: playedAt,
    change: -terms.stake,
  };
  if (!win || presentedAs) return [stake];
  const end = Math.max(...matchesOf(terms).map(({ match }) => match.kickOff)) + 120 * MINUTE;
  const at = state === 'cashed-out' ? playedAt + MINUTE : Math.min(now, end);
  return [stake, { ...about, transactionType: 'WIN', at, change: win - tax }];
}

/** Creates a few game rounds per day, sometimes a gift, and sometimes an error with its correction. */
function gamesUntil(now: number, hasRecords: boolean): BalanceChange[] {
  const dice = seededRandom('first-transactions');
  const providers = Object.keys(EXTERNAL_GAMES);
  const moves: BalanceChange[] = [];
  for (let day = 365 * YEARS; day > 0; day--) {
    const start = now - day * DAY + Math.floor(dice() * DAY * 0.9);
    const game = day % 3 ? casinoGame(dice) : externalGame(providers[(day / 3) % providers.length]!, dice);
    for (let round = 0; round < 3 * dice(); round++) {
      const externalTicketId = String(600_000_000 + day * 10 + round);
      const record = hasRecords ? { rasUuid: randomUUID() } : {};
      moves.push(...gameRound({ ...game, ...record, externalTicketId }, start + round * 2 * MINUTE, dice));
    }
    if (day % 30 === 5) {
      const gift = { transactionType: 'BON', at: start, change: 300 } as const;
      moves.push({ ...gift, accountType: 'INTERNET' }, { ...gift, accountType: 'FB', change: 100 });
      moves.push({ transactionType: 'BET', accountType: 'FB', at: start + MINUTE, change: -100 });
    }
    if (day % 180 === 7) {
      moves.push({ transactionType: 'ERR', accountType: 'INTERNET', at: start, change: -10 });
      moves.push({ transactionType: 'CORRECTION', accountType: 'INTERNET', at: start + MINUTE, change: 10 });
    }
  }
  return moves.filter(({ at }) => at <= now);
}

/** Returns the stake of a round, and its win or cancellation if there is one. */
function gameRound(game: MoneyReason, at: number, dice: Random): BalanceChange[] {
  const [out, back] = game.provider === 'PINPOKER' ? ['OUT', 'IN'] : ['BET', 'WIN'];
  const amount = 20 * Math.ceil(10 * dice());
  const about = { ...game, accountType: 'INTERNET', transactionSubType: out } as const;
  const stake = { ...about, at, change: -amount };
  const end = at + MINUTE;
  if (dice() < 0.03) return [stake, { ...about, canceled: true, at: end, change: amount }];
  if (dice() > 0.4) return [stake];
  const win = roundToCents(amount * (0.5 + 4 * dice()));
  return [stake, { ...about, transactionSubType: back, at: end, change: win }];
}

function casinoGame(dice: Random) {
  const { provider, gameId, gameName } = pick(OWN_GAMES, dice);
  return { transactionType: 'WT', provider, application: gameId, applicationName: gameName } as const;
}

function externalGame(provider: string, dice: Random) {
  const [application, applicationName] = pick(EXTERNAL_GAMES[provider]!.games, dice);
  return { transactionType: 'WT', provider, application, applicationName, domain: 'web' } as const;
}

/** Returns the changes of one account. Adds deposits and withdrawals, so that the balance never gets negative. */
function createLedger(
  moves: readonly BalanceChange[],
  accountType: BalanceChange['accountType'],
  balance: number,
  now: number,
): BalanceChange[] {
  let money = 0;
  const ledger: BalanceChange[] = [];
  const add = (move: BalanceChange) => {
    money = roundToCents(money + move.change);
    ledger.push(move);
  };
  const isOwn = accountType === 'INTERNET';
  const fill = (at: number, change: number) => {
    const transfer = change > 0 ? 'DEPOSIT' : 'WITHDRAWAL';
    if (change) add({ transactionType: isOwn ? transfer : 'BON', accountType, at, change });
  };
  for (const move of moves.filter((one) => one.accountType === accountType)) {
    if (money + move.change < 0) fill(move.at - 1, isOwn ? DEPOSIT : -move.change);
    if (isOwn && money > WITHDRAWAL_THRESHOLD) fill(move.at - 1, roundToCents(100 - money));
    add(move);
  }
  fill(now, roundToCents(balance - money));
  return ledger;
}
