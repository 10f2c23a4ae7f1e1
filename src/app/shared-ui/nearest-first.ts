import { effect, linkedSignal } from '@angular/core';
import { BATCH_SIZE, afterFrame } from './render-in-batches';

/**
 * Provides one value for all rows of a long list, by the row's index. When the value changes, visible rows get
 * the new one at once, and the others a few per frame, the nearest first. That keeps the page responsive.
 */
export function nearestFirst<T>(value: () => T, rows: () => Iterable<Element>): (index: number) => T {
  /** Values of the rows that are not updated yet, by index. */
  const oldValues = linkedSignal<T, ReadonlyMap<number, T>>({
    source: value,
    computation: (_, previous) => {
      const remaining = new Map<number, T>();
      if (!previous) return remaining;
      for (const { index, distance } of sortByDistance(rows())) {
        if (distance > 0) remaining.set(index, previous.value.get(index) ?? previous.source);
      }
      return remaining;
    },
  });

  function updateNearestRows(): void {
    const outdatedRows = sortByDistance(rows()).filter(({ index }) => oldValues().has(index));
    const remaining = outdatedRows.slice(BATCH_SIZE);
    oldValues.update((values) => new Map(remaining.map(({ index }) => [index, values.get(index)!])));
  }

  effect((onCleanup) => {
    if (oldValues().size) onCleanup(afterFrame(updateNearestRows));
  });
  return (index) => oldValues().get(index) ?? value();
}

/** Returns the rows with their distance from the viewport in pixels, visible ones first. */
function sortByDistance(rows: Iterable<Element>): { index: number; distance: number }[] {
  return Array.from(rows, (row, index) => {
    const { top, bottom } = row.getBoundingClientRect();
    return { index, distance: Math.max(top - innerHeight, -bottom, 0) };
  }).sort((one, other) => one.distance - other.distance);
}
