import { type Signal, effect, signal, untracked } from '@angular/core';
import type { ScoreValue } from '../live/live-score';

const HIGHLIGHT_DURATION = 2000;

/** Returns a signal that is `true` for two seconds after one value has replaced another. */
export function recentlyChanged(value: () => ScoreValue): Signal<boolean> {
  const isOn = signal(false);
  let previous: ScoreValue;
  effect((onCleanup) => {
    const now = value();
    const isChange = previous != null && now != null && previous !== now;
    previous = now;
    untracked(() => isOn.set(isChange));
    if (!isChange) return;
    const timer = setTimeout(() => isOn.set(false), HIGHLIGHT_DURATION);
    onCleanup(() => clearTimeout(timer));
  });
  return isOn.asReadonly();
}
