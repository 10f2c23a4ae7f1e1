import { compareTexts } from '../../core/texts/compare-texts';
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
      (withoutLeagueName ? 0 : compareTexts(a.leagueName, b.leagueName)) ||
      Number(a.kickOffTime) - Number(b.kickOffTime) ||
      a.matchCode - b.matchCode,
  );
}

/** Returns the last match of each sport, from which the sport's name and sort value are taken. */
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

/** Sorts in ascending order. Items whose sort value is missing or 0 come last. */
export function bySortValue(a: number | null | undefined, b: number | null | undefined): number {
  if (a && b) return a - b;
  return Number(!a) - Number(!b);
}
