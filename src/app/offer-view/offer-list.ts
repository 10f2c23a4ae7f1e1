import { type Signal, computed, inject, linkedSignal } from '@angular/core';
import { rxResource } from '@angular/core/rxjs-interop';
import { type Observable, merge } from 'rxjs';
import { awakeAgain } from '../core/device/awake-again';
import { onlineAgain } from '../core/device/online-again';
import { ListCache } from './list-cache';

/** A response of the offer that is shown on a screen. */
export interface OfferList<T> {
  /** The last known response, even while a newer one is loading or if it has failed. */
  readonly value: Signal<T | undefined>;
  readonly isLoading: Signal<boolean>;
  readonly hasFailed: Signal<boolean>;
  reload(): void;
}

interface NamedResponse<T> {
  readonly name: string;
  readonly response: T | undefined;
}

/**
 * Loads data of the offer when a page opens, and again when `name` changes. Only the response to the newest
 * request counts. If the list was open before, its last response is shown at once.
 */
export function offerList<T>(name: string | (() => string), request: () => Observable<T>): OfferList<T> {
  const cache = inject(ListCache);
  const nameOf = typeof name === 'string' ? () => name : name;
  const resource = rxResource({
    params: () => ({ name: nameOf() }),
    stream: ({ params }) => cache.cachedThenFresh(params.name, request()),
  });
  // After a night, the list would still show yesterday's matches.
  merge(onlineAgain(), awakeAgain()).subscribe(() => resource.reload());
  const latest = linkedSignal<NamedResponse<T>, NamedResponse<T>>({
    source: () => ({ name: nameOf(), response: resource.hasValue() ? resource.value() : undefined }),
    computation: (now, previous) =>
      now.response === undefined && previous?.value.name === now.name ? previous.value : now,
  });
  return {
    value: computed(() => latest().response),
    isLoading: resource.isLoading,
    hasFailed: computed(() => resource.status() === 'error'),
    reload: () => resource.reload(),
  };
}
