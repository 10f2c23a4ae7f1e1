import { BehaviorSubject, type Observable, defer, finalize } from 'rxjs';

/**
 * Tells the listeners of a match that it has changed: once per message, however much of it did,
 * and nobody else. What is announced is a rising number, so that a signal made of it changes each time.
 */
export class MatchAnnouncer {
  private readonly listeners = new Map<number, BehaviorSubject<number>>();
  private readonly changed = new Set<BehaviorSubject<number>>();

  changesOf(matchCode: number): Observable<number> {
    return defer(() => {
      const listener = this.listeners.get(matchCode) ?? new BehaviorSubject(0);
      this.listeners.set(matchCode, listener);
      return listener.pipe(finalize(() => !listener.observed && this.listeners.delete(matchCode)));
    });
  }

  mark(matchCode: number): void {
    const listener = this.listeners.get(matchCode);
    if (listener) this.changed.add(listener);
  }

  markAll(): void {
    for (const listener of this.listeners.values()) this.changed.add(listener);
  }

  announce(): void {
    if (this.changed.size === 0) return;
    const changed = [...this.changed];
    this.changed.clear();
    for (const listener of changed) listener.next(listener.value + 1);
  }
}
