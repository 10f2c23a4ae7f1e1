import { type Signal, effect, signal, untracked } from '@angular/core';

/** In ms: how long a changed odd is highlighted. */
const HIGHLIGHT_DURATION = 3000;

/**
 * Returns whether an odd has just risen or fallen. `odds.css` and `ticket-odd.css` show this in green and red.
 */
export function oddChange(odd: () => number | null | undefined): Signal<'off' | 'up' | 'down'> {
  const change = signal<'off' | 'up' | 'down'>('off');
  let before: number | null | undefined;
  effect(() => {
    const now = odd();
    // An odd that was missing before has neither risen nor fallen.
    if (before && now && before !== now) {
      const direction = now > before ? 'up' : 'down';
      untracked(() => change.set(direction));
      // The timer of an earlier change keeps running, and may end the highlight of this one early.
      setTimeout(() => change.set('off'), HIGHLIGHT_DURATION);
    }
    before = now;
  });
  return change.asReadonly();
}
