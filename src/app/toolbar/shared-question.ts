import { type Observable, defer, finalize, map, share, switchMap, timer } from 'rxjs';
import type { ToolbarSlot, ToolbarSlots } from './toolbar-slot';

/** In milliseconds: so far apart the menus of one start may come. */
const TOGETHER = 50;

/** What several menus ask about their items at the same time is asked once, about all of them. */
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
