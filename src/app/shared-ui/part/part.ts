import { NgComponentOutlet } from '@angular/common';
import { Component, type Type, inject, input } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { Observable, from, switchMap } from 'rxjs';
import { clientPart } from '../../core/start/client-parts';
import { FirstScreen } from '../../core/start/first-screen';
import { afterFrame } from '../in-portions';

/**
 * A piece of a screen that comes with a later download: it is asked for once the first screen stands, and until it
 * comes. A `@defer` that fails once would leave its place empty.
 */
@Component({
  selector: 'qz-part',
  imports: [NgComponentOutlet],
  template: '<ng-container *ngComponentOutlet="component(); inputs: inputs()" />',
  styles: ':host { display: contents; }',
})
export class Part {
  readonly load = input.required<() => Promise<Type<unknown>>>();
  readonly inputs = input<Record<string, unknown>>();

  private readonly firstScreen = inject(FirstScreen);

  protected readonly component = toSignal(
    toObservable(this.load).pipe(
      switchMap((load) => from(this.firstScreen.stands()).pipe(switchMap(() => clientPart(load)))),
      switchMap(onceItsTurn),
    ),
    { initialValue: null },
  );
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
