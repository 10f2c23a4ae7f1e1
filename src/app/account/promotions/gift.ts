/** A bonus that the operator grants to one user. Times are milliseconds since the epoch. */
export interface Gift {
  readonly uuid: string;
  readonly name: string;
  readonly description: string;
  readonly status: 'GRANTED' | 'ACTIVATED' | 'USED';
  /** "LD" depends on the last deposit, "BT" gives a ticket its stake. */
  readonly giftType: string;
  readonly activateBefore?: number | null;
  readonly useBefore?: number | null;
  /** A page that explains the gift. */
  readonly targetUrl?: string | null;
  /** Makes it a promotional gift, which is announced once for its `giftCode`. */
  readonly promoUrl?: string | null;
  readonly giftCode?: string | null;
  /** What the gift is tied to: a league, one of several ("#" between them), or a match; perhaps in one round. */
  readonly leagueId?: number | null;
  readonly leagueSport?: string | null;
  readonly leagueName?: string | null;
  readonly leagueIdsToken?: string | null;
  readonly matchCode?: number | null;
  readonly round?: number | null;
  /** The stake of a "BT" gift, and the least total odd of its ticket. */
  readonly amount?: number | null;
  readonly minTotalOdd?: number | null;
  readonly lastDeposit?: { readonly amount: number; readonly depositDate: number } | null;
  readonly bonuses?: readonly GiftBonus[] | null;
}

/** One of the variants that the user can choose from. */
export interface GiftBonus {
  readonly id: number;
  readonly title: string;
  readonly minDeposit?: number | null;
  readonly bonusAmount?: number | null;
  /** Of the last deposit. */
  readonly bonusPercent?: number | null;
  readonly maxBonus?: number | null;
  readonly accountType?: string | null;
  readonly freeSpins?: number | null;
  readonly fsCampaignId?: string | null;
}

/** What the badges show: how many gifts wait for the user, and whether one is activated. */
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

/** A gift of free spins and nothing else. */
export function hasFreeSpins({ bonuses }: Gift): boolean {
  const [bonus, ...others] = bonuses ?? [];
  return !others.length && !!bonus?.freeSpins && !!bonus.fsCampaignId;
}

/** One that can be used. */
export function isFreeSpinBonus(gift: Gift): boolean {
  return gift.status === 'ACTIVATED' && hasFreeSpins(gift);
}

/** What a bonus is worth after the last deposit. */
export function bonusAmount(bonus: GiftBonus, deposit: number): number {
  if (bonus.minDeposit && bonus.minDeposit > deposit) return 0;
  const amount = (bonus.bonusAmount ?? 0) + ((bonus.bonusPercent ?? 0) / 100) * deposit;
  return Math.round(Math.min(amount, bonus.maxBonus ?? Infinity) * 100) / 100;
}

/** One of several bonuses has to be chosen, and a bonus on a deposit needs one that is large enough for it. */
export function canActivate(gift: Gift, chosen: number | undefined): boolean {
  const { status, giftType, lastDeposit } = gift;
  const bonuses = gift.bonuses ?? [];
  if (status !== 'GRANTED' || (bonuses.length > 1 && chosen === undefined)) return false;
  const least = bonuses.find(({ id }) => id === chosen)?.minDeposit ?? 0;
  return giftType !== 'LD' || (!!lastDeposit?.amount && lastDeposit.amount >= least);
}
