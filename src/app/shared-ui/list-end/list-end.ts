import { Component, ElementRef, effect, inject, input, output } from '@angular/core';

/**
 * Placed below the rows of a list that grows as the user scrolls, on phones and desktops alike:
 * `<qz-list-end [rows]="shown().length" (reached)="showMore()" />`.
 */
@Component({
  selector: 'qz-list-end',
  template: '',
  // Overlaps the last screen of rows, so that more rows are added before the user reaches the end.
  styles: ':host { display: block; height: 100vh; margin-top: -100vh; visibility: hidden }',
})
export class ListEnd {
  /** Number of rows. After it changes, `reached` emits again if the end is still in view. */
  readonly rows = input.required<number>();
  readonly reached = output<void>();

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    effect((onCleanup) => {
      this.rows();
      const view = new IntersectionObserver((changes) => {
        if (changes.at(-1)?.isIntersecting) this.reached.emit();
      });
      view.observe(host);
      onCleanup(() => view.disconnect());
    });
  }
}
