import { NgComponentOutlet } from '@angular/common';
import { Component, type Type, computed, inject, input } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { Observable, from, switchMap, tap } from 'rxjs';
import { clientPart } from '../../core/start/client-parts';
import { FirstScreen } from '../../core/start/first-screen';
import { afterFrame } from '../in-portions';

type Load = () => Promise<Type<unknown>>;

const arrived = new WeakMap<Load, Type<unknown>>();

/**
 * Renders a lazy-loaded component. Loads it after the first screen, and retries until it succeeds. (A `@defer`
 * block that fails once stays empty.)
 *
 * For parts that are on every page, define `load` outside of the class. The component is then found in the cache
 * and rendered at once, so that it doesn't flicker when the next page opens.
 */
@Component({
  selector: 'qz-part',
  imports: [NgComponentOutlet],
  template: '<ng-container *ngComponentOutlet="component(); inputs: inputs()" />',
  styles: ':host { display: contents; }',
})
export class Part {
  readonly load = input.required<Load>();
  readonly inputs = input<Record<string, unknown>>();

  private readonly firstScreen = inject(FirstScreen);

  private readonly arriving = toSignal(
    toObservable(this.load).pipe(
      switchMap((load) =>
        (this.firstScreen.hasStood
          ? clientPart(load)
          : from(this.firstScreen.stands()).pipe(
              switchMap(() => clientPart(load)),
              switchMap(onceItsTurn),
            )
        ).pipe(tap((component) => arrived.set(load, component))),
      ),
    ),
    { initialValue: null },
  );

  protected readonly component = computed(() => arrived.get(this.load()) ?? this.arriving());
}

/** Parts that load at the same time, as after the first screen, are rendered one per frame. */
function onceItsTurn<T>(component: T): Observable<T> {
  return new Observable((observer) =>
    afterFrame(() => {
      observer.next(component);
      observer.complete();
    }),
  );
}
