import type { ITicket, ITicketMatch } from './played-ticket';

/** Whether a played ticket has a match that can be bet on again, or its matches are not known. */
export function isCopyable({ ticketType, betBuilder, ticketStatusSystem }: ITicket, now: number): boolean {
  const matches = ticketStatusSystem?.flatMap((system) => system.ticketStatusMatch ?? []) ?? [];
  if (ticketType === 'VBET' || (betBuilder && matches.length)) return false;
  return !matches.length || matches.some((match) => !isClosed(match, now));
}

function isClosed({ ticketStatusTipType, status, kickOffTime }: ITicketMatch, now: number): boolean {
  const first = ticketStatusTipType?.[0];
  if (!first) return false;
  return first.live ? status !== 0 && status !== 6 : !!kickOffTime && kickOffTime < now;
}
