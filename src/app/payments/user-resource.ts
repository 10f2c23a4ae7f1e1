import { DOCUMENT, type ResourceRef, type Signal, computed, inject } from '@angular/core';
import { rxResource, takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import {
  type Observable,
  Subject,
  defer,
  fromEvent,
  merge,
  retry,
  skip,
  startWith,
  switchMap,
  throwError,
  timer,
} from 'rxjs';
import { BalanceService } from '../core/user/balance-service';
import { UserInfoService } from '../core/user/user-info-service';
import { RETRY_DELAY } from './retry-delay';

/** Data of the user for a page, such as their last payments. */
export interface UserResource<T> {
  /** `undefined` until the first response. */
  readonly value: Signal<T | undefined>;
  /** Set if the first request has failed. */
  readonly error: Signal<unknown>;
  readonly isLoading: Signal<boolean>;
  /** Replaces a running request, because that may have been sent before the latest change. */
  reload(): void;
}

/**
 * Loads data of the user. Loads it again when another user logs in, when the balance changes, and when the user
 * returns from another page. The previous data stays until the latest response arrives.
 */
export function userResource<T>(load: () => Observable<T>): UserResource<T> {
  const user = toSignal(inject(UserInfoService).iUserInfoData, { requireSync: true });
  const reloads = new Subject<void>();
  const retryDelay = (error: unknown) => (data.hasValue() ? timer(RETRY_DELAY) : throwError(() => error));
  const data: ResourceRef<T | undefined> = rxResource({
    params: computed(() => user()?.uuid),
    stream: () =>
      reloads.pipe(
        startWith(undefined),
        switchMap(() => defer(load).pipe(retry({ delay: retryDelay }))),
      ),
  });
  // If the first request fails, the stream ends, and the resource has to start it again.
  const reload = () => {
    if (reloads.observed) reloads.next();
    else data.reload();
  };
  const balanceChanges = inject(BalanceService).getInternetBalanceSubject().pipe(skip(1));
  merge(balanceChanges, fromEvent(inject(DOCUMENT), 'visibilitychange'))
    .pipe(takeUntilDestroyed())
    .subscribe(reload);
  const value = computed(() => (data.hasValue() ? data.value() : undefined));
  return { value, error: data.error, isLoading: data.isLoading, reload };
}
