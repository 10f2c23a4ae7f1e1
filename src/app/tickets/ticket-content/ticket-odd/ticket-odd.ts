import { Component, effect, input, signal } from '@angular/core';
import { OddPipe } from '../../../core/pipes/odd-pipe';

/** For how long a changed odd is marked, in ms. */
const MARKED = 3000;

/** An odd on the slip, marked for a moment when it has risen or fallen. */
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

  protected readonly oddChangeState = signal<'off' | 'up' | 'down'>('off');
  private previous: number | null | undefined;

  constructor() {
    effect(() => {
      const [previous, odd] = [this.previous, this.oddValue()];
      this.previous = odd;
      if (previous == null || odd == null) return;
      this.oddChangeState.set(previous < odd ? 'up' : 'down');
      setTimeout(() => this.oddChangeState.set('off'), MARKED);
    });
  }
}
