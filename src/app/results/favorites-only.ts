import { type Signal, afterNextRender, computed, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ResultsHandlerService } from './results-handler-service';

/**
 * Tells `FavoriteSwitch` whether only favourites are shown. The switch ignores the initial value of its input,
 * so the selection of an earlier visit is passed on after the first render.
 */
export function favoritesOnly(): Signal<boolean> {
  const isRendered = signal(false);
  afterNextRender(() => isRendered.set(true));
  const isOn = toSignal(inject(ResultsHandlerService).getShowFavoriteAsObservable());
  return computed(() => isRendered() && !!isOn());
}
