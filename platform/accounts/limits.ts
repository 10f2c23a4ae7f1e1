import type { Account } from './accounts.ts';
import { roundToCents } from './amounts.ts';

const GROUPS = ['deposite', 'betting', 'losses'] as const;
const PERIODS = ['DAY', 'WEEK', 'MONTH'] as const;

export type LimitGroup = (typeof GROUPS)[number];
type LimitPeriod = (typeof PERIODS)[number];

interface Limit {
  readonly value: number | null;
  readonly changedValue: number | null;
  readonly startingFrom: number | null;
}

const NONE: Limit = { value: null, changedValue: null, startingFrom: null };
const DAY = 86_400_000;

/** Limits that players have set for themselves, and checks whether an amount is within them. */
export class Limits {
  private readonly limits = new WeakMap<Account, Map<string, Limit>>();

  /** Returns all limits in the format of the API. */
  of(account: Account) {
    const periods = (group: LimitGroup) =>
      Object.fromEntries(PERIODS.map((period) => [period, this.limit(account, group, period)]));
    return Object.fromEntries(GROUPS.map((group) => [group, periods(group)]));
  }

  /**
   * A lower limit applies at once. A higher one applies two days later, so that players don't raise it on
   * impulse.
   */
  change(account: Account, group: LimitGroup, period: LimitPeriod, wanted: number): Limit {
    const { value } = this.limit(account, group, period);
    const isRaised = value !== null && wanted > value;
    const changed = isRaised
      ? { value, changedValue: wanted, startingFrom: startOf('DAY', Date.now() + 2 * DAY) }
      : { ...NONE, value: wanted };
    this.all(account).set(`${group}/${period}`, changed);
    return changed;
  }

  /** Returns whether a further `amount` is within all limits of this group. */
  isWithinLimits(account: Account, group: LimitGroup, amount: number): boolean {
    return PERIODS.every((period) => {
      const { value } = this.limit(account, group, period);
      return value === null || roundToCents(usedSince(account, group, startOf(period)) + amount) <= value;
    });
  }

  /**
   * Checks the stakes of tickets and games. Self-excluded players can't stake anything, even in a game that is
   * already open.
   */
  isStakeAllowed(account: Account, stake: number): boolean {
    if (account.info['selfExcluded']) return false;
    return this.isWithinLimits(account, 'betting', stake) && this.isWithinLimits(account, 'losses', stake);
  }

  private limit(account: Account, group: LimitGroup, period: LimitPeriod): Limit {
    const limit = this.all(account).get(`${group}/${period}`) ?? NONE;
    const hasBegun = limit.startingFrom !== null && limit.startingFrom <= Date.now();
    return hasBegun ? { ...NONE, value: limit.changedValue } : limit;
  }

  private all(account: Account): Map<string, Limit> {
    if (!this.limits.has(account)) this.limits.set(account, new Map());
    return this.limits.get(account)!;
  }
}

/** Transaction types that count towards each limit. "WT" covers both stakes and wins of games. */
const COUNTED: Record<LimitGroup, readonly string[]> = {
  deposite: ['DEPOSIT'],
  betting: ['BET', 'WT'],
  losses: ['BET', 'WIN', 'WT'],
};

function usedSince({ transactions }: Account, group: LimitGroup, start: number): number {
  return transactions
    .filter(({ accountType, transactionDate }) => accountType === 'INTERNET' && transactionDate >= start)
    .filter(({ transactionType }) => COUNTED[group].includes(transactionType))
    .reduce((sum, { transactionType, reservationType, amount }) => {
      if (group === 'deposite' || reservationType === 'OUT') return sum + amount;
      // A returned stake is subtracted. An incoming "WT" is a win or a returned stake, so only the limit for
      // losses counts it.
      return group === 'losses' || transactionType === 'BET' ? sum - amount : sum;
    }, 0);
}

function startOf(period: LimitPeriod, time = Date.now()): number {
  const date = new Date(time);
  date.setHours(0, 0, 0, 0);
  if (period === 'WEEK') date.setDate(date.getDate() - ((date.getDay() + 6) % 7));
  if (period === 'MONTH') date.setDate(1);
  return date.getTime();
}
