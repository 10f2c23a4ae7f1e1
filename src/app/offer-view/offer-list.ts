import { type Signal, inject, linkedSignal } from '@angular/core';
import { rxResource } from '@angular/core/rxjs-interop';
import { type Observable, merge } from 'rxjs';
import { awakeAgain } from '../core/device/awake-again';
import { onlineAgain } from '../core/device/online-again';
import { LastAnswers } from './last-answers';

/** An answer of the offer on a screen. */
export interface OfferList<T> {
  /** What was last known, also while a newer answer is on its way or did not come. */
  readonly value: Signal<T | undefined>;
  readonly isLoading: Signal<boolean>;
  readonly hasFailed: Signal<boolean>;
  reload(): void;
}

/**
 * Asks the platform when a page opens, and anew whenever something changes that the name is made of: only
 * the answer to the newest request counts. A list that was open before is there at once.
 */
export function offerList<T>(name: string | (() => string), ask: () => Observable<T>): OfferList<T> {
  const answers = inject(LastAnswers);
  const nameOf = typeof name === 'string' ? () => name : name;
  const resource = rxResource({
    params: () => ({ name: nameOf() }),
    stream: ({ params }) => answers.andNew(params.name, ask()),
  });
  // Whoever takes up his phone in the morning must not find last night's matches.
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
