import { type Observable, defer, finalize, map, share, switchMap, timer } from 'rxjs';
import type { ToolbarSlot, ToolbarSlots } from './toolbar-slot';

/** Time in milliseconds to wait for other menus before the request is sent. */
const BATCH_DELAY = 50;

/** Combines the requests of several menus at the same time into a single one for the items of all of them. */
export class BatchedRequest<A> {
  private slots: ToolbarSlot[] = [];
  private answer: Observable<A> | null = null;

  constructor(private readonly send: (slots: ToolbarSlots, language: string) => Observable<A>) {}

  load(slots: ToolbarSlots, language: string): Observable<A> {
    return defer(() => {
      this.slots.push(...(slots ?? []));
      return (this.answer ??= timer(BATCH_DELAY).pipe(
        map(() => this.slots),
        finalize(() => {
          this.slots = [];
          this.answer = null;
        }),
        switchMap((all) => this.send(all, language)),
        share(),
      ));
    });
  }
}
