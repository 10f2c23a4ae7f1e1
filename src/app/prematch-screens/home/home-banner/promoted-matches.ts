import type { ImageEntry } from '../../../core/images/image-records';
import type { BetPickGroup } from '../../../offer-data/catalogue/bet-pick-catalogue';
import type { EsMatch } from '../../../offer-data/prematch/es-match';
import type { TipTypesByMatch } from '../../../offer-data/prematch/prematch-service';

/** An outcome of a promoted match, with the market that offers it. */
export interface PromotedOdd {
  readonly code: number;
  readonly group: BetPickGroup | undefined;
  readonly line: string | undefined;
}

/** Returns the tips that the pictures promote, by match id. */
export function promotedTips(entries: readonly ImageEntry[]): TipTypesByMatch {
  const tips = entries.flatMap(({ iImage: { matchId, sport, tipTypeToken } }) => {
    const tipTypes = String(tipTypeToken ?? '')
      .split('#')
      .filter(Boolean)
      .map(Number);
    return matchId && sport ? [[matchId, { tipTypes, sport: String(sport) }]] : [];
  });
  return Object.fromEntries(tips);
}

/**
 * Returns the odds sorted by their codes. An odd that isn't promoted, or has no market, has no `group`, and its
 * position stays empty.
 */
export function promotedOdds(
  match: EsMatch,
  tips: readonly number[],
  markets: readonly BetPickGroup[],
): readonly PromotedOdd[] {
  return Object.keys(match.odds ?? {})
    .map(Number)
    .sort((a, b) => a - b)
    .map((code) => {
      const group = markets.find(({ tipTypes }) => tips.includes(code) && tipTypes?.includes(code));
      const line = group?.handicapParam ? match.params?.[group.handicapParam] : undefined;
      return { code, group, line: line === undefined ? undefined : String(line) };
    });
}
