import { Injector, Service, afterNextRender, inject } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { BehaviorSubject, debounceTime, filter, firstValueFrom, timeout } from 'rxjs';
import { turn } from './in-turn';
import { onceDrawn } from './once-drawn';

/** Maximum time in milliseconds to wait for the lists of the first page. */
const LIST_PATIENCE = 5000;

/**
 * Tells when the first page is shown: rendered, with its lists loaded. Everything less urgent waits for it,
 * above all outside scripts.
 */
@Service()
export class FirstScreen {
  /** The first page was shown. Components that are created later have nothing to wait for. */
  hasStood = false;

  private readonly injector = inject(Injector);
  private readonly router = inject(Router);
  private readonly awaitedLists = new BehaviorSubject(0);
  private standing: Promise<void> | null = null;

  /** Resolves when the first page is shown. Callers continue one after the other, each in its own task. */
  stands(): Promise<void> {
    return (this.standing ??= this.wait()).then(turn);
  }

  /** Called by the placeholder of a list. It must call the returned function when it is removed. */
  awaitList(): () => void {
    this.awaitedLists.next(this.awaitedLists.value + 1);
    return () => this.awaitedLists.next(this.awaitedLists.value - 1);
  }

  private async wait(): Promise<void> {
    const { navigated, events } = this.router;
    if (!navigated) await firstValueFrom(events.pipe(filter((event) => event instanceof NavigationEnd)));
    await new Promise<void>((resolve) => afterNextRender(() => resolve(), { injector: this.injector }));
    // A list that has loaded may open another one in the same task.
    const listsCame = this.awaitedLists.pipe(
      debounceTime(0),
      filter((count) => count === 0),
    );
    await firstValueFrom(listsCame.pipe(timeout(LIST_PATIENCE))).catch(() => 'The rest waits no longer.');
    await new Promise<void>(onceDrawn);
    this.hasStood = true;
  }
}
