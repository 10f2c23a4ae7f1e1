/*
 * Decides whether a parsed slip can become a ticket. `termsFor` checks the limits of the whole
 * slip first, then each match and its tips against the offer and the current odds, and finally the
 * number of combinations. The result is either terms with current odds or a refusal.
 * `matchStakeRefusal` needs those finished terms and compares them with the tickets that are still
 * unsettled.
 */
import { amountText, roundToCents } from '../accounts/amounts.ts';
import type { Fixture } from '../offer/fixture.ts';
import { NO_LINE } from '../offer/markets/market.ts';
import { SPORT_MARKETS } from '../offer/markets/sport-markets.ts';
import { specifierValue } from '../offer/match-record.ts';
import type { Offer } from '../offer/offer.ts';
import type { BetRules } from './bet-rules.ts';
import { combine } from './combinations.ts';
import type { CurrentOdds } from './current-odds.ts';
import { REFUSALS, type Refusal } from './refusals.ts';
import type { Slip, SlipMatch, SlipTip } from './slip.ts';
import { RESULTS, type Terms, type Ticket, type TicketMatch, type TicketTip, matchesOf } from './ticket.ts';

const MAX_TIPS = 8;
const MAX_LIVE_TIPS = 1;

/** Returns the terms on which a slip is accepted, or the reason why it is refused. */
export function termsFor(
  slip: Slip,
  rules: BetRules,
  offer: Offer,
  odds: CurrentOdds,
  acceptsChanges: boolean,
): Terms | Refusal {
  // Matches of all systems are counted together, and each selection of a bet builder slip counts
  // as one match here.
  const played = slip.systems.flatMap(({ matches }) => matches);
  if (slip.payin < rules.lowestStake) return REFUSALS.stakeTooLow(slip.payin, amountText(rules.lowestStake));
  if (slip.payin > rules.highestStake)
    return REFUSALS.stakeTooHigh(slip.payin, amountText(rules.highestStake));
  if (played.length > rules.maxMatches) return REFUSALS.tooManyMatches(rules.maxMatches);

  // Faults in odds are collected so that the client can be told about all affected matches at
  // once. A closed match, a repeated match or too many tips ends the check immediately.
  const faults = new Map<number, readonly Refusal[]>();
  // The key is the slip's own object, not the match code, because a bet builder slip has several
  // entries with the same code.
  const matches = new Map<SlipMatch, TicketMatch>();
  for (const [i, slipMatch] of played.entries()) {
    const { code, tipTypes } = slipMatch;
    const position = i + 1;
    const match = offer.byCode(code);
    const isOpen = match && tipTypes.every(({ live }) => odds.isOpen(match, live));
    if (!isOpen) return REFUSALS.matchClosed(position, code);
    const isTwice = played.slice(0, i).some((other) => other.code === code);
    if (isTwice && !slip.isBetBuilder) return REFUSALS.matchTwice(position, code);
    // One live tip lowers the limit for the whole match: eight tips before the match pass, but one
    // live tip together with one other is refused.
    const maxTips = tipTypes.some(({ live }) => live) ? MAX_LIVE_TIPS : MAX_TIPS;
    if (tipTypes.length > maxTips) return REFUSALS.tooManyTips(maxTips, code);

    const tips: TicketTip[] = [];
    const wrong: Refusal[] = [];
    for (const slipTip of tipTypes) {
      const tip = tipOf(match, slipTip, offer, odds);
      // The tip carries the current odd, not the one from the slip. A bet builder selection sent
      // without an odd has 0, which never equals a current odd, so it passes only with
      // `acceptsChanges`.
      if (!tip) wrong.push(REFUSALS.oddClosed(position, code));
      else if (acceptsChanges || tip.odd === slipTip.odd) tips.push(tip);
      else wrong.push(REFUSALS.oddChanged(position, code, slipTip.odd, tip.odd, codeOf(slipTip)));
    }
    if (wrong.length) faults.set(code, wrong);
    matches.set(slipMatch, { match, tips });
  }
  const [firstFault] = [...faults.values()].flat();
  if (firstFault) return { ...firstFault, byMatch: faults };

  // The systems keep the order and grouping of the slip. The lookup can't fail, since the loop has
  // either stored each match or returned.
  const systems = slip.systems.map((system) => ({
    hits: system.hits,
    matches: system.matches.map((match) => matches.get(match)!),
  }));
  const { count } = combine(systems, () => 1);
  if (count > rules.maxCombinations) return REFUSALS.tooManyCombinations(rules.maxCombinations);
  return { stake: roundToCents(slip.payin), systems };
}

/** The highest stake also limits what a user can stake on a match with all unsettled tickets together. */
export function matchStakeRefusal(
  terms: Terms,
  unsettled: readonly Ticket[],
  { highestStake }: BetRules,
): Refusal | null {
  for (const { match } of matchesOf(terms)) {
    const onMatch = unsettled.filter((ticket) =>
      matchesOf(ticket.terms).some((other) => other.match.id === match.id),
    );
    // The full stake counts for each match of a ticket and isn't divided among them. With a limit
    // of 100 and unsettled tickets of 30 and 50 on the match, a new stake of 20 passes and 21 is
    // refused.
    const staked = onMatch.reduce((all, ticket) => all + ticket.terms.stake, terms.stake);
    if (staked > highestStake) return REFUSALS.tooMuchOnMatch(amountText(highestStake), match.code);
  }
  return null;
}

/** Live tips have their code in another field. */
const codeOf = ({ live, liveBetPickCode, code }: SlipTip) => (live && liveBetPickCode) || code;

/** Returns `null` if the tip is closed or doesn't exist. */
function tipOf(match: Fixture, tip: SlipTip, offer: Offer, odds: CurrentOdds): TicketTip | null {
  const code = codeOf(tip);
  const market = SPORT_MARKETS[match.sport]!.all.find(
    ({ viewOf, tips }) => !viewOf && tips.some((other) => other.code === code),
  );
  // An unknown code ends here, before any odds are read. Markets with `viewOf` are skipped in the
  // search, so a code found only in such a market counts as unknown too.
  if (!market) return null;
  const tipIndex = market.tips.findIndex((other) => other.code === code);
  const line = tip.specialValue ?? NO_LINE;
  // In the short format of odds, clients get special values without a name: "2.5" instead of "total=2.5".
  const specialValue =
    offer.oddsOf(match).find((other) => other.market === market && specifierValue(other) === line)
      ?.specialValue ?? line;
  const odd = odds.of(match, { market, tipIndex, specialValue }, tip.live);
  if (!odd) return null;
  return {
    market,
    tipIndex,
    specialValue,
    isLive: tip.live,
    betPickGroupId: tip.betPickGroupId ?? null,
    odd,
    result: RESULTS.UNDECIDED,
  };
}
