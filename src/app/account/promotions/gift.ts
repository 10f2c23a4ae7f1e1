/** A bonus that the operator grants to one user. Times are milliseconds since the epoch. */
export interface Gift {
  readonly uuid: string;
  readonly name: string;
  readonly description: string;
  readonly status: 'GRANTED' | 'ACTIVATED' | 'USED';
  /** "LD" depends on the last deposit, "BT" pays the stake of a ticket. */
  readonly giftType: string;
  readonly activateBefore?: number | null;
  readonly useBefore?: number | null;
  /** A page that explains the gift. */
  readonly targetUrl?: string | null;
  /** Only set for promotional gifts, which are announced once per `giftCode`. */
  readonly promoUrl?: string | null;
  readonly giftCode?: string | null;
  /**
   * What the gift is valid for: a league, one of several leagues (ids separated by "#") or a match, optionally
   * in one round only.
   */
  readonly leagueId?: number | null;
  readonly leagueSport?: string | null;
  readonly leagueName?: string | null;
  readonly leagueIdsToken?: string | null;
  readonly matchCode?: number | null;
  readonly round?: number | null;
  /** Stake of a "BT" gift, and the minimum total odds of its ticket. */
  readonly amount?: number | null;
  readonly minTotalOdd?: number | null;
  readonly lastDeposit?: { readonly amount: number; readonly depositDate: number } | null;
  readonly bonuses?: readonly GiftBonus[] | null;
}

/** One of the bonuses that the user can choose from. */
export interface GiftBonus {
  readonly id: number;
  readonly title: string;
  readonly minDeposit?: number | null;
  readonly bonusAmount?: number | null;
  /** Percentage of the last deposit. */
  readonly bonusPercent?: number | null;
  readonly maxBonus?: number | null;
  readonly accountType?: string | null;
  readonly freeSpins?: number | null;
  readonly fsCampaignId?: string | null;
}

/** State of the badges: number of gifts that aren't used yet, and whether one of them is activated. */
export interface GiftsState {
  readonly count: number;
  readonly active: boolean;
}

export const NO_GIFTS: GiftsState = { count: 0, active: false };

export function giftsState(gifts: readonly Gift[]): GiftsState {
  const active = gifts.filter(({ status }) => status === 'ACTIVATED').length;
  const granted = gifts.filter(({ status }) => status === 'GRANTED').length;
  return { count: active + granted, active: active > 0 };
}

/** Returns whether the gift consists of free spins only. */
export function hasFreeSpins({ bonuses }: Gift): boolean {
  const [bonus, ...others] = bonuses ?? [];
  return !others.length && !!bonus?.freeSpins && !!bonus.fsCampaignId;
}

/** Returns whether the gift has free spins that can be used now. */
export function isFreeSpinBonus(gift: Gift): boolean {
  return gift.status === 'ACTIVATED' && hasFreeSpins(gift);
}

/** Returns the amount of a bonus for the given last deposit. */
export function bonusAmount(bonus: GiftBonus, deposit: number): number {
  if (bonus.minDeposit && bonus.minDeposit > deposit) return 0;
  const amount = (bonus.bonusAmount ?? 0) + ((bonus.bonusPercent ?? 0) / 100) * deposit;
  return Math.round(Math.min(amount, bonus.maxBonus ?? Infinity) * 100) / 100;
}

/**
 * If there are several bonuses, one must be chosen. A gift for a deposit requires a last deposit that is large
 * enough for the bonus.
 */
export function canActivate(gift: Gift, chosen: number | undefined): boolean {
  const { status, giftType, lastDeposit } = gift;
  const bonuses = gift.bonuses ?? [];
  if (status !== 'GRANTED' || (bonuses.length > 1 && chosen === undefined)) return false;
  const minDeposit = bonuses.find(({ id }) => id === chosen)?.minDeposit ?? 0;
  return giftType !== 'LD' || (!!lastDeposit?.amount && lastDeposit.amount >= minDeposit);
}
