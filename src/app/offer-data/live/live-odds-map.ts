import type { LiveBet, LiveBetOdd } from './live-records';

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

export type StoredOddsMap = Map<string, Map<string, LiveOdd>>;

export function isUsableOdd(odd: LiveOdd | null | undefined): odd is LiveOdd {
  return !!odd && odd.value > 0 && !odd.disabled && odd.liveBetStatus === 'U';
}

export function isFinishedBet({ liveBetStatus }: { readonly liveBetStatus: string }): boolean {
  return liveBetStatus === 'K' || liveBetStatus === 'S';
}

export function liveOdd(bet: LiveBet, tipType: string, { oddValue, betPickCode }: LiveBetOdd): LiveOdd {
  return {
    betId: bet.id,
    matchId: bet.matchLiveId,
    tipType,
    specialValue: bet.specialValue,
    disabled: bet.disabled,
    liveBetStatus: bet.liveBetStatus,
    value: oddValue,
    betPickCode,
  };
}

/** The odds without some of them; a key that loses all of its odds stays. */
export function withoutOdds(odds: LiveOddsMap, gone: ReadonlySet<LiveOdd>): StoredOddsMap {
  return new Map(
    Array.from(odds, ([key, lines]) => [key, new Map([...lines].filter(([, odd]) => !gone.has(odd)))]),
  );
}
