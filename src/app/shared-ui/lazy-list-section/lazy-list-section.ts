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
 * A section of a list with thousands of rows. It keeps its height, but renders its rows only while it is less
 * than a screen away from the viewport. The list around it needs `overflow: clip`.
 */
@Component({
  selector: 'qz-lazy-list-section',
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
  host: { '[style.height.px]': 'isNear() ? null : keptHeight()' },
})
export class LazyListSection {
  /** Estimated height of the rows in px. Once the rows have been rendered, their measured height is used. */
  readonly height = input.required<number>();

  protected readonly content = contentChild.required<TemplateRef<unknown>>(TemplateRef);
  protected readonly isNear = signal(false);
  protected readonly keptHeight = linkedSignal(this.height);

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const view = new IntersectionObserver((changes) => {
      const isNear = changes.at(-1)!.isIntersecting;
      if (!isNear && this.isNear()) {
        // A hidden page has no height. Keep the rows, so that the scroll position is the same when the user
        // returns.
        if (!host.offsetHeight) return;
        this.keptHeight.set(host.offsetHeight);
      }
      this.isNear.set(isNear);
    });
    afterNextRender(() => view.observe(host.lastElementChild!));
    inject(DestroyRef).onDestroy(() => view.disconnect());
  }
}
