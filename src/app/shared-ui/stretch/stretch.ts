import { NgTemplateOutlet } from '@angular/common';
import {
  Component,
  DestroyRef,
  ElementRef,
  TemplateRef,
  afterNextRender,
  contentChild,
  inject,
  input,
  linkedSignal,
  signal,
} from '@angular/core';

/**
 * A stretch of a list of thousands of rows: it keeps its place, and its rows are there only while the user is
 * less than a screen away. The list around it needs `overflow: clip`.
 */
@Component({
  selector: 'qz-stretch',
  imports: [NgTemplateOutlet],
  template: `
    @if (isNear()) {
      <ng-container [ngTemplateOutlet]="content()" />
    }
    <div></div>
  `,
  styles: `
    :host {
      display: block;
      position: relative;
    }

    div {
      position: absolute;
      inset: -100vh 0;
      visibility: hidden;
      pointer-events: none;
    }
  `,
  host: { '[style.height.px]': 'isNear() ? null : place()' },
})
export class Stretch {
  /** About how many pixels its rows need; once they have been drawn it knows better. */
  readonly height = input.required<number>();

  protected readonly content = contentChild.required<TemplateRef<unknown>>(TemplateRef);
  protected readonly isNear = signal(false);
  protected readonly place = linkedSignal(this.height);

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const view = new IntersectionObserver((changes) => {
      const isNear = changes.at(-1)!.isIntersecting;
      if (!isNear && this.isNear()) {
        // A page that waits for its user has no height, and must not have lost his place when he is back.
        if (!host.offsetHeight) return;
        this.place.set(host.offsetHeight);
      }
      this.isNear.set(isNear);
    });
    afterNextRender(() => view.observe(host.lastElementChild!));
    inject(DestroyRef).onDestroy(() => view.disconnect());
  }
}
