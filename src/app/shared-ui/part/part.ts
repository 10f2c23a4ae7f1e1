import { NgComponentOutlet } from '@angular/common';
import { Component, type Type, input } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { switchMap } from 'rxjs';
import { clientPart } from '../../core/start/client-parts';

/**
 * A piece of a screen that is a download of its own, and is asked for until it comes. A `@defer` that fails
 * once would leave its place empty.
 */
@Component({
  selector: 'qz-part',
  imports: [NgComponentOutlet],
  template: '<ng-container *ngComponentOutlet="component()" />',
  styles: ':host { display: contents; }',
})
export class Part {
  readonly load = input.required<() => Promise<Type<unknown>>>();

  protected readonly component = toSignal(toObservable(this.load).pipe(switchMap(clientPart)), {
    initialValue: null,
  });
}
