import { DestroyRef, Directive, afterNextRender, inject, output } from '@angular/core';

/** Emits once after the element's view is rendered, in a separate task. */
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
