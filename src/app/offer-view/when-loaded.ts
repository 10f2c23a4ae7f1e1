import { type Signal, computed, effect, untracked } from '@angular/core';

/** Calls back when a match has loaded, from the cache or from the platform, but not again when it is updated. */
export function whenLoaded<T>(match: Signal<T | null | undefined>, callBack: (match: T) => void): void {
  const isLoaded = computed(() => !!match());
  effect(() => {
    if (isLoaded()) untracked(() => callBack(match()!));
  });
}
