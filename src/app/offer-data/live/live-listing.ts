import type { SelectOption } from '../select-option';
import type { LiveHeader } from './live-records';

export function isListed({ showInLive, liveStatus, bettingAllowed }: LiveHeader): boolean {
  return !!showInLive && !!bettingAllowed && (liveStatus === 'RUNNING' || liveStatus === 'STOPPED');
}

export function inListingOrder(headers: readonly LiveHeader[], withoutLeagueName: boolean): LiveHeader[] {
  return headers.toSorted(
    (a, b) =>
      bySortValue(a.sportSortValue, b.sportSortValue) ||
      bySortValue(a.leagueSortValue, b.leagueSortValue) ||
      (withoutLeagueName ? 0 : byText(a.leagueName, b.leagueName)) ||
      Number(a.kickOffTime) - Number(b.kickOffTime) ||
      a.matchCode - b.matchCode,
  );
}

/** Each sport as its last match names it. */
export function sportsOf(headers: Iterable<LiveHeader>): Map<string, LiveHeader> {
  const sports = new Map<string, LiveHeader>();
  for (const header of headers) if (header.sport) sports.set(header.sport, header);
  return sports;
}

export function sportOptions(sports: ReadonlyMap<string, LiveHeader>): SelectOption[] {
  return Array.from(sports.values(), ({ sport, sportName, sportSortValue }) => ({
    value: sport,
    name: sportName,
    order: sportSortValue,
  }));
}

/** Rising; what has no sort value, or 0, comes last. */
export function bySortValue(a: number | null | undefined, b: number | null | undefined): number {
  if (a && b) return a - b;
  return Number(!a) - Number(!b);
}

function byText(a: string, b: string): number {
  return a < b ? -1 : Number(a > b);
}
