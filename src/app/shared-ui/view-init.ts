import { DestroyRef, Directive, afterNextRender, inject, output } from '@angular/core';

/** Tells the page once that the element's view stands, in a task of its own. */
@Directive({ selector: '[qzViewInit]' })
export class ViewInit {
  readonly qzViewInit = output<void>();

  constructor() {
    const destroyRef = inject(DestroyRef);
    afterNextRender(() => {
      const task = setTimeout(() => this.qzViewInit.emit());
      destroyRef.onDestroy(() => clearTimeout(task));
    });
  }
}
