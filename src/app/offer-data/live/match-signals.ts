import { type WritableSignal, signal } from '@angular/core';
import { getActiveConsumer } from '@angular/core/primitives/signals';

/**
 * Lets templates, `computed` and `effect` follow single matches. They are notified once per message, and only of
 * the matches that they read.
 */
export class MatchSignals {
  /** Number of changes by match code. Contains only matches that have been followed. */
  private readonly changeCounts = new Map<number, WritableSignal<number>>();
  private readonly pending = new Set<WritableSignal<number>>();

  /**
   * Makes the running template, `computed` or `effect` follow the match. Does nothing when called outside of
   * them.
   */
  follow(matchCode: number): void {
    if (!getActiveConsumer()) return;
    let changeCount = this.changeCounts.get(matchCode);
    if (!changeCount) {
      changeCount = signal(0);
      this.changeCounts.set(matchCode, changeCount);
    }
    changeCount();
  }

  markChanged(matchCode: number): void {
    const changeCount = this.changeCounts.get(matchCode);
    if (changeCount) this.pending.add(changeCount);
  }

  /**
   * Frees the signals of all other matches, and marks those matches as changed: what still follows one of them then
   * reads it again and gets a new signal.
   */
  keepOnly(matches: ReadonlyMap<number, unknown>): void {
    for (const matchCode of this.changeCounts.keys()) {
      if (matches.has(matchCode)) continue;
      this.markChanged(matchCode);
      this.changeCounts.delete(matchCode);
    }
  }

  announceChanges(): void {
    for (const changeCount of this.pending) changeCount.update((count) => count + 1);
    this.pending.clear();
  }
}
