import type { Gift } from '../../account/promotions/gift';
import type { Ticket } from './ticket';
import type { TicketMatch } from './ticket-match';

/** The first gift that can give this slip its stake. */
export function giftForSlip(gifts: readonly Gift[] | null | undefined, ticket: Ticket): Gift | null {
  const matches = ticket.getMatchesAsArray();
  const mayFit = ({ status, giftType, amount, minTotalOdd }: Gift) =>
    status === 'ACTIVATED' &&
    giftType === 'BT' &&
    amount != null &&
    !((minTotalOdd ?? 0) > (ticket.maxOdd ?? 0));
  return gifts?.find((gift) => mayFit(gift) && isTiedTo(gift, matches)) ?? null;
}

/** A gift is tied to a match, a league, one of several leagues, or only to a round of the offer. */
function isTiedTo(
  { matchCode, leagueId, leagueIdsToken, round }: Gift,
  matches: readonly TicketMatch[],
): boolean {
  const isInRound = (match: TicketMatch) => !round || match.round === round;
  if (matchCode != null) {
    const [match, ...others] = matches;
    if (match && !others.length && match.code === matchCode && isInRound(match)) return true;
  }
  if (leagueId != null) {
    return matches.every((match) => match.leagueId === leagueId && isInRound(match));
  }
  if (leagueIdsToken != null) {
    const leagues = leagueIdsToken.split('#');
    return matches.every((match) => leagues.includes(String(match.leagueId)));
  }
  return matchCode == null && matches.every(isInRound);
}
