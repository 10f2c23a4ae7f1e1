import { type Signal, inject, linkedSignal } from '@angular/core';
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
  const value = linkedSignal<
    { name: string; answer: T | undefined },
    { name: string; answer: T | undefined }
  >({
    source: () => ({ name: nameOf(), answer: resource.hasValue() ? resource.value() : undefined }),
    computation: (now, former) =>
      now.answer === undefined && former?.value.name === now.name ? former.value : now,
  });
  const answer = () => value().answer;
  return {
    value: answer as Signal<T | undefined>,
    isLoading: resource.isLoading,
    hasFailed: linkedSignal(() => resource.status() === 'error'),
    reload: () => resource.reload(),
  };
}
