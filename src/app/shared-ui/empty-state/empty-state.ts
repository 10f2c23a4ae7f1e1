import { Component, input, output } from '@angular/core';

/** Says in a sentence that nothing came, and offers a way on. */
@Component({
  selector: 'qz-empty-state',
  template: `
    <p>{{ message() }}</p>
    @if (action()) {
      <button type="button" class="qz-button" (click)="act.emit()">{{ action() }}</button>
    }
  `,
  styleUrl: './empty-state.css',
  host: { role: 'status' },
})
export class EmptyState {
  readonly message = input.required<string>();
  /** The name of the way on; without one there is no button. */
  readonly action = input<string>();
  readonly act = output<void>();
}
