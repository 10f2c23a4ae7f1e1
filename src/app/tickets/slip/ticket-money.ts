/*
 * Turns the stake and odds of a slip into its bonus, taxes and lowest and highest win, and writes
 * the results onto the `Ticket` passed in. `recalculate` drives the work in a fixed order:
 * combinations, pay-in tax, bonus, then the wins, which are limited, rounded and taxed. Bonuses
 * come from the full stake, wins from the stake after the pay-in tax. The other public methods
 * answer questions about limits and bonuses from the figures of the last calculation.
 */
import {
  type SelectedBonusInfo,
  type ThresholdBonus,
  readThresholdBonuses,
  thresholdBonusFor,
} from './bonus-thresholds';
import type { CombinationCalculator } from './combination-calculator';
import { type SlipParameters, limitOf } from './slip-parameters';
import type { Ticket } from './ticket';
import type { TicketMatch } from './ticket-match';
import type { Tip } from './tip';
import { calculateWitholdingTax, rounded, roundingFactor } from './withholding-tax';

export const BonusScheme = {
  /** By the number of matches. */
  PAIR: 'P',
  /** By the number of matches and their lowest odd. */
  PAIR_WITH_ODDS_THRESHOLDS: 'POT',
} as const;

/**
 * `count` is the number of matches that count for the bonus. It is passed on with the percentage
 * because the happy hour bonus has its own minimum number of matches.
 */
interface Bonus {
  readonly count: number;
  readonly percent: number;
}

const NO_BONUS: Bonus = { count: 0, percent: 0 };

/**
 * Calculates the possible wins of a slip, its bonuses and taxes. They are only shown to the user before the
 * pay-in; the platform calculates its own.
 */
export class TicketMoney {
  private readonly scheme: string | null;
  private readonly hasLiveBonus: boolean;
  private readonly thresholds: ReadonlyMap<number, ThresholdBonus>;
  /**
   * Written by `bonusByThreshold` as a side effect of a calculation, so ask for it after
   * `recalculate`.
   */
  private selected: SelectedBonusInfo = { selectedThreshold: null, noOfMatches: 0 };

  constructor(
    private readonly parameters: SlipParameters,
    private readonly calculator: CombinationCalculator,
  ) {
    // The scheme must be set before `isByThreshold` is called below. Scheme and thresholds are
    // read once here, whereas limits, rates and minimum odds are read again in each calculation.
    this.scheme = parameters.getParameterValue<string>('BONUS_SCHEME');
    this.hasLiveBonus = !!parameters.getParameterValue('BONUS_PARAMETERS_LIVE');
    this.thresholds = this.isByThreshold() ? readThresholdBonuses(parameters) : new Map();
  }

  recalculate(ticket: Ticket): void {
    // Has to come first: the bonus and the wins below need the number of combinations and the
    // lowest and highest odd.
    ticket.calculateNumberOfCombinations(this.calculator);
    const stake = ticket.payin ?? 0;
    const payinTax = this.number('BET_POREZ');
    // The tax is contained in the stake, hence the division: at 5 %, a stake of 100 leaves 95.24
    // and the tax is 4.76, not 5.
    const net = payinTax > 0 ? stake / (1 + 0.01 * payinTax) : stake;
    ticket.payinTaxValue = stake - net;
    // Must run before `correctWinValue`, which adds both bonus values to the win.
    this.calculateBonus(ticket);

    const perCombination = net / ticket.noOfCombinations!;
    const minWin = this.correctWinValue(perCombination * ticket.minOdd!, ticket);
    const maxWin = this.correctWinValue(perCombination * ticket.maxOdd!, ticket);
    const isTaxed = this.number('BET_TAXRATE') > 0;
    const taxOf = (win: number) => (isTaxed ? calculateWitholdingTax(win, net, this.parameters) : 0);
    const [min, max] = [taxOf(minWin), taxOf(maxWin)];
    ticket.winTaxValue = { min, max };
    // The payout limit is applied before the tax, so the win shown can be below the limit by the
    // tax.
    ticket.minWin = minWin - min;
    ticket.maxWin = maxWin - max;
  }

  /** The highest possible win from the full stake, before taxes and without bonus. */
  getWinValue({ payin, noOfCombinations = 1, maxOdd = 1 }: Ticket): number {
    return ((payin ?? 0) / noOfCombinations) * maxOdd;
  }

  getMaxPayOut(ticket: Ticket): number {
    // A single live tip anywhere on the slip is enough to switch to the live limit.
    const isLive = ticket.getMatchesAsArray().some((match) => tipsOf(match).some((tip) => tip.isLive));
    return this.payoutLimit(ticket, isLive);
  }

  getMaxPayOutLive(ticket: Ticket): number {
    return this.payoutLimit(ticket, true);
  }

  couldHaveNextBonus(ticket: Ticket, percent: number | null | undefined): boolean {
    const win = this.getWinValue(ticket);
    // A sum equal to the limit still passes: a win of 1000 with 5 % fits a limit of 1050.
    return win + (win * (percent ?? 0)) / 100 <= this.getMaxPayOut(ticket);
  }

  getNumberOfMatchesForBonus(ticket: Ticket, smallestOdd: number): number {
    return ticket.getMatchesAsArray().filter((match) => this.countsForBonus(match, smallestOdd)).length;
  }

  getBonusMap(): ReadonlyMap<number, ThresholdBonus> {
    return this.thresholds;
  }

  getSelectedBonusInfo(): SelectedBonusInfo {
    return this.selected;
  }

  private calculateBonus(ticket: Ticket): void {
    // Bonuses need exactly one combination, so a system or a second tip on a match rules them out.
    const { count, percent } = ticket.noOfCombinations === 1 ? this.bonusOf(ticket) : NO_BONUS;
    const win = this.getWinValue(ticket);
    const bonus = (win * percent) / 100;
    // What the limit leaves above the win. With a limit of 1000 and a win of 990, a bonus of 49.50
    // is cut to 10; if the win itself exceeds the limit, the bonus is 0.
    const room = Math.max(this.getMaxPayOut(ticket) - win, 0);
    ticket.bonusPercent = percent;
    ticket.bonusValue = Math.min(bonus, room);

    const happyPercent = this.happyHourPercent(count, percent);
    ticket.happyHourBonusPercent = happyPercent;
    ticket.happyHourBonusValue = happyPercent && bonus > room ? room : (win * happyPercent) / 100;
  }

  private bonusOf(ticket: Ticket): Bonus {
    const matches = ticket.getMatchesAsArray();
    const countsLive = this.parameters.getParameterValue('BET_LIVE_HAS_BONUS') === true;
    // Also true for a slip without matches; the count is then 0 and the result `NO_BONUS`.
    const isLiveOnly = !matches.some((match) => tipsOf(match).some((tip) => !tip.isLive));
    // Checked before the scheme, so a slip of live tips uses the live table even if thresholds are
    // configured.
    if (isLiveOnly && this.hasLiveBonus && countsLive) return this.bonusByCount(matches, 'live');
    if (this.isByThreshold()) return this.bonusByThreshold(matches, countsLive);
    return this.bonusByCount(matches, countsLive ? 'all' : 'prematch');
  }

  private bonusByCount(matches: readonly TicketMatch[], which: 'all' | 'prematch' | 'live'): Bonus {
    const bar = this.number('BET_MINIMALNA_KVOTA_ZA_BONUS');
    const all = matches.filter((match) => this.countsForBonus(match, bar)).length;
    const live = matches.filter((match) => this.countsForBonus(match, bar, (tip) => tip.isLive)).length;
    // A match with a counting live tip is taken off the pre-match count, even if it also has a
    // counting pre-match tip.
    const count = { all, live, prematch: all - live }[which];
    if (count <= 0) return NO_BONUS;
    return { count, percent: this.parameters.getBonusForNumberOfMatches(count, which === 'live') ?? 0 };
  }

  private bonusByThreshold(matches: readonly TicketMatch[], countsLive: boolean): Bonus {
    // Relies on the map being in ascending order, so that its first key is the lowest threshold.
    // Without thresholds the bar is just the configured minimum odd.
    const [lowest = 0] = this.thresholds.keys();
    const bar = Math.max(lowest, this.number('BET_MINIMALNA_KVOTA_ZA_BONUS'));
    const isAllowed = (tip: Tip) => countsLive || !tip.isLive;
    const counting = matches.filter((match) => this.countsForBonus(match, bar, isAllowed));
    const count = counting.length;
    if (!count) return NO_BONUS;

    // Tips whose type has no bonus still count for the lowest odd.
    const odds = counting.flatMap(tipsOf).filter((tip) => isAllowed(tip) && tip.odd >= bar);
    // The list can't be empty here, since each counting match has at least one allowed tip at or
    // above the bar.
    const row = thresholdBonusFor(this.thresholds, Math.min(...odds.map(({ odd }) => odd)));
    this.selected = { selectedThreshold: row?.threshold ?? null, noOfMatches: count };
    // The first entry belongs to one match, hence `count - 1`. More matches than entries give 0.
    return { count, percent: row?.bonusValues[count - 1] ?? 0 };
  }

  private happyHourPercent(count: number, regularPercent: number): number {
    const minMatches = this.number('BET_MIN_MATCHES_PROMO_HAPPY_BONUS');
    // The happy hour bonus comes on top of a regular one and is off while no minimum number of
    // matches is set.
    if (!minMatches || count < minMatches || regularPercent <= 0) return 0;
    return this.parameters.getBonusHappyHour() ?? 0;
  }

  private countsForBonus(
    match: TicketMatch,
    bar: number,
    isAllowed: (tip: Tip) => boolean = () => true,
  ): boolean {
    if (match.bonusDisabled) return false;
    // One tip must meet all three conditions itself; they can't be spread over several tips of the
    // match.
    return tipsOf(match).some((tip) => tip.odd >= bar && isAllowed(tip) && !this.isDisabled(tip));
  }

  private isDisabled({ isLive, tipTypeCode }: Tip): boolean {
    const list = `DISABLED_BONUS_FOR_${isLive ? 'LIVE' : 'PREMATCH'}_TIP_TYPES`;
    const codes = this.parameters.getParameterValue<string>(list);
    // Compares whole entries as text, so the code 9 matches in "8#9" but not in "19".
    return !!codes && String(codes).split('#').includes(String(tipTypeCode));
  }

  /** Returns the lowest limit of the leagues on the slip, by their risk level, or 0 for an empty slip. */
  private payoutLimit(ticket: Ticket, isLive: boolean): number {
    const general = limitOf(this.parameters, isLive ? 'BET_LIVE_MAX_ISPLATA' : 'BET_MAKSIMALNA_ISPLATA');
    const byRisk = this.parameters.getMaxPayoutPerRiskLevel();
    const matches = ticket.getMatchesAsArray();
    // Without this, `Math.min` of no values would return Infinity, an unlimited payout.
    if (!matches.length) return 0;
    // A match without a risk level, or with one that has no limit of its own, falls back to the
    // general limit.
    const limits = matches.map(({ leagueRiskLevel: risk }) => byRisk?.get(risk ?? NaN) ?? general);
    return Math.min(...limits);
  }

  private correctWinValue(win: number, ticket: Ticket): number {
    const total = win + ticket.bonusValue! + ticket.happyHourBonusValue!;
    // Limits first and rounds afterwards. Both wins get the same bonus amounts.
    return rounded(Math.min(total, this.getMaxPayOut(ticket)), roundingFactor(this.parameters));
  }

  private isByThreshold(): boolean {
    return this.scheme === BonusScheme.PAIR_WITH_ODDS_THRESHOLDS;
  }

  private number(name: string): number {
    return this.parameters.getParameterValue<number>(name) ?? 0;
  }
}

function tipsOf(match: TicketMatch): Tip[] {
  return match.getTipTypesAsArray();
}
