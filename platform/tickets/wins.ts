/*
 * Calculates what a ticket can win, or has won, from its stake, its odds and the bet rules.
 * `combine` supplies the number of combinations and their odds, the stake is split evenly among
 * them, and then bonus, limit and tax are applied in that order. The `valueOf` argument decides
 * between the two uses: by default every tip counts with its odd, while settlement passes a
 * function that reflects the results.
 */
import { roundToCents } from '../accounts/amounts.ts';
import type { BetRules } from './bet-rules.ts';
import { combine } from './combinations.ts';
import { type Terms, type TicketMatch, type TicketTip, matchesOf } from './ticket.ts';

/** Possible or actual win of a ticket. Wins include the bonus, and are before tax. */
export interface Wins {
  readonly combinations: number;
  readonly minOdd: number;
  readonly maxOdd: number;
  /**
   * Already cut down to what fits below the highest win.
   */
  readonly bonus: number;
  readonly minWin: number;
  readonly maxWin: number;
  readonly minTax: number;
  readonly maxTax: number;
}

/** Taxable part of a win, by type of tax. */
const TAXED: Readonly<Record<string, (win: number, stake: number, untaxed: number) => number>> = {
  // Taxes the profit, so a win of 200 on a stake of 100 has 100 taxable.
  MK2: (win, stake) => win - stake,
  SR: (win, _, untaxed) => win - untaxed,
};

export function winsOf(
  terms: Terms,
  rules: BetRules,
  valueOf: (tip: TicketTip) => number = ({ odd }) => odd,
): Wins {
  const { count, sum, least } = combine(terms.systems, valueOf);
  const perCombination = terms.stake / count;
  const bare = perCombination * sum;
  // The strictest limit among the matches holds for the whole ticket.
  const highest = Math.min(...matchesOf(terms).map((match) => highestWinOn(match, terms, rules)));
  // Only a ticket with a single combination earns a bonus. If no match counts, the index is -1 and
  // the missing entry becomes 0.
  const percent = count === 1 ? (rules.bonusPercents[bonusMatches(terms, rules, valueOf) - 1] ?? 0) : 0;
  // The outer `Math.max` keeps the bonus from going negative when the bare win already exceeds the
  // limit.
  const bonus = Math.max(0, Math.min((bare * percent) / 100, highest - bare));
  const winOf = (odds: number) => roundToCents(Math.min(perCombination * odds + bonus, highest));
  const [minWin, maxWin] = [winOf(least), winOf(sum)];
  return {
    combinations: count,
    minOdd: least,
    maxOdd: sum,
    bonus: roundToCents(bonus),
    minWin,
    maxWin,
    minTax: taxOn(minWin, terms.stake, rules),
    maxTax: taxOn(maxWin, terms.stake, rules),
  };
}

function highestWinOn({ match, tips }: TicketMatch, terms: Terms, rules: BetRules): number {
  // One live tip anywhere on the ticket switches every match without a limit of its own tier to
  // the live limit.
  const isLive = matchesOf(terms).some((other) => other.tips.some((tip) => tip.isLive));
  const ofRisk = tips[0]!.isLive ? undefined : rules.highestWinByRisk.get(match.league.tier);
  return ofRisk ?? (isLive ? rules.highestLiveWin : rules.highestWin);
}

/**
 * A match counts once, however many of its tips qualify.
 */
function bonusMatches(terms: Terms, rules: BetRules, valueOf: (tip: TicketTip) => number): number {
  const counts = (tip: TicketTip) =>
    valueOf(tip) >= rules.lowestBonusOdd && (rules.hasLiveBonus || !tip.isLive);
  return matchesOf(terms).filter(({ match, tips }) => !match.league.isAroundTheClock && tips.some(counts))
    .length;
}

function taxOn(win: number, stake: number, { taxRate, taxType, untaxedWin }: BetRules): number {
  if (!taxRate || !taxType || !win || win < untaxedWin) return 0;
  // An unknown type of tax applies to the whole win.
  const taxed = TAXED[taxType]?.(win, stake, untaxedWin) ?? win;
  // A win smaller than the stake would make the taxable part negative, hence the lower bound of 0.
  return roundToCents((Math.max(0, taxed) * taxRate) / 100);
}
