import { effect, linkedSignal } from '@angular/core';
import { BATCH_SIZE, afterFrame } from './render-in-batches';

/**
 * Provides one value for all rows of a long list, by the row's index. When the value changes, visible rows get
 * the new one at once, and the others a few per frame, the nearest first. That keeps the page responsive.
 */
export function nearestFirst<T>(value: () => T, rows: () => Iterable<Element>): (place: number) => T {
  /** Old values of the rows that are not updated yet, by index. */
  const outdatedValues = linkedSignal<T, ReadonlyMap<number, T>>({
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
    if (!outdatedValues().size) return;
    const cancel = afterFrame(() =>
      outdatedValues.update((outdated) => {
        const pendingRows = byDistance(rows()).filter(({ place }) => outdated.has(place));
        return new Map(pendingRows.slice(BATCH_SIZE).map(({ place }) => [place, outdated.get(place)!]));
      }),
    );
    onCleanup(cancel);
  });
  return (place) => (outdatedValues().has(place) ? outdatedValues().get(place)! : value());
}

function byDistance(rows: Iterable<Element>): { place: number; distance: number }[] {
  return Array.from(rows, (row, place) => {
    const { top, bottom } = row.getBoundingClientRect();
    return { place, distance: Math.max(top - innerHeight, -bottom, 0) };
  }).sort((one, other) => one.distance - other.distance);
}
