import { Directive, afterNextRender, output } from '@angular/core';

/** Tells the page once that the element's view stands, in a task of its own. */
@Directive({ selector: '[qzViewInit]' })
export class ViewInit {
  readonly qzViewInit = output<void>();

  constructor() {
    afterNextRender(() => setTimeout(() => this.qzViewInit.emit()));
  }
}
