import { Component, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';

/** Leads to the bet slip while the bars are out of view; an empty slip needs no way to it. */
@Component({
  selector: 'qz-ticket-fab',
  imports: [TranslatePipe],
  template: `
    @if (matches()) {
      <button type="button" class="icon-ticket" (click)="opened.emit()">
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
