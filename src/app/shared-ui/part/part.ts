import { NgComponentOutlet } from '@angular/common';
import { Component, type Type, booleanAttribute, inject, input } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { Observable, from, switchMap } from 'rxjs';
import { clientPart } from '../../core/start/client-parts';
import { FirstScreen } from '../../core/start/first-screen';
import { afterFrame } from '../in-portions';

/**
 * A piece of a screen that is a download of its own, and is asked for until it comes. A `@defer` that fails
 * once would leave its place empty.
 */
@Component({
  selector: 'qz-part',
  imports: [NgComponentOutlet],
  template: '<ng-container *ngComponentOutlet="isSeen() ? component() : null; inputs: inputs()" />',
  styles: ':host { display: contents; }',
})
export class Part {
  readonly load = input.required<() => Promise<Type<unknown>>>();
  readonly inputs = input<Record<string, unknown>>();
  /** For what nobody looks at first: it is asked for once the first screen stands. */
  readonly later = input(false, { transform: booleanAttribute });

  /** What nobody can see yet is at hand, but not drawn. */
  readonly isSeen = input(true);

  private readonly firstScreen = inject(FirstScreen);

  protected readonly component = toSignal(
    toObservable(this.load).pipe(
      switchMap((load) =>
        this.later()
          ? from(this.firstScreen.stands()).pipe(
              switchMap(() => clientPart(load)),
              switchMap(onceItsTurn),
            )
          : clientPart(load),
      ),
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
