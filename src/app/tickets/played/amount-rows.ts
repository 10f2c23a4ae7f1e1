import type { ITicket } from './played-ticket';

export type AmountLabel =
  | 'profile_t_history.total_odd'
  | 'profile_t_history.betBuilder_odd'
  | 'profile_min_odd'
  | 'profile_t_history.no_of_bets'
  | 'profile_t_history.stake_per_bet'
  | 'profile_t_history.total_stake'
  | 'global.freebet_bonus'
  | 'profile_t_history.tax'
  | 'title.competition_contest'
  | 'profile_t_history.winExtraType'
  | 'profile_t_history.hitOdd'
  | 'profile_t_history.payin_bonus'
  | 'profile_t_history.win'
  | 'profile_t_history.winNoTax'
  | 'ticket.min_win'
  | 'profile_t_history.possibleWin'
  | 'profile_t_history.possibleWinNoTax'
  | 'withdrawal_request.for_withdrawal';

/** A row with an amount or an odd of a ticket. */
export interface AmountRow {
  /** Missing for the bonus, which has the same name in every language. */
  readonly label?: AmountLabel;
  /** The bonus in percent of the win without bonus. */
  readonly percent?: number;
  readonly unit: 'money' | 'odd' | 'plain';
  readonly value: number | string | null | undefined;
  /** Marks the stake, which an operator can change. */
  readonly isStake?: boolean;
}

/** Values of `pTicketStatusSort`. */
const OPEN = 0;
const LOST = 1;
const WON = 2;
const TO_BE_PAID = 3;
const PAID = 4;

const hasStatus = (ticket: ITicket, ...states: readonly number[]) =>
  states.includes(ticket.pTicketStatusSort ?? -1);
/** A single combination that has won, so its final odd and bonus are known. */
const isWonSingle = (ticket: ITicket) => ticket.numOfCombinations === 1 && hasStatus(ticket, WON, PAID);
const isFreebetBonus = ({ bonusToFreebet }: ITicket) => bonusToFreebet === 1;

/** Returns the rows about the odds, the stake, the bonus and the tax. */
export function stakeRows(ticket: ITicket, withWinTax: boolean): AmountRow[] {
  const { minTotalOdd, maxTotalOdd, payIn, contestCode, winExtraType, hitOdd, payinBonus } = ticket;
  const combinations = ticket.numOfCombinations ?? 1;
  const tax = taxOf(ticket, withWinTax);
  return rows(
    {
      label: ticket.betBuilder ? 'profile_t_history.betBuilder_odd' : 'profile_t_history.total_odd',
      unit: 'odd',
      value: isWonSingle(ticket) ? hitOdd : maxTotalOdd,
    },
    minTotalOdd !== maxTotalOdd && { label: 'profile_min_odd', unit: 'odd', value: minTotalOdd },
    combinations > 1 && { label: 'profile_t_history.no_of_bets', unit: 'plain', value: combinations },
    combinations > 1 && {
      label: 'profile_t_history.stake_per_bet',
      unit: 'money',
      value: (payIn ?? 0) / combinations,
      isStake: true,
    },
    { label: 'profile_t_history.total_stake', unit: 'money', value: payIn, isStake: true },
    bonusRow(ticket),
    tax !== null && money('profile_t_history.tax', tax),
    !!contestCode && { label: 'title.competition_contest', unit: 'plain', value: contestCode },
    !!winExtraType && { label: 'profile_t_history.winExtraType', unit: 'plain', value: winExtraType },
    winExtraType === 'PB' &&
      (hitOdd ?? 0) > 0 && { label: 'profile_t_history.hitOdd', unit: 'odd', value: hitOdd },
    (payinBonus ?? 0) > 0 && { label: 'profile_t_history.payin_bonus', unit: 'money', value: payinBonus },
  );
}

/**
 * Returns the rows about the win or the possible win. While an operator is checking the ticket, the highest win
 * is in another field.
 */
export function winRows(ticket: ITicket, withWinTax: boolean, isOnAuthorisation: boolean): AmountRow[] {
  if (hasStatus(ticket, WON, TO_BE_PAID, PAID)) return wonRows(ticket, withWinTax);
  const highest = (isOnAuthorisation ? ticket.maxTotalWin : ticket.possibleWin) ?? 0;
  return hasStatus(ticket, LOST) ? lostRows(ticket, highest) : possibleWinRows(ticket, highest, withWinTax);
}

function wonRows(ticket: ITicket, withWinTax: boolean): AmountRow[] {
  const win = ticket.win ?? 0;
  const won = win - freebetPart(ticket, ticket.bonus);
  const tax = (withWinTax && taxOf(ticket, withWinTax)) || 0;
  return rows(
    money('profile_t_history.win', won),
    withWinTax && money('profile_t_history.winNoTax', won - tax),
    hasStatus(ticket, PAID) && money('withdrawal_request.for_withdrawal', (win > 0 ? won : win) - tax),
  );
}

/** The platform can pay a win for a lost ticket, too. */
function lostRows(ticket: ITicket, highest: number): AmountRow[] {
  const win = ticket.win ?? 0;
  return win > 0 ? rows(money('profile_t_history.win', win), withdrawalRow(ticket, highest)) : [];
}

function possibleWinRows(ticket: ITicket, highest: number, withWinTax: boolean): AmountRow[] {
  const { minTotalWin, maxTotalWin, maxTotalWinTax, minTotalBonus, maxTotalBonus } = ticket;
  const isFreebet = isFreebetBonus(ticket);
  const lowest = (minTotalWin ?? 0) - freebetPart(ticket, minTotalBonus);
  const highestAfterTax = highest - (maxTotalWinTax ?? 0) - freebetPart(ticket, maxTotalBonus);
  return rows(
    minTotalWin !== maxTotalWin && money('ticket.min_win', lowest),
    !isFreebet && money('profile_t_history.possibleWin', highest),
    withWinTax && money('profile_t_history.possibleWinNoTax', highestAfterTax),
    hasStatus(ticket, OPEN) && !isFreebet && withdrawalRow(ticket, highest),
  );
}

function withdrawalRow({ maxTotalWinTax }: ITicket, highest: number): AmountRow | false {
  if (maxTotalWinTax == null || maxTotalWinTax < 0) return false;
  return money('withdrawal_request.for_withdrawal', highest - maxTotalWinTax);
}

/** Returns the part of a win that is paid as a free bet instead of money. */
function freebetPart(ticket: ITicket, bonus: number | null | undefined): number {
  return isFreebetBonus(ticket) ? (bonus ?? 0) : 0;
}

function money(label: AmountLabel, value: number): AmountRow {
  return { label, unit: 'money', value };
}

function taxOf(ticket: ITicket, withWinTax: boolean): number | null {
  const { maxTotalWinTax, payoutTax, winTax } = ticket;
  if (!withWinTax) return maxTotalWinTax && maxTotalWinTax > 0 ? maxTotalWinTax : null;
  if (hasStatus(ticket, LOST)) return null;
  if (hasStatus(ticket, WON)) return winTax ?? 0;
  return (hasStatus(ticket, TO_BE_PAID, PAID) ? payoutTax : maxTotalWinTax) ?? 0;
}

function bonusRow(ticket: ITicket): AmountRow | false {
  const { bonus, win, maxTotalBonus, maxTotalWin } = ticket;
  if ((maxTotalBonus ?? 0) <= 0 && (bonus ?? 0) <= 0) return false;
  const [real, all] = isWonSingle(ticket) ? [bonus ?? 0, win ?? 0] : [maxTotalBonus ?? 0, maxTotalWin ?? 0];
  if (isFreebetBonus(ticket)) {
    const value = hasStatus(ticket, OPEN) ? real : (bonus ?? 0);
    return { label: 'global.freebet_bonus', unit: 'money', value };
  }
  const percent = all === real ? undefined : Math.round((100 * real) / (all - real));
  return { percent, unit: 'money', value: real };
}

function rows(...candidates: readonly (AmountRow | false)[]): AmountRow[] {
  return candidates.filter((row) => row !== false);
}
