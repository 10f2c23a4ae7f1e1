import type { Account } from './accounts.ts';

const locked = ({ bonuses }: Account) => bonuses.filter(({ diff }) => diff > 0);

export const lockedAmount = (account: Account) =>
  locked(account).reduce((sum, { bonusAmount }) => sum + bonusAmount, 0);

export const freebetAccountOf = (account: Account) => ({
  balance: account.freebet,
  freebetTotalBonusInfo: {
    totalBlockedAmount: lockedAmount(account),
    freebetBonusInfoList: locked(account),
  },
});

/**
 * Counts a stake of the user's own money towards the oldest locked bonus. `stake` is negative if a stake is
 * returned.
 */
export function countTurnover(account: Account, stake: number): void {
  const [bonus] = locked(account);
  if (bonus) bonus.diff = Math.min(Math.max(0, bonus.diff - stake), bonus.requiredTurnover);
}
