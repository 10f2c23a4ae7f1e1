import { matchesOf } from '../../account/push-messages/result-topics';
import type { ITicket, ITicketMatch, ITicketTip } from './played-ticket';

/** What an operator changed on a ticket. */
export interface TicketChanges {
  isOddChanged(match: ITicketMatch, tip: ITicketTip): boolean;
  isSpecialChanged(match: ITicketMatch, tip: ITicketTip): boolean;
  readonly isStakeChanged: boolean;
  readonly isMatchCountChanged: boolean;
  readonly removedMatches: ReadonlySet<number>;
}

export type TicketChangeText =
  | 'ticket.authTicket.odd_change'
  | 'ticket.authTicket.special_change'
  | 'ticket.authTicket.payin_change'
  | 'ticket.authTicket.match_size_change';

export function changesBetween(played: ITicket, changed: ITicket): TicketChanges {
  const playedTips = new Map(
    matchesOf(played).flatMap((match) =>
      (match.ticketStatusTipType ?? []).map((tip) => [keyOf(match, tip), tip] as const),
    ),
  );
  const differs = (field: 'odd' | 'special') => (match: ITicketMatch, tip: ITicketTip) => {
    const before = playedTips.get(keyOf(match, tip));
    return !!before && (before[field] ?? null) !== (tip[field] ?? null);
  };
  return {
    isOddChanged: differs('odd'),
    isSpecialChanged: differs('special'),
    isStakeChanged: played.payIn !== changed.payIn,
    isMatchCountChanged: keptMatches(played) !== keptMatches(changed),
    removedMatches: new Set(
      matchesOf(changed)
        .filter(({ deleted }) => deleted)
        .map(({ code }) => code),
    ),
  };
}

const keyOf = ({ code }: ITicketMatch, tip: ITicketTip) => `${tip.code}-${code}`;
const keptMatches = (ticket: ITicket) => matchesOf(ticket).filter(({ deleted }) => !deleted).length;
