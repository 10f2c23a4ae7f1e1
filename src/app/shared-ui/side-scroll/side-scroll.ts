import { Component, type ElementRef, effect, signal, viewChild } from '@angular/core';

/**
 * A row that scrolls sideways. Mouse users get an arrow at each end that hides content. The keyboard doesn't
 * need the arrows, because the row scrolls with the focus.
 */
@Component({
  selector: 'qz-side-scroll',
  template: `
    <div #row class="row" [class.before]="before()" [class.after]="after()" (scroll)="measure()">
      <div #content class="content"><ng-content /></div>
    </div>
    @if (before()) {
      <button
        type="button"
        class="icon-arrow-left-w"
        tabindex="-1"
        aria-hidden="true"
        (click)="move(-1)"
      ></button>
    }
    @if (after()) {
      <button
        type="button"
        class="next icon-arrow-right"
        tabindex="-1"
        aria-hidden="true"
        (click)="move(1)"
      ></button>
    }
  `,
  styleUrl: './side-scroll.css',
})
export class SideScroll {
  protected readonly before = signal(false);
  protected readonly after = signal(false);
  private readonly row = viewChild.required<ElementRef<HTMLElement>>('row');
  private readonly content = viewChild.required<ElementRef<HTMLElement>>('content');

  constructor() {
    effect((onCleanup) => {
      const sizes = new ResizeObserver(() => this.measure());
      sizes.observe(this.row().nativeElement);
      sizes.observe(this.content().nativeElement);
      onCleanup(() => sizes.disconnect());
    });
  }

  /** Scrolls the given element to the start of the row. */
  scrollToElement({ offsetLeft }: HTMLElement): void {
    this.row().nativeElement.scrollTo({ left: offsetLeft, behavior: 'smooth' });
  }

  protected measure(): void {
    const { scrollLeft, clientWidth, scrollWidth } = this.row().nativeElement;
    this.before.set(scrollLeft > 1);
    this.after.set(scrollLeft + clientWidth < scrollWidth - 1);
  }

  /** Scrolls by three quarters of the width, so that the outermost entries stay visible. */
  protected move(direction: 1 | -1): void {
    const row = this.row().nativeElement;
    row.scrollBy({ left: direction * row.clientWidth * 0.75, behavior: 'smooth' });
  }
}
