import { type Signal, effect, signal, untracked } from '@angular/core';
import type { ScoreValue } from '../live/live-score';

const MARK_TIME = 2000;

/** Returns a signal that is `true` for two seconds after one value has replaced another. */
export function changeMark(value: () => ScoreValue): Signal<boolean> {
  const isOn = signal(false);
  let before: ScoreValue;
  effect((onCleanup) => {
    const now = value();
    const isChange = before != null && now != null && before !== now;
    before = now;
    untracked(() => isOn.set(isChange));
    if (!isChange) return;
    const timer = setTimeout(() => isOn.set(false), MARK_TIME);
    onCleanup(() => clearTimeout(timer));
  });
  return isOn.asReadonly();
}
