import type { Account } from '../accounts/accounts.ts';
import { roundToCents } from '../accounts/amounts.ts';
import { REFUSALS, type Refusal } from './refusals.ts';
import type { Slip } from './slip.ts';
import { type Authorisation, type Terms, type Ticket, matchesOf, tipsOf } from './ticket.ts';
import type { PayInOptions, Tickets } from './tickets.ts';
import { Timers } from '../timers.ts';

/** The operator's decision on a ticket. */
export type Decision =
  | { readonly action: 'accept' | 'deny' | 'try-again' | 'none' }
  | {
      readonly action: 'change';
      readonly stake?: number;
      /** New odds, and matches to be removed, both by match code. */
      readonly odds?: Readonly<Record<string, number>>;
      readonly without?: readonly number[];
    };

/**
 * The operator decides on stakes from this multiple of the lowest stake. They accept up to twice as much, and
 * reduce higher stakes to that.
 */
const HIGH_STAKE = 250;
const DECISION_DELAY = 3000;

/** Places bets. High stakes need the operator's approval. */
export class PayIns {
  private readonly tickets: Tickets;
  private readonly timers = new Timers();

  constructor(tickets: Tickets) {
    this.tickets = tickets;
  }

  /** Sending a slip with the same uuid again doesn't create a second ticket. */
  payIn(owner: Account, slip: Slip, options: PayInOptions, scripted?: Decision): Ticket | Refusal {
    const known = this.tickets.byUuid(slip.uuid);
    if (known) return known.owner === owner ? known : REFUSALS.unreadable();
    const ticket = this.tickets.createTicket(owner, slip, options);
    if ('messageCode' in ticket) return ticket;

    const highStake = HIGH_STAKE * this.tickets.rulesFor(ticket).lowestStake;
    const isHigh = ticket.paidFrom !== 'gift' && ticket.terms.stake >= highStake;
    if (scripted || isHigh) this.requestApproval(ticket, scripted ?? usualDecision(ticket, 2 * highStake));
    else this.tickets.open(ticket);
    return ticket;
  }

  decide(ticket: Ticket, decision: Decision): void {
    if (ticket.state !== 'waiting') return;
    switch (decision.action) {
      case 'accept':
        return this.accept(ticket);
      case 'deny':
        return this.refuse(ticket, { authStatusType: 5, authTicketStatus: 1 }, 'PAYIN_DENIED');
      case 'try-again':
        return this.refuse(ticket, { authStatusType: 1, authTicketStatus: 2 }, 'PAYIN_DENIED_TRY_AGAIN');
      case 'change':
        return this.propose(ticket, applyChanges(ticket.terms, decision));
    }
  }

  /**
   * The user accepts or rejects changed terms. Returns `false` if it's too late for that. If a match has begun
   * meanwhile, the ticket is refused.
   */
  answer(ticket: Ticket, isAccepted: boolean): boolean {
    const proposal = ticket.state === 'proposed' && ticket.authorisation?.proposal;
    if (!proposal) return false;
    const isTooLate = isAccepted && this.hasMatchBegun(proposal);
    if (isAccepted && !isTooLate) this.accept(ticket, proposal);
    else this.rejectProposal(ticket, true);
    return !isTooLate;
  }

  reset(): void {
    this.timers.clear();
  }

  /** Whether a match with tips from before kick-off has begun. */
  private hasMatchBegun(terms: Terms): boolean {
    return matchesOf(terms).some(
      ({ match, tips }) => !tips[0]!.isLive && !this.tickets.odds.isOpen(match, false),
    );
  }

  /** The operator makes the given decision after a short delay. */
  private requestApproval(ticket: Ticket, decision: Decision): void {
    ticket.authorisation = { authStatusType: 0, authTicketStatus: 0 };
    if (decision.action !== 'none') this.timers.after(DECISION_DELAY, () => this.decide(ticket, decision));
  }

  private accept(ticket: Ticket, terms?: Terms): void {
    ticket.authorisation = { ...ticket.authorisation, authStatusType: 1, authTicketStatus: 1 };
    this.tickets.open(ticket, terms);
  }

  private refuse(ticket: Ticket, authorisation: Authorisation, type: string | null): void {
    ticket.authorisation = { ...ticket.authorisation, ...authorisation };
    this.tickets.refuse(ticket);
    if (type) this.tickets.notify(ticket, type, { authTicketStatus: authorisation.authTicketStatus });
  }

  private propose(ticket: Ticket, proposal: Terms): void {
    const { minutesToAnswer, secondsToAnswerLive } = this.tickets.rulesFor(ticket);
    const isLive = tipsOf(ticket.terms).some((tip) => tip.isLive);
    const timeout = isLive ? 1000 * secondsToAnswerLive : 60_000 * minutesToAnswer;
    ticket.state = 'proposed';
    ticket.authorisation = {
      authStatusType: 6,
      authTicketStatus: 0,
      proposal,
      until: Date.now() + timeout,
    };
    this.timers.after(timeout, () => ticket.state === 'proposed' && this.rejectProposal(ticket, false));
    this.tickets.notify(ticket, 'TICKET_ACCEPTED_WITH_CHANGES', { authTicketStatus: 0 });
  }

  private rejectProposal(ticket: Ticket, approvedByIUser: boolean): void {
    const authorisation = { authStatusType: 6, authTicketStatus: 2, approvedByIUser } as const;
    // Users who reject the terms themselves need no notification.
    this.refuse(ticket, authorisation, approvedByIUser ? null : 'TICKET_CONFIRM_TIMEOUT');
  }
}

function usualDecision({ terms }: Ticket, highest: number): Decision {
  return terms.stake <= highest ? { action: 'accept' } : { action: 'change', stake: highest };
}

function applyChanges(
  { stake, systems }: Terms,
  change: Extract<Decision, { readonly action: 'change' }>,
): Terms {
  const { odds = {}, without = [] } = change;
  return {
    stake: roundToCents(change.stake ?? stake),
    systems: systems.flatMap(({ hits, matches }) => {
      const left = matches
        .filter(({ match }) => !without.includes(match.code))
        .map(({ match, tips }) => ({
          match,
          tips: tips.map((tip) => ({ ...tip, odd: odds[match.code] ?? tip.odd })),
        }));
      const fitting = [...new Set(hits.map((hit) => Math.min(hit, left.length)))];
      return left.length ? [{ hits: fitting, matches: left }] : [];
    }),
  };
}
