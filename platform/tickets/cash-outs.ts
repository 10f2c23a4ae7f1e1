import { randomUUID } from 'node:crypto';
import { roundToCents } from '../accounts/amounts.ts';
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
export type CashOutDecision = 'pay' | 'approve' | 'offer' | 'deny' | 'none';

/** Set by tests: how the next requests continue. */
export interface CashOutScenario {
  readonly times?: number;
  readonly action: CashOutDecision;
}

interface CashOutRequest {
  readonly ticket: Ticket;
  /** Offer that the user has to accept or reject. */
  proposal: CashOutOffer | null;
}

const OPERATOR_SHARE = 0.08;
/**
 * The user gets the amount that was shown, if they ask for it within this time and the ticket is still worth at
 * least this share of it. After a goal it may be worth much less.
 */
const OFFER_VALIDITY = 20_000;
const MIN_SHARE = 0.8;
const ANSWER_TIMEOUT = 30_000;
const DECISION_DELAY = 2000;

/** Handles cash-outs: the operator buys back open tickets. */
export class CashOuts {
  private readonly tickets: Tickets;
  private readonly timers = new Timers();
  /** Offers that were shown to users, by token. */
  private readonly shown = new Map<string, CashOutOffer & { readonly ticket: Ticket }>();
  private readonly requests = new Map<string, CashOutRequest>();

  constructor(tickets: Tickets) {
    this.tickets = tickets;
  }

  /** Returns `null` if the ticket can't be cashed out, or while one of its odds is closed. */
  offerFor(ticket: Ticket): CashOutOffer | null {
    if (ticket.state !== 'open' || ticket.paidFrom !== 'balance' || ticket.isBetBuilder) return null;
    const values = new Map<TicketTip, number | null>();
    for (const { match, tips } of matchesOf(ticket.terms)) {
      for (const tip of tips) values.set(tip, this.valueNow(match, tip));
    }
    if ([...values.values()].includes(null)) return null;
    const { count, sum } = combine(ticket.terms.systems, (tip) => values.get(tip)!);
    const { highestWin } = this.tickets.rulesFor(ticket);
    const worth = (ticket.terms.stake / count) * sum * (1 - OPERATOR_SHARE);
    const amount = roundToCents(Math.min(worth, highestWin));
    if (!amount) return null;
    const offer = { ticket, token: randomUUID(), amount, until: Date.now() + OFFER_VALIDITY };
    for (const [token, { until }] of this.shown) if (until < Date.now()) this.shown.delete(token);
    this.shown.set(offer.token, offer);
    return offer;
  }

  /** Requests a cash-out. Returns how it continues, or `null` if it isn't possible. Works only once per uuid. */
  requestCashOut(
    ticket: Ticket,
    uuid: string,
    token: string | null,
    scripted?: CashOutDecision,
  ): CashOutDecision | null {
    const known = this.requests.get(uuid);
    if (known) return ticket.state === 'cashed-out' ? 'pay' : 'none';
    const currentOffer = this.offerFor(ticket);
    if (this.isRequested(ticket) || !currentOffer) return null;
    const seen = this.shown.get(token ?? '');
    const isValid =
      seen?.ticket === ticket && seen.until > Date.now() && currentOffer.amount >= MIN_SHARE * seen.amount;
    const offer = isValid ? seen : currentOffer;

    const decision = scripted ?? (isValid ? this.usualDecision(ticket, offer.amount) : 'offer');
    const request: CashOutRequest = { ticket, proposal: null };
    this.requests.set(uuid, request);
    if (decision === 'pay') this.pay(request, offer.amount);
    else if (decision === 'none') this.timers.after(ANSWER_TIMEOUT, () => this.requests.delete(uuid));
    else this.timers.after(DECISION_DELAY, () => this.continueRequest(decision, uuid, request, offer));
    return decision;
  }

  /** Whether there is already a request for this ticket. */
  isRequested(ticket: Ticket): boolean {
    return [...this.requests.values()].some((request) => request.ticket === ticket);
  }

  /** The user accepts or rejects an offer. Returns `false` if the offer has expired. */
  answer(uuid: string, isAccepted: boolean): boolean {
    const request = this.requests.get(uuid);
    if (!request?.proposal || request.ticket.state !== 'open') return false;
    if (isAccepted) this.pay(request, request.proposal.amount);
    else {
      this.requests.delete(uuid);
      this.tickets.notify(request.ticket, 'PREPAYMENT_CONFIRM_DENIED', { prepaymentUuid: uuid });
    }
    return true;
  }

  ownerOf(uuid: string): Ticket['owner'] {
    return this.requests.get(uuid)?.ticket.owner ?? null;
  }

  reset(): void {
    this.timers.clear();
    this.requests.clear();
    this.shown.clear();
  }

  private usualDecision(ticket: Ticket, amount: number): CashOutDecision {
    return amount > this.tickets.rulesFor(ticket).highestAutomaticCashOut ? 'approve' : 'pay';
  }

  private continueRequest(
    decision: CashOutDecision,
    uuid: string,
    request: CashOutRequest,
    { amount }: CashOutOffer,
  ): void {
    const { ticket } = request;
    const notify = (type: string, details = {}) =>
      this.tickets.notify(ticket, type, { prepaymentUuid: uuid, ...details });
    if (decision === 'deny' || ticket.state !== 'open') {
      this.requests.delete(uuid);
      notify('PREPAYMENT_DENIED');
    } else if (decision === 'approve') {
      notify('PREPAYMENT_APPROVED');
      this.timers.after(DECISION_DELAY, () =>
        ticket.state === 'open' ? this.pay(request, amount) : notify('PREPAYMENT_DENIED'),
      );
    } else {
      const until = Date.now() + ANSWER_TIMEOUT;
      request.proposal = { token: uuid, amount, until };
      notify('PREPAYMENT_CONFIRM_REQUIRED', { proposedPayout: amount, requestDeadline: until });
      this.timers.after(ANSWER_TIMEOUT, () => {
        if (ticket.state !== 'open' || !this.requests.delete(uuid)) return;
        notify('PREPAYMENT_CONFIRM_EXPIRED');
      });
    }
  }

  private pay(request: CashOutRequest, amount: number): void {
    request.proposal = null;
    this.tickets.payOut(request.ticket, 'cashed-out', amount);
  }

  /** Settled tips count with their result, open ones with their original odd divided by the current one. */
  private valueNow(match: Fixture, tip: TicketTip): number | null {
    if (tip.result !== RESULTS.UNDECIDED) return valueOf(tip);
    const isLive = !this.tickets.odds.isOpen(match, false);
    const currentOdd = this.tickets.odds.of(match, tip, isLive);
    return currentOdd && tip.odd / currentOdd;
  }
}
