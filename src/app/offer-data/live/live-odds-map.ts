/** The special-value key of an outcome without a line. */
export const DEFAULT_SPEC_VALUE = 'NULL';

/** One outcome of a live match; a change puts a new record in its place. */
export interface LiveOdd {
  readonly betId: number;
  readonly matchId?: number;
  /** The tip type as sent, also when the map is keyed by bet pick. */
  readonly tipType: string;
  /** As sent, possibly empty. */
  readonly specialValue?: string;
  readonly disabled?: boolean;
  readonly liveBetStatus: string;
  readonly value: number;
  readonly betPickCode: number;
}

/** The odds of one match: tip type code (or bet-pick code), then special-value key, in order of arrival. */
export type LiveOddsMap = ReadonlyMap<string, ReadonlyMap<string, LiveOdd>>;

export function isUsableOdd(odd: LiveOdd | null | undefined): odd is LiveOdd {
  return !!odd && odd.value > 0 && !odd.disabled && odd.liveBetStatus === 'U';
}

export function isFinishedBet({ liveBetStatus }: { readonly liveBetStatus: string }): boolean {
  return liveBetStatus === 'K' || liveBetStatus === 'S';
}
