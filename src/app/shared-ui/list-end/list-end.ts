import { Component, ElementRef, effect, inject, input, output } from '@angular/core';

/**
 * Stands below the rows of a list that grows as the user scrolls, on phones and on desktops alike:
 * `<qz-list-end [rows]="shown().length" (reached)="showMore()" />`.
 */
@Component({
  selector: 'qz-list-end',
  template: '',
  // Reaches up over the last screen of rows, so that more of them stand there before the user does.
  styles: ':host { display: block; height: 100vh; margin-top: -100vh; visibility: hidden }',
})
export class ListEnd {
  /** How many there are: once they have grown, the end may still be in view, and is told again. */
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
