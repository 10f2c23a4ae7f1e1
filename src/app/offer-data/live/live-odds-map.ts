import type { LiveBet, LiveBetOdd } from './live-records';

/** The special-value key of an outcome without a line. */
export const DEFAULT_SPEC_VALUE = 'NULL';

/** One outcome of a live match; the store updates it in place. */
export interface LiveOdd {
  betId: number;
  matchId?: number;
  /** The tip type as sent, also when the map is keyed by bet pick. */
  tipType: string;
  /** As sent, possibly empty. */
  specialValue?: string;
  disabled?: boolean;
  liveBetStatus: string;
  value: number;
  betPickCode: number;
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

/** Writes one outcome of a bet; tells whether it was there before. */
export function putOdd(
  map: StoredOddsMap,
  oddsKey: string,
  tipType: string,
  bet: LiveBet,
  { oddValue, betPickCode }: LiveBetOdd,
): boolean {
  let lines = map.get(oddsKey);
  if (!lines) map.set(oddsKey, (lines = new Map()));
  const line = bet.specialValue || DEFAULT_SPEC_VALUE;
  const stored = lines.get(line);
  if (!stored) {
    lines.set(line, {
      betId: bet.id,
      matchId: bet.matchLiveId,
      tipType,
      specialValue: bet.specialValue,
      disabled: bet.disabled,
      liveBetStatus: bet.liveBetStatus,
      value: oddValue,
      betPickCode,
    });
    return false;
  }
  stored.betId = bet.id;
  stored.matchId = bet.matchLiveId;
  stored.tipType = tipType;
  stored.specialValue = bet.specialValue;
  stored.disabled = bet.disabled;
  stored.liveBetStatus = bet.liveBetStatus;
  stored.value = oddValue;
  stored.betPickCode = betPickCode;
  return true;
}

/** Removes the outcomes of finished bets and gives the bets' ids. */
export function dropFinishedOdds(map: StoredOddsMap): number[] {
  const betIds = [];
  for (const lines of map.values()) {
    for (const [line, odd] of lines) {
      if (!isFinishedBet(odd)) continue;
      lines.delete(line);
      betIds.push(odd.betId);
    }
  }
  return betIds;
}
