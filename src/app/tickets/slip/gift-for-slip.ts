import type { Gift } from '../../account/promotions/gift';
import type { Ticket } from './ticket';
import type { TicketMatch } from './ticket-match';

/** Returns the first gift that can pay the stake of this slip. */
export function giftForSlip(gifts: readonly Gift[] | null | undefined, ticket: Ticket): Gift | null {
  const matches = ticket.getMatchesAsArray();
  const isUsable = ({ status, giftType, amount, minTotalOdd }: Gift) =>
    status === 'ACTIVATED' &&
    giftType === 'BT' &&
    amount != null &&
    (ticket.maxOdd ?? 0) >= (minTotalOdd ?? 0);
  return gifts?.find((gift) => isUsable(gift) && isValidForMatches(gift, matches)) ?? null;
}

/** Checks what the gift is limited to: a match, a league, a list of leagues, or only a round of the offer. */
function isValidForMatches(
  { matchCode, leagueId, leagueIdsToken, round }: Gift,
  matches: readonly TicketMatch[],
): boolean {
  const isInRound = (match: TicketMatch) => !round || match.round === round;
  if (matches.length === 1 && matches[0]!.code === matchCode && isInRound(matches[0]!)) return true;
  if (leagueId != null) {
    return matches.every((match) => match.leagueId === leagueId && isInRound(match));
  }
  if (leagueIdsToken != null) {
    const leagues = leagueIdsToken.split('#');
    return matches.every((match) => leagues.includes(String(match.leagueId)));
  }
  return matchCode == null && matches.every(isInRound);
}
