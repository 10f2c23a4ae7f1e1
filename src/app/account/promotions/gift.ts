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

/** An activated gift of free spins and nothing else. */
export function isFreeSpinBonus({ status, bonuses }: Gift): boolean {
  const [bonus, ...others] = bonuses ?? [];
  return status === 'ACTIVATED' && !others.length && !!bonus?.freeSpins && !!bonus.fsCampaignId;
}
