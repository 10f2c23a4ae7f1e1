import { type Signal, effect, linkedSignal, signal } from '@angular/core';
import { onceDrawn } from '../core/start/once-drawn';

/** How many new rows a slow phone draws without a stutter. */
export const PORTION = 3;

/**
 * The rows of a list that have their turn to be drawn: each frame brings only a few new ones, so that the
 * user can scroll and type on meanwhile. Those that stand already stay, also when they are replaced by newer
 * records of the same key.
 */
export function inPortions<T>(
  rows: () => readonly T[],
  keyOf: (row: T) => unknown = (row) => row,
): Signal<readonly T[]> {
  const frame = signal(0);
  const drawn = linkedSignal<{ readonly all: readonly T[]; readonly frame: number }, readonly T[]>({
    source: () => ({ all: rows(), frame: frame() }),
    computation: ({ all }, former) => {
      const standing = new Set(former?.value.map(keyOf));
      let room = PORTION;
      return all.filter((row) => standing.has(keyOf(row)) || room-- > 0);
    },
  });
  effect((onCleanup) => {
    if (drawn().length === rows().length) return;
    onCleanup(afterFrame(() => frame.update((count) => count + 1)));
  });
  return drawn.asReadonly();
}

/** What lists still have to draw: one of them in each frame, however many there are on the page. */
const waiting = new Set<() => void>();
let stop: () => void;

/** Once the browser has shown what is drawn; whoever thinks better of it calls what he gets. */
export function afterFrame(work: () => void): () => void {
  waiting.add(work);
  if (waiting.size === 1) takeTurns();
  return () => {
    if (waiting.delete(work) && !waiting.size) stop();
  };
}

function takeTurns(): void {
  stop = onceDrawn(() => {
    const [work] = waiting;
    waiting.delete(work!);
    if (waiting.size) takeTurns();
    work!();
  });
}
