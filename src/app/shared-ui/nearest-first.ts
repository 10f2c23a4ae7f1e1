import { effect, linkedSignal } from '@angular/core';
import { PORTION, afterFrame } from './in-portions';

/**
 * What all rows of a long list are given alike, for each by its place: another value reaches the rows in view
 * at once and the others a few in each frame, the nearest first, so that the user can go on meanwhile.
 */
export function nearestFirst<T>(value: () => T, rows: () => Iterable<Element>): (place: number) => T {
  /** What the rows still show that have not had their turn. */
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
