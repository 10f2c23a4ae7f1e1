import { randomInt } from 'node:crypto';
import type { Account } from '../accounts/accounts.ts';
import type { Limits } from '../accounts/limits.ts';
import { lockedAmount, countTurnover } from '../accounts/locked-bonuses.ts';
import type { Money } from '../accounts/money.ts';
import type { MoneyReason } from '../accounts/transaction.ts';
import type { ServerParameters } from '../editions/server-parameters.ts';
import type { Gifts } from '../gifts/gifts.ts';
import type { LiveOffer } from '../live/live-offer.ts';
import type { Notifications } from '../notifications/notifications.ts';
import type { Fixture } from '../offer/fixture.ts';
import type { Offer } from '../offer/offer.ts';
import { type Board, WARM_UP } from '../offer/play/board.ts';
import { boardAt } from '../offer/play/course.ts';
import { SPORT_RULES } from '../offer/play/sport-rules.ts';
import { type BetRules, betRulesFor } from './bet-rules.ts';
import { CurrentOdds } from './current-odds.ts';
import { REFUSALS, type Refusal } from './refusals.ts';
import { resultOf } from './results.ts';
import { payableUntil } from './shop-hours.ts';
import type { Slip } from './slip.ts';
import { matchStakeRefusal, termsFor } from './ticket-check.ts';
import {
  RESULTS,
  type Terms,
  type Ticket,
  type TicketState,
  type TicketTip,
  type TipResult,
  matchesOf,
  tipsOf,
} from './ticket.ts';
import { winsOf } from './wins.ts';

/** Other parts of the platform that tickets use. */
interface Parts {
  readonly limits: Limits;
  readonly offer: Offer;
  readonly live: LiveOffer;
  readonly money: Money;
  readonly gifts: Gifts;
  readonly notifications: Notifications;
  readonly parameters: ServerParameters;
}

export interface PayInOptions {
  readonly isFreeBet: boolean;
  /** Accepts the current odds, even if they differ from those on the slip. */
  readonly acceptsChanges: boolean;
}

const RACE_DURATION = 2 * 3_600_000;
const UNSETTLED: readonly TicketState[] = ['waiting', 'proposed', 'open'];
const CODE_LETTERS = 'ABCDEFGHJKLMNPQRSTUVWXYZ23456789';

/** All tickets. Every payment for a ticket is made here. */
export class Tickets {
  readonly odds: CurrentOdds;
  private readonly parts: Parts;
  private readonly ticketsByUuid = new Map<string, Ticket>();

  constructor(parts: Parts) {
    this.parts = parts;
    this.odds = new CurrentOdds(parts.offer, parts.live);
  }

  all(): readonly Ticket[] {
    return [...this.ticketsByUuid.values()];
  }

  /** Newest first. */
  of(owner: Account): readonly Ticket[] {
    return this.all()
      .filter((ticket) => ticket.owner === owner)
      .reverse();
  }

  byUuid(uuid: string): Ticket | undefined {
    return this.ticketsByUuid.get(uuid.toLowerCase());
  }

  ownedBy(owner: Account, uuid: string): Ticket | undefined {
    const ticket = this.byUuid(uuid);
    return ticket?.owner === owner ? ticket : undefined;
  }

  byCode(code: string): Ticket | undefined {
    return this.all().find((ticket) => ticket.code === code.trim().toUpperCase());
  }

  rulesFor({ owner }: Pick<Ticket, 'owner'>): BetRules {
    return betRulesFor(this.parts.parameters, owner);
  }

  /** Takes the stake and creates a ticket, which then waits for `open` or `refuse`. */
  createTicket(owner: Account, slip: Slip, { isFreeBet, acceptsChanges }: PayInOptions): Ticket | Refusal {
    if (owner.info['amlBlocked'] || owner.info['selfExcluded']) return REFUSALS.blocked();
    const rules = this.rulesFor({ owner });
    const terms = termsFor(slip, rules, this.parts.offer, this.odds, acceptsChanges);
    if ('messageCode' in terms) return terms;
    const unsettled = this.of(owner).filter(({ state }) => UNSETTLED.includes(state));
    const refusal = matchStakeRefusal(terms, unsettled, rules);
    if (refusal) return refusal;

    if (slip.giftUuid) {
      const isPaid = this.payWithGift(owner, slip.giftUuid, terms);
      return isPaid ? this.enter(owner, slip, terms, 'gift') : REFUSALS.noGift();
    }
    const moneyRefusal = this.moneyRefusal(owner, terms.stake, isFreeBet);
    if (moneyRefusal) return moneyRefusal;
    const ticket = this.enter(owner, slip, terms, isFreeBet ? 'freebet' : 'balance');
    this.moveStake(ticket, -terms.stake);
    return ticket;
  }

  /**
   * Saves a slip that will be paid in a shop. `madeBy` is the logged-in user, if there is one. Saving a slip with
   * the same uuid again doesn't create a second ticket.
   */
  saveExpressTicket(slip: Slip, madeBy: Account | null): Ticket | Refusal {
    const known = this.byUuid(slip.uuid);
    if (known) return known.paidFrom === 'shop' ? known : REFUSALS.unreadable();
    const terms = termsFor(slip, this.rulesFor({ owner: null }), this.parts.offer, this.odds, true);
    if ('messageCode' in terms) return terms;
    const kickOff = Math.min(...matchesOf(terms).map(({ match }) => match.kickOff));
    if (payableUntil(kickOff) <= this.parts.live.now()) return REFUSALS.shopsClosed();
    const ticket = this.enter(null, slip, terms, 'shop');
    ticket.state = 'unpaid';
    ticket.madeBy = madeBy;
    return ticket;
  }

  /** Places the bet on the given terms. */
  open(ticket: Ticket, terms: Terms = ticket.terms): void {
    this.moveStake(ticket, ticket.terms.stake - terms.stake);
    ticket.terms = terms;
    ticket.state = 'open';
    this.notify(ticket, 'BET', { authTicketStatus: 1 });
  }

  refuse(ticket: Ticket): void {
    ticket.state = 'refused';
    this.moveStake(ticket, ticket.terms.stake);
  }

  /** Closes a ticket and pays out its win. */
  payOut(ticket: Ticket, state: 'won' | 'cashed-out', win: number, tax = 0): void {
    Object.assign(ticket, { state, win, tax });
    if (!ticket.owner) {
      // The win is paid out in the shop.
      ticket.presentedAs = 3;
      return;
    }
    const isVoid =
      state === 'won' && tipsOf(ticket.terms).every(({ result }) => result === RESULTS.CANCELLED);
    // If all tips are cancelled, the stake goes back to where it came from, so a free bet doesn't become money.
    if (isVoid) this.moveStake(ticket, win);
    else this.parts.money.change(ticket.owner, { balance: win - tax }, reasonOf('WIN', ticket));
    this.notify(ticket, 'PAYOUT', { amount: win - tax, accountType: 'INTERNET' });
  }

  /** Settles the tips whose matches are over, and the tickets that are thereby decided. */
  settle(): void {
    const courses = new Map<number, readonly Board[] | null>();
    const courseOf = (match: Fixture) => {
      if (!courses.has(match.id)) courses.set(match.id, this.finishedCourse(match));
      return courses.get(match.id) ?? null;
    };
    for (const ticket of this.all().filter(({ state }) => state === 'open')) {
      this.settleTips(ticket, (match, tip) => {
        const course = courseOf(match);
        if (!course) return RESULTS.UNDECIDED;
        return resultOf(match, course, boardAt(course, ticket.playedAt - match.kickOff), tip);
      });
    }
  }

  /** Sets the results of open tips. The ticket is lost as soon as it can't win any more. */
  settleTips(ticket: Ticket, resultFor: (match: Fixture, tip: TicketTip) => TipResult): void {
    const { terms } = ticket;
    for (const { match, tips } of matchesOf(terms)) {
      for (const tip of tips) if (tip.result === RESULTS.UNDECIDED) tip.result = resultFor(match, tip);
    }
    const isDecided = tipsOf(terms).every(({ result }) => result !== RESULTS.UNDECIDED);
    const { maxOdd, maxWin, maxTax } = winsOf(terms, this.rulesFor(ticket), valueOf);
    if (maxOdd === 0) ticket.state = 'lost';
    else if (isDecided) this.payOut(ticket, 'won', maxWin, maxTax);
  }

  /** Returns the stake, unless a match of the ticket has already begun. */
  cancel(ticket: Ticket): boolean {
    const now = this.parts.live.now();
    const hasBegun = matchesOf(ticket.terms).some(({ match }) => match.kickOff <= now);
    if (ticket.state !== 'open' || hasBegun) return false;
    this.settleTips(ticket, () => RESULTS.CANCELLED);
    return true;
  }

  notify(ticket: Ticket, type: string, details: Readonly<Record<string, unknown>> = {}): void {
    const { owner, uuid: ticketUuid, code: ticketCode } = ticket;
    if (owner) this.parts.notifications.send(owner, type, { ticketUuid, ticketCode, ...details });
  }

  /** Adds a ticket without moving any money. */
  restore(ticket: Ticket): void {
    this.ticketsByUuid.set(ticket.uuid.toLowerCase(), ticket);
  }

  reset(): void {
    this.ticketsByUuid.clear();
  }

  /** Uses up the gift. Returns `false` if it's not valid for this ticket. */
  private payWithGift(owner: Account, giftUuid: string, terms: Terms): boolean {
    const { maxOdd } = winsOf(terms, this.rulesFor({ owner }));
    const leagues = matchesOf(terms).map(({ match }) => match.league.id);
    return this.parts.gifts.stake(owner, giftUuid, terms.stake, maxOdd, leagues);
  }

  /** Returns why the user can't pay the stake, or `null` if they can. */
  private moneyRefusal(owner: Account, stake: number, isFreeBet: boolean): Refusal | null {
    const { money, limits } = this.parts;
    const available = isFreeBet ? owner.freebet - lockedAmount(owner) : money.available(owner);
    if (stake > available) return REFUSALS.noMoney();
    return isFreeBet || limits.isStakeAllowed(owner, stake) ? null : REFUSALS.limit();
  }

  private enter(owner: Account | null, slip: Slip, terms: Terms, paidFrom: Ticket['paidFrom']): Ticket {
    const { uuid, giftUuid, isBetBuilder } = slip;
    const ticket: Ticket = {
      uuid,
      code: Array.from({ length: 8 }, () => CODE_LETTERS[randomInt(CODE_LETTERS.length)]).join(''),
      pin: String(randomInt(10_000)).padStart(4, '0'),
      owner,
      paidFrom,
      giftUuid,
      isBetBuilder,
      playedAt: this.parts.live.now(),
      played: terms,
      terms,
      state: 'waiting',
      win: 0,
      tax: 0,
    };
    this.ticketsByUuid.set(uuid.toLowerCase(), ticket);
    return ticket;
  }

  /** Returns a part of the stake to where it came from, or takes it if `amount` is negative. */
  private moveStake(ticket: Ticket, amount: number): void {
    const { owner, paidFrom, giftUuid } = ticket;
    if (!owner || !amount) return;
    const reason = reasonOf('BET', ticket);
    if (paidFrom === 'balance') {
      countTurnover(owner, -amount);
      this.parts.money.change(owner, { balance: amount }, reason);
    }
    if (paidFrom === 'freebet') this.parts.money.change(owner, { freebet: amount }, reason);
    // A gift can only be returned as a whole.
    if (giftUuid && amount === ticket.terms.stake) this.parts.gifts.giveBack(owner, giftUuid);
  }

  /** Returns the boards of a match, or `null` if it isn't over yet. */
  private finishedCourse(match: Fixture): readonly Board[] | null {
    const time = this.parts.live.now() - match.kickOff;
    if (time < -WARM_UP) return null;
    const course = this.parts.live.courseOf(match);
    const end = SPORT_RULES[match.sport]!.kind === 'race' ? RACE_DURATION : course.at(-1)!.at;
    return end <= time ? course : null;
  }
}

/** Factor of a tip when the ticket is settled. */
export function valueOf({ odd, result }: TicketTip): number {
  if (result === RESULTS.LOST) return 0;
  return result === RESULTS.CANCELLED ? 1 : odd;
}

function reasonOf(transactionType: 'BET' | 'WIN', { uuid }: Ticket): MoneyReason {
  return { transactionType, ticketUUID: uuid };
}
