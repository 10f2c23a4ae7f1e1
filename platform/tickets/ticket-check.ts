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
import { RESULTS, type Terms, type TicketMatch, type TicketTip, matchesOf } from './ticket.ts';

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
  const played = slip.systems.flatMap(({ matches }) => matches);
  if (slip.payin < rules.lowestStake) return REFUSALS.stakeTooLow(slip.payin, amountText(rules.lowestStake));
  if (slip.payin > rules.highestStake)
    return REFUSALS.stakeTooHigh(slip.payin, amountText(rules.highestStake));
  if (played.length > rules.maxMatches) return REFUSALS.tooManyMatches(rules.maxMatches);

  const faults = new Map<number, readonly Refusal[]>();
  const matches = new Map<SlipMatch, TicketMatch>();
  for (const [place, slipMatch] of played.entries()) {
    const { code, tipTypes } = slipMatch;
    const match = offer.byCode(code);
    const isOpen = match && tipTypes.every(({ live }) => odds.isOpen(match, live));
    if (!isOpen) return REFUSALS.matchClosed(place + 1, code);
    const isTwice = played.findIndex((other) => other.code === code) < place;
    if (isTwice && !slip.isBetBuilder) return REFUSALS.matchTwice(place + 1, code);
    const maxTips = tipTypes.some(({ live }) => live) ? MAX_LIVE_TIPS : MAX_TIPS;
    if (tipTypes.length > maxTips) return REFUSALS.tooManyTips(maxTips, code);

    const tips = tipTypes.map((tip) => tipOf(match, tip, offer, odds));
    const wrong = tipTypes.flatMap((tip, i): Refusal[] => {
      const currentOdd = tips[i]?.odd;
      if (!currentOdd) return [REFUSALS.oddClosed(place + 1, code)];
      const isAsPlayed = acceptsChanges || currentOdd === tip.odd;
      return isAsPlayed ? [] : [REFUSALS.oddChanged(place + 1, code, tip.odd, currentOdd, codeOf(tip))];
    });
    if (wrong.length) faults.set(code, wrong);
    matches.set(slipMatch, { match, tips: tips.filter((tip) => tip !== null) });
  }
  if (faults.size) return { ...[...faults.values()][0]![0]!, byMatch: faults };

  const systems = slip.systems.map((system) => ({
    hits: system.hits,
    matches: system.matches.map((match) => matches.get(match)!),
  }));
  const { count } = combine(systems, () => 1);
  if (count > rules.maxCombinations) return REFUSALS.tooManyCombinations(rules.maxCombinations);
  return { stake: roundToCents(slip.payin), systems };
}

/** The highest stake also limits what a user can stake on a match with all open tickets together. */
export function matchStakeRefusal(
  terms: Terms,
  others: readonly Terms[],
  { highestStake }: BetRules,
): Refusal | null {
  for (const { match } of matchesOf(terms)) {
    const before = others.filter((other) => matchesOf(other).some((one) => one.match.id === match.id));
    const staked = before.reduce((all, { stake }) => all + stake, terms.stake);
    if (staked > highestStake) return REFUSALS.tooMuchOnMatch(amountText(highestStake), match.code);
  }
  return null;
}

/** Live tips have their code in another field. */
const codeOf = ({ live, liveBetPickCode, code }: SlipTip) => (live && liveBetPickCode) || code;

function tipOf(match: Fixture, tip: SlipTip, offer: Offer, odds: CurrentOdds): TicketTip | null {
  const code = codeOf(tip);
  const market = SPORT_MARKETS[match.sport]!.all.find(
    ({ viewOf, tips }) => !viewOf && tips.some((other) => other.code === code),
  );
  if (!market) return null;
  const place = market.tips.findIndex((other) => other.code === code);
  const line = tip.specialValue ?? NO_LINE;
  // In the short format of odds, clients get special values without a name: "2.5" instead of "total=2.5".
  const specialValue =
    offer.oddsOf(match).find((other) => other.market === market && specifierValue(other) === line)
      ?.specialValue ?? line;
  const odd = odds.of(match, { market, place, specialValue }, tip.live);
  return odd === null
    ? null
    : {
        market,
        place,
        specialValue,
        isLive: tip.live,
        betPickGroupId: tip.betPickGroupId ?? null,
        odd,
        result: RESULTS.UNDECIDED,
      };
}
