import { type Observable, defer, finalize, map, share, switchMap, timer } from 'rxjs';
import type { ToolbarSlot, ToolbarSlots } from './toolbar-slot';

/** Time in milliseconds to wait for other menus before the request is sent. */
const BATCH_DELAY = 50;

/** Combines the requests of several menus at the same time into a single one for the items of all of them. */
export class BatchedRequest<T> {
  private slots: ToolbarSlot[] = [];
  private response: Observable<T> | null = null;

  constructor(private readonly send: (slots: ToolbarSlots, language: string) => Observable<T>) {}

  load(slots: ToolbarSlots, language: string): Observable<T> {
    return defer(() => {
      this.slots.push(...(slots ?? []));
      this.response ??= this.sendAfterDelay(language);
      return this.response;
    });
  }

  private sendAfterDelay(language: string): Observable<T> {
    return timer(BATCH_DELAY).pipe(
      map(() => this.slots),
      // Menus that ask after the delay need a new request. This also runs if all menus cancel before.
      finalize(() => {
        this.slots = [];
        this.response = null;
      }),
      switchMap((slots) => this.send(slots, language)),
      share(),
    );
  }
}
