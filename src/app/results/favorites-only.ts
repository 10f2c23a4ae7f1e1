import { type Signal, afterNextRender, computed, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ResultsHandlerService } from './results-handler-service';

/**
 * Whether only favourites are shown, for the star that says so. It starts off whatever it is given, and
 * the choice of an earlier visit still holds: so the star hears of it once it stands.
 */
export function favoritesOnly(): Signal<boolean> {
  const stands = signal(false);
  afterNextRender(() => stands.set(true));
  const isOn = toSignal(inject(ResultsHandlerService).getShowFavoriteAsObservable());
  return computed(() => stands() && !!isOn());
}
