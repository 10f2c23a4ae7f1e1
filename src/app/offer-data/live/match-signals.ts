import { type WritableSignal, signal } from '@angular/core';
import { getActiveConsumer } from '@angular/core/primitives/signals';

/** Its signal holds it: so it lives as long as somebody who has read the signal, and no longer. */
class Announcement {
  readonly changed: WritableSignal<Announcement> = signal(this, { equal: () => false });
}

/**
 * Lets templates, `computed` and `effect` follow what they read of a match. They hear of its changes
 * once per message, and of no other match; a match that nobody looks at costs nothing.
 */
export class MatchSignals {
  private readonly announcements = new Map<number, WeakRef<Announcement>>();
  private readonly due = new Set<Announcement>();

  /** For the one who reads at this moment; a plain call follows nothing. */
  follow(matchCode: number): void {
    if (!getActiveConsumer()) return;
    let announcement = this.announcements.get(matchCode)?.deref();
    if (!announcement) {
      announcement = new Announcement();
      this.announcements.set(matchCode, new WeakRef(announcement));
    }
    announcement.changed();
  }

  /** The match has changed; tells whether somebody follows it, who may still hold what was read. */
  mark(matchCode: number): boolean {
    const announcement = this.announcements.get(matchCode)?.deref();
    if (announcement) this.due.add(announcement);
    return !!announcement;
  }

  announce(): void {
    for (const announcement of this.due) announcement.changed.set(announcement);
    this.due.clear();
  }

  forgetUnread(): void {
    for (const [matchCode, announcement] of this.announcements) {
      if (!announcement.deref()) this.announcements.delete(matchCode);
    }
  }
}
