import { Component, input } from '@angular/core';
import { OddPipe } from '../../../core/pipes/odd-pipe';
import { oddChange } from '../../../shared-ui/odd-change';

/** An odd on the slip, highlighted for a moment when it has risen or fallen. */
@Component({
  selector: 'qz-ticket-odd',
  imports: [OddPipe],
  template: `
    <strong class="ticket-odd" [class]="oddChangeState()">{{ oddValue() | odd }}</strong>
  `,
  styleUrl: './ticket-odd.css',
})
export class TicketOdd {
  readonly oddValue = input<number | null>();

  protected readonly oddChangeState = oddChange(this.oddValue);
}
