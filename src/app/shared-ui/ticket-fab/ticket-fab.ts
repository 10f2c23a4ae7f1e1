import { Component, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';

/** Leads to the bet slip while the bars are out of view; an empty slip needs no way to it. */
@Component({
  selector: 'qz-ticket-fab',
  imports: [TranslatePipe],
  template: `
    @if (matches()) {
      <button type="button" (click)="opened.emit()">
        <svg viewBox="0 0 24 24" aria-hidden="true">
          <path d="M5 3h14v18l-3.5-2-3.5 2-3.5-2L5 21zM9 8h6M9 12h6" />
        </svg>
        {{ 'global.ticket' | translate }}
        <strong>{{ matches() }}</strong>
      </button>
    }
  `,
  styleUrl: './ticket-fab.css',
})
export class TicketFab {
  readonly matches = input.required<number>();
  readonly opened = output<void>();
}
