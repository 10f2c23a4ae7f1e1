import { Component, input, output } from '@angular/core';

/** Message for an empty list or a failed request, with an optional button. */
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
  /** Label of the button. Without a label there is no button. */
  readonly action = input<string>();
  readonly act = output<void>();
}
