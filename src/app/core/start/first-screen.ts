import { Injector, Service, afterNextRender, inject } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { BehaviorSubject, debounceTime, filter, firstValueFrom, timeout } from 'rxjs';
import { nextTask } from './task-queue';
import { afterNextPaint } from './after-next-paint';

/** Maximum time in milliseconds to wait for the lists of the first page. */
const LIST_TIMEOUT = 5000;

/**
 * Tells when the first page is shown: rendered, with its lists loaded. Everything less urgent waits for it,
 * above all third-party scripts.
 */
@Service()
export class FirstScreen {
  /** The first page was shown. Components that are created later have nothing to wait for. */
  wasShown = false;

  private readonly injector = inject(Injector);
  private readonly router = inject(Router);
  private readonly pendingLists = new BehaviorSubject(0);
  private shown: Promise<void> | null = null;

  /** Resolves when the first page is shown. Callers continue one after the other, each in its own task. */
  whenShown(): Promise<void> {
    this.shown ??= this.waitUntilShown();
    return this.shown.then(nextTask);
  }

  /** Called by the placeholder of a list. It must call the returned function when it is removed. */
  addPendingList(): () => void {
    this.pendingLists.next(this.pendingLists.value + 1);
    return () => this.pendingLists.next(this.pendingLists.value - 1);
  }

  private async waitUntilShown(): Promise<void> {
    const { navigated, events } = this.router;
    if (!navigated) await firstValueFrom(events.pipe(filter((event) => event instanceof NavigationEnd)));
    await new Promise<void>((resolve) => afterNextRender(() => resolve(), { injector: this.injector }));
    // A list that has loaded may open another one in the same task.
    const allListsLoaded = this.pendingLists.pipe(
      debounceTime(0),
      filter((count) => count === 0),
    );
    // After the timeout, the page counts as shown even if lists are missing.
    await firstValueFrom(allListsLoaded.pipe(timeout(LIST_TIMEOUT))).catch(() => undefined);
    await new Promise<void>((resolve) => afterNextPaint(resolve));
    this.wasShown = true;
  }
}
