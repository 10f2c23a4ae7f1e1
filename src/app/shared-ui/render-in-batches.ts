import { type Signal, effect, linkedSignal, signal } from '@angular/core';
import { afterNextPaint } from '../core/start/after-next-paint';

/** Number of new rows that a slow phone can render in one frame. */
export const BATCH_SIZE = 3;

/**
 * Renders a long list in portions: each frame adds only a few new rows, so that the user can keep scrolling and
 * typing. Rows that are already rendered stay, even if they are replaced by newer records with the same key.
 */
export function renderInBatches<T>(
  rows: () => readonly T[],
  keyOf: (row: T) => unknown = (row) => row,
): Signal<readonly T[]> {
  const frame = signal(0);
  const rendered = linkedSignal<{ readonly all: readonly T[]; readonly frame: number }, readonly T[]>({
    source: () => ({ all: rows(), frame: frame() }),
    computation: ({ all }, previous) => {
      const keys = new Set(previous?.value.map(keyOf));
      const newRows = all.filter((row) => !keys.has(keyOf(row)));
      newRows.slice(0, BATCH_SIZE).forEach((row) => keys.add(keyOf(row)));
      return all.filter((row) => keys.has(keyOf(row)));
    },
  });
  effect((onCleanup) => {
    if (rendered().length === rows().length) return;
    onCleanup(afterFrame(() => frame.update((count) => count + 1)));
  });
  return rendered.asReadonly();
}

/** Pending work of all lists on the page. Only one of them renders per frame. */
const pendingTasks = new Set<() => void>();
let cancelFrame: () => void;

/** Runs `work` after the browser has painted a frame. Returns a function that cancels it. */
export function afterFrame(work: () => void): () => void {
  pendingTasks.add(work);
  if (pendingTasks.size === 1) scheduleNextTask();
  return () => {
    if (pendingTasks.delete(work) && !pendingTasks.size) cancelFrame();
  };
}

function scheduleNextTask(): void {
  cancelFrame = afterNextPaint(() => {
    const [work] = pendingTasks;
    pendingTasks.delete(work!);
    if (pendingTasks.size) scheduleNextTask();
    work!();
  });
}
