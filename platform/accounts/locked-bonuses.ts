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

/** Own money that was staked unlocks bonuses, the oldest first; what is given back of it counts no longer. */
export function turnOver(account: Account, stake: number): void {
  const [bonus] = locked(account);
  if (bonus) bonus.diff = Math.min(Math.max(0, bonus.diff - stake), bonus.requiredTurnover);
}
