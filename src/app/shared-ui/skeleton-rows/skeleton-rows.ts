import { Component, DestroyRef, booleanAttribute, computed, inject, input } from '@angular/core';
import { FirstScreen } from '../../core/start/first-screen';

/** Grey rows in the shape of the list that is on its way. */
@Component({
  selector: 'qz-skeleton-rows',
  template: `
    @for (row of rows(); track row) {
      <div class="row">
        <span class="text"></span>
        <span class="odd"></span>
        @if (matches()) {
          <span class="odd"></span>
          <span class="odd"></span>
        }
      </div>
    }
  `,
  styleUrl: './skeleton-rows.css',
  host: { 'aria-hidden': 'true', '[class.matches]': 'matches()' },
})
export class SkeletonRows {
  readonly count = input(6);
  /** Two names and their odds in each row. */
  readonly matches = input(false, { transform: booleanAttribute });

  protected readonly rows = computed(() => Array.from({ length: this.count() }, (_, row) => row));

  constructor() {
    inject(DestroyRef).onDestroy(inject(FirstScreen).awaitList());
  }
}
