import { Component, ElementRef, inject, input, output } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { interval, merge } from 'rxjs';
import { onlineAgain } from '../../core/device/online-again';

/** How often what has failed is asked for again by itself. */
const RETRY = 15_000;

/** Says in a sentence that nothing came, or that something failed, and offers a way on. */
@Component({
  selector: 'qz-empty-state',
  template: `
    <p>{{ message() }}</p>
    @if (action()) {
      <button type="button" class="qz-button" (click)="act.emit()">{{ action() }}</button>
    }
  `,
  styleUrl: './empty-state.css',
  host: { role: 'status', '[class.failed]': 'failed()' },
})
export class EmptyState {
  readonly message = input.required<string>();
  /** The name of the way on; without one there is no button. */
  readonly action = input<string>();
  /** While it is seen, it goes its way on by itself, at once when the device is connected again. */
  readonly failed = input(false);
  readonly act = output<void>();

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    merge(interval(RETRY), onlineAgain())
      .pipe(takeUntilDestroyed())
      .subscribe(() => {
        if (this.failed() && host.offsetHeight) this.act.emit();
      });
  }
}
