import { Component, DestroyRef, booleanAttribute, computed, inject, input } from '@angular/core';
import { FirstScreen } from '../../core/start/first-screen';

/** Grey placeholder rows for a list that is loading. */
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
  /** If set, each row has the shape of a match: two names and their odds. */
  readonly matches = input(false, { transform: booleanAttribute });

  protected readonly rows = computed(() => Array.from({ length: this.count() }, (_, row) => row));

  constructor() {
    inject(DestroyRef).onDestroy(inject(FirstScreen).addPendingList());
  }
}
