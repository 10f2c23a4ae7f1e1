import { randomUUID } from 'node:crypto';
import { cents } from '../accounts/amounts.ts';
import type { Fixture } from '../offer/fixture.ts';
import { combine } from './combinations.ts';
import { RESULTS, type Ticket, type TicketTip, matchesOf } from './ticket.ts';
import { type Tickets, valueOf } from './tickets.ts';
import { Timers } from '../timers.ts';

/** Amount for which the operator buys back an open ticket. */
export interface CashOutOffer {
  readonly token: string;
  readonly amount: number;
  readonly until: number;
}

/** How a cash-out request continues: paid at once, paid after approval, new offer, refused, or no answer. */
export type CashOutWay = 'pay' | 'approve' | 'offer' | 'deny' | 'none';

/** Set by tests: how the next requests continue. */
export interface CashOutScene {
  readonly times?: number;
  readonly way: CashOutWay;
}

interface Wish {
  readonly ticket: Ticket;
  /** Offer that the user has to accept or reject. */
  proposal: CashOutOffer | null;
}

const OPERATOR_SHARE = 0.08;
/** The user gets the amount that was shown, if they ask for it within this time. */
const OFFER_STANDS = 20_000;
const ANSWER_AWAITED = 30_000;
const THINKING = 2000;

/** Handles cash-outs: the operator buys back open tickets. */
export class CashOuts {
  private readonly tickets: Tickets;
  private readonly timers = new Timers();
  /** Offers that were shown to users, by token. */
  private readonly shown = new Map<string, CashOutOffer & { readonly ticket: Ticket }>();
  private readonly wishes = new Map<string, Wish>();

  constructor(tickets: Tickets) {
    this.tickets = tickets;
  }

  /** Returns `null` while an odd of the ticket is closed. */
  offerFor(ticket: Ticket): CashOutOffer | null {
    if (ticket.state !== 'open' || ticket.paidFrom !== 'balance' || ticket.isBetBuilder) return null;
    const values = new Map<TicketTip, number>();
    for (const { match, tips } of matchesOf(ticket.terms)) {
      for (const tip of tips) {
        const value = this.valueNow(match, tip);
        if (value === null) return null;
        values.set(tip, value);
      }
    }
    const { count, sum } = combine(ticket.terms.systems, (tip) => values.get(tip)!);
    const { highestWin } = this.tickets.rulesFor(ticket);
    const worth = (ticket.terms.stake / count) * sum * (1 - OPERATOR_SHARE);
    const amount = cents(Math.min(worth, highestWin));
    if (!amount) return null;
    const offer = { ticket, token: randomUUID(), amount, until: Date.now() + OFFER_STANDS };
    for (const [token, { until }] of this.shown) if (until < Date.now()) this.shown.delete(token);
    this.shown.set(offer.token, offer);
    return offer;
  }

  /** Requests a cash-out. Returns how it continues, or `null` if it isn't possible. Works only once per uuid. */
  ask(ticket: Ticket, uuid: string, token: string | null, scripted?: CashOutWay): CashOutWay | null {
    const known = this.wishes.get(uuid);
    if (known) return ticket.state === 'cashed-out' ? 'pay' : 'none';
    const now = this.offerFor(ticket);
    if (this.isWanted(ticket) || !now) return null;
    const seen = this.shown.get(token ?? '');
    const isSeen = seen?.ticket === ticket && seen.until > Date.now();
    const offer = isSeen ? seen : now;

    const isDecided = offer.amount > this.tickets.rulesFor(ticket).highestFreeCashOut;
    const way = scripted ?? (isSeen ? (isDecided ? 'approve' : 'pay') : 'offer');
    const wish: Wish = { ticket, proposal: null };
    this.wishes.set(uuid, wish);
    if (way === 'pay') this.pay(wish, offer.amount);
    else if (way === 'none') this.timers.after(ANSWER_AWAITED, () => this.wishes.delete(uuid));
    else this.timers.after(THINKING, () => this.goOn(way, uuid, wish, offer));
    return way;
  }

  /** Whether there is already a request for this ticket. */
  isWanted(ticket: Ticket): boolean {
    return [...this.wishes.values()].some((wish) => wish.ticket === ticket);
  }

  /** The user accepts or rejects an offer. Returns `false` if the offer has expired. */
  answer(uuid: string, isAccepted: boolean): boolean {
    const wish = this.wishes.get(uuid);
    if (!wish?.proposal || wish.ticket.state !== 'open') return false;
    if (isAccepted) this.pay(wish, wish.proposal.amount);
    else {
      this.wishes.delete(uuid);
      this.tickets.tell(wish.ticket, 'PREPAYMENT_CONFIRM_DENIED', { prepaymentUuid: uuid });
    }
    return true;
  }

  ownerOf(uuid: string): Ticket['owner'] {
    return this.wishes.get(uuid)?.ticket.owner ?? null;
  }

  reset(): void {
    this.timers.clear();
    this.wishes.clear();
    this.shown.clear();
  }

  private goOn(way: CashOutWay, uuid: string, wish: Wish, { amount }: CashOutOffer): void {
    const { ticket } = wish;
    const tell = (type: string, details = {}) =>
      this.tickets.tell(ticket, type, { prepaymentUuid: uuid, ...details });
    if (way === 'deny' || ticket.state !== 'open') {
      this.wishes.delete(uuid);
      tell('PREPAYMENT_DENIED');
    } else if (way === 'approve') {
      tell('PREPAYMENT_APPROVED');
      this.timers.after(THINKING, () =>
        ticket.state === 'open' ? this.pay(wish, amount) : tell('PREPAYMENT_DENIED'),
      );
    } else {
      const until = Date.now() + ANSWER_AWAITED;
      wish.proposal = { token: uuid, amount, until };
      tell('PREPAYMENT_CONFIRM_REQUIRED', { proposedPayout: amount, requestDeadline: until });
      this.timers.after(ANSWER_AWAITED, () => {
        if (ticket.state !== 'open' || !this.wishes.delete(uuid)) return;
        tell('PREPAYMENT_CONFIRM_EXPIRED');
      });
    }
  }

  private pay(wish: Wish, amount: number): void {
    wish.proposal = null;
    this.tickets.payOut(wish.ticket, 'cashed-out', amount);
  }

  /** Settled tips count with their result, open ones with their original odd divided by the current one. */
  private valueNow(match: Fixture, tip: TicketTip): number | null {
    if (tip.result !== RESULTS.UNDECIDED) return valueOf(tip);
    const isLive = !this.tickets.odds.isOpen(match, false);
    const now = this.tickets.odds.of(match, tip, isLive);
    return now && tip.odd / now;
  }
}
