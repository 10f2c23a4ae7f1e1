import { type Observable, defer, finalize, map, share, switchMap, timer } from 'rxjs';
import type { ToolbarSlot, ToolbarSlots } from './toolbar-slot';

/** Time in milliseconds to wait for other menus before the request is sent. */
const TOGETHER = 50;

/** Combines questions that several menus have about their items at the same time into a single request. */
export class SharedQuestion<A> {
  private slots: ToolbarSlot[] = [];
  private answer: Observable<A> | null = null;

  constructor(private readonly ask: (slots: ToolbarSlots, language: string) => Observable<A>) {}

  about(slots: ToolbarSlots, language: string): Observable<A> {
    return defer(() => {
      this.slots.push(...(slots ?? []));
      return (this.answer ??= timer(TOGETHER).pipe(
        map(() => this.slots),
        finalize(() => ([this.slots, this.answer] = [[], null])),
        switchMap((all) => this.ask(all, language)),
        share(),
      ));
    });
  }
}
