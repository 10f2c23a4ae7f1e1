import { Component, computed, input } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { throttleTime } from 'rxjs';
import { Named } from '../../../shared-ui/named';
import { counterCells } from './counter-cells';

/** So long a digit drops: whatever comes sooner would only keep it from arriving. */
const DROP = 500;

/** An amount whose digits drop in one by one as they change. */
@Component({
  selector: 'qz-jackpot-counter',
  imports: [Named],
  template: `
    <span class="spoken">{{ spoken() }}</span>
    <span aria-hidden="true">
      @for (cell of cells(); track cell.key) {
        @if (cell.isDigit) {
          <qz-jackpot-counter-digit class="animatedigit">{{ cell.text }}</qz-jackpot-counter-digit>
        } @else {
          <span>{{ cell.text }}</span>
        }
      }
    </span>
  `,
  styleUrl: './jackpot-counter.css',
})
export class JackpotCounter {
  readonly amount = input.required<number>();

  private readonly shown = toSignal(
    toObservable(this.amount).pipe(throttleTime(DROP, undefined, { leading: true, trailing: true })),
  );
  protected readonly cells = computed(() => counterCells(this.shown() ?? this.amount()));
  protected readonly spoken = computed(() =>
    this.cells()
      .map(({ text }) => text)
      .join(''),
  );
}
