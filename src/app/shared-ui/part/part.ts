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
 * A piece of a screen that comes with a later download: it is asked for once the first screen stands, and until it
 * comes. A `@defer` that fails once would leave its place empty.
 *
 * What every page has must not flash when the next one opens: its `load` stands outside of the class, so that the
 * piece is known again and drawn at once.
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

/** What comes at once, as after the first screen, is drawn piece by piece. */
function onceItsTurn<T>(component: T): Observable<T> {
  return new Observable((observer) =>
    afterFrame(() => {
      observer.next(component);
      observer.complete();
    }),
  );
}
