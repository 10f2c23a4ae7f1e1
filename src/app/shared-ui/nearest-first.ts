import { effect, linkedSignal } from '@angular/core';
import { PORTION, afterFrame } from './in-portions';

/**
 * Provides one value for all rows of a long list, by the row's index. When the value changes, visible rows get
 * the new one at once, and the others a few per frame, the nearest first. That keeps the page responsive.
 */
export function nearestFirst<T>(value: () => T, rows: () => Iterable<Element>): (place: number) => T {
  /** Old values of the rows that are not updated yet, by index. */
  const former = linkedSignal<T, ReadonlyMap<number, T>>({
    source: value,
    computation: (_, last) =>
      new Map(
        last &&
          byDistance(rows()).flatMap(({ place, distance }) =>
            distance > 0 ? [[place, last.value.get(place) ?? last.source]] : [],
          ),
      ),
  });
  effect((onCleanup) => {
    if (!former().size) return;
    const cancel = afterFrame(() =>
      former.update((late) => {
        const waiting = byDistance(rows()).filter(({ place }) => late.has(place));
        return new Map(waiting.slice(PORTION).map(({ place }) => [place, late.get(place)!]));
      }),
    );
    onCleanup(cancel);
  });
  return (place) => (former().has(place) ? former().get(place)! : value());
}

function byDistance(rows: Iterable<Element>): { place: number; distance: number }[] {
  return Array.from(rows, (row, place) => {
    const { top, bottom } = row.getBoundingClientRect();
    return { place, distance: Math.max(top - innerHeight, -bottom, 0) };
  }).sort((one, other) => one.distance - other.distance);
}
