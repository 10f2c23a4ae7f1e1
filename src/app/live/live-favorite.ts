/*
 * Connects one match to the favourites, which are kept by day and match id. It injects a service,
 * so it must be called in an injection context, such as a field initializer.
 */
import { type Signal, computed, inject } from '@angular/core';
import { dayOf } from '../core/texts/day-of';
import { FavoriteService } from '../offer-data/favourites/favorite-service';
import type { LiveHeader } from '../offer-data/live/live-records';

/** Reads and toggles the favourite mark of a running match. */
export function liveFavorite(match: Signal<LiveHeader>): {
  readonly isFavorite: Signal<boolean>;
  toggle(): void;
} {
  const favorites = inject(FavoriteService);
  const day = computed(() => dayOf(Number(match().kickOffTime)));
  return {
    isFavorite: computed(() => favorites.isLiveMatchFavorite(day(), match().id)),
    toggle: () => {
      // Reads the match at the moment of the tap, so both calls concern the match shown now.
      const { id, kickOffTime } = match();
      favorites.addOrRemoveLiveMatchFavorite(day(), String(id));
      favorites.changeLiveFav(String(id), kickOffTime);
    },
  };
}
