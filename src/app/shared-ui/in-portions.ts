import { type Signal, effect, linkedSignal, signal } from '@angular/core';
import { onceDrawn } from '../core/start/once-drawn';

/** Number of new rows that a slow phone can render in one frame. */
export const PORTION = 3;

/**
 * Renders a long list in portions: each frame adds only a few new rows, so that the user can keep scrolling and
 * typing. Rows that are already rendered stay, even if they are replaced by newer records with the same key.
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

/** Pending work of all lists on the page. Only one of them renders per frame. */
const waiting = new Set<() => void>();
let stop: () => void;

/** Runs `work` after the browser has painted a frame. Returns a function that cancels it. */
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
