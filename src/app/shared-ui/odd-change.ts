import { type Signal, effect, signal, untracked } from '@angular/core';

/** How long a changed odd is marked. */
const MARK_TIME = 3000;

/** Whether an odd on the screen has just risen or fallen; `odds.css` and `ticket-odd.css` show it in green and red. */
export function oddChange(odd: () => number | null | undefined): Signal<'off' | 'up' | 'down'> {
  const change = signal<'off' | 'up' | 'down'>('off');
  let before: number | null | undefined;
  effect(() => {
    const now = odd();
    // An odd that was away says nothing of a rise or a fall.
    if (before && now && before !== now) {
      const direction = now > before ? 'up' : 'down';
      untracked(() => change.set(direction));
      setTimeout(() => change.set('off'), MARK_TIME);
    }
    before = now;
  });
  return change.asReadonly();
}
