import { matchesOf } from '../../account/push-messages/result-topics';
import type { ITicket, ITicketMatch } from './played-ticket';

/** Whether a played ticket has a match that can be bet on again, or its matches are not known. */
export function isCopyable(ticket: ITicket, now: number): boolean {
  const matches = matchesOf(ticket);
  if (ticket.ticketType === 'VBET' || (ticket.betBuilder && matches.length)) return false;
  return !matches.length || matches.some((match) => !hasBegun(match, now));
}

/**
 * Whether a played match can't be bet on any more. The first tip tells whether it was played live; matches
 * without tips don't count.
 */
export function hasBegun({ ticketStatusTipType, status, kickOffTime }: ITicketMatch, now: number): boolean {
  const first = ticketStatusTipType?.[0];
  if (!first) return false;
  return first.live ? status !== 0 && status !== 6 : !!kickOffTime && kickOffTime < now;
}
