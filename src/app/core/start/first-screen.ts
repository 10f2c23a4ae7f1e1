import { Injector, Service, afterNextRender, inject } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { BehaviorSubject, debounceTime, filter, firstValueFrom, timeout } from 'rxjs';
import { turn } from './in-turn';
import { onceDrawn } from './once-drawn';

/** A list that does not come holds the rest back for no longer than this. */
const LIST_PATIENCE = 5000;

/**
 * Whatever the visitor did not come for, outside scripts above all, waits until the first page stands: it is
 * drawn, and the lists on it have come.
 */
@Service()
export class FirstScreen {
  /** Whatever opens from now on has nothing to wait for. */
  hasStood = false;

  private readonly injector = inject(Injector);
  private readonly router = inject(Router);
  private readonly awaitedLists = new BehaviorSubject(0);
  private standing: Promise<void> | null = null;

  /** Whoever waits gets his turn then. */
  stands(): Promise<void> {
    return (this.standing ??= this.wait()).then(turn);
  }

  /** Called by what keeps the place of a list; what comes back is called when it goes. */
  awaitList(): () => void {
    this.awaitedLists.next(this.awaitedLists.value + 1);
    return () => this.awaitedLists.next(this.awaitedLists.value - 1);
  }

  private async wait(): Promise<void> {
    const { navigated, events } = this.router;
    if (!navigated) await firstValueFrom(events.pipe(filter((event) => event instanceof NavigationEnd)));
    await new Promise<void>((resolve) => afterNextRender(() => resolve(), { injector: this.injector }));
    // One that has come may open the next within the same turn.
    const listsCame = this.awaitedLists.pipe(
      debounceTime(0),
      filter((count) => count === 0),
    );
    await firstValueFrom(listsCame.pipe(timeout(LIST_PATIENCE))).catch(() => 'The rest waits no longer.');
    await new Promise<void>(onceDrawn);
    this.hasStood = true;
  }
}
