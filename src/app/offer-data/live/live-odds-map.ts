/** One outcome of a live match. Every change replaces the record with a new one. */
export interface LiveOdd {
  readonly betId: number;
  readonly matchId?: number;
  /** The tip type as sent, even if the map is keyed by bet pick. */
  readonly tipType: string;
  /** As sent; may be empty. */
  readonly specialValue?: string;
  readonly disabled?: boolean;
  readonly liveBetStatus: string;
  readonly value: number;
  readonly betPickCode: number;
}

/** Odds of one match in order of arrival: tip type code (or bet pick code) → special value → odd. */
export type LiveOddsMap = ReadonlyMap<string, ReadonlyMap<string, LiveOdd>>;

export function isUsableOdd(odd: LiveOdd | null | undefined): odd is LiveOdd {
  return !!odd && odd.value > 0 && !odd.disabled && odd.liveBetStatus === 'U';
}

export function isFinishedBet({ liveBetStatus }: { readonly liveBetStatus: string }): boolean {
  return liveBetStatus === 'K' || liveBetStatus === 'S';
}
