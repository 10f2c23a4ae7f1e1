import { type WritableSignal, signal } from '@angular/core';
import { getActiveConsumer } from '@angular/core/primitives/signals';

/**
 * The signal holds a reference to this object, so it is garbage-collected once nothing that has read the signal
 * is left.
 */
class Announcement {
  readonly changed: WritableSignal<Announcement> = signal(this, { equal: () => false });
}

/**
 * Lets templates, `computed` and `effect` follow single matches. They are notified once per message, and only of
 * the matches that they read. A match that nothing reads costs nothing.
 */
export class MatchSignals {
  private readonly announcements = new Map<number, WeakRef<Announcement>>();
  private readonly pending = new Set<Announcement>();

  /**
   * Makes the running template, `computed` or `effect` follow the match. Does nothing when called outside of
   * them.
   */
  follow(matchCode: number): void {
    if (!getActiveConsumer()) return;
    let announcement = this.announcements.get(matchCode)?.deref();
    if (!announcement) {
      announcement = new Announcement();
      this.announcements.set(matchCode, new WeakRef(announcement));
    }
    announcement.changed();
  }

  /** Marks the match as changed. Returns whether something may still follow it. */
  markChanged(matchCode: number): boolean {
    const announcement = this.announcements.get(matchCode)?.deref();
    if (announcement) this.pending.add(announcement);
    return !!announcement;
  }

  announceChanges(): void {
    for (const announcement of this.pending) announcement.changed.set(announcement);
    this.pending.clear();
  }

  removeUnused(): void {
    for (const [matchCode, announcement] of this.announcements) {
      if (!announcement.deref()) this.announcements.delete(matchCode);
    }
  }
}
