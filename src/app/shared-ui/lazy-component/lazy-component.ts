import { NgComponentOutlet } from '@angular/common';
import { Component, type Type, computed, inject, input } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { Observable, from, switchMap, tap } from 'rxjs';
import { loadBundle } from '../../core/start/load-bundle';
import { FirstScreen } from '../../core/start/first-screen';
import { afterFrame } from '../render-in-batches';

type ComponentLoader = () => Promise<Type<unknown>>;

const componentCache = new WeakMap<ComponentLoader, Type<unknown>>();

/**
 * Renders a lazy-loaded component. Loads it after the first screen, and retries until it succeeds. (A `@defer`
 * block that fails once stays empty.)
 *
 * For parts that are on every page, define `load` outside of the class. The component is then found in the cache
 * and rendered at once, so that it doesn't flicker when the next page opens.
 */
@Component({
  selector: 'qz-lazy-component',
  imports: [NgComponentOutlet],
  template: '<ng-container *ngComponentOutlet="component(); inputs: inputs()" />',
  styles: ':host { display: contents; }',
})
export class LazyComponent {
  readonly load = input.required<ComponentLoader>();
  readonly inputs = input<Record<string, unknown>>();

  private readonly firstScreen = inject(FirstScreen);

  private readonly loadedComponent = toSignal(
    toObservable(this.load).pipe(
      switchMap((load) =>
        this.loadComponent(load).pipe(tap((component) => componentCache.set(load, component))),
      ),
    ),
    { initialValue: null },
  );

  protected readonly component = computed(() => componentCache.get(this.load()) ?? this.loadedComponent());

  private loadComponent(load: ComponentLoader): Observable<Type<unknown>> {
    if (this.firstScreen.wasShown) return loadBundle(load);
    return from(this.firstScreen.whenShown()).pipe(
      switchMap(() => loadBundle(load)),
      switchMap(afterNextFrame),
    );
  }
}

/** Parts that load at the same time, as after the first screen, are rendered one per frame. */
function afterNextFrame<T>(component: T): Observable<T> {
  return new Observable((observer) =>
    afterFrame(() => {
      observer.next(component);
      observer.complete();
    }),
  );
}
