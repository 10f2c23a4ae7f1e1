import { Component, computed, input } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { throttleTime } from 'rxjs';
import { SkinElements } from '../../../shared-ui/skin-elements';
import { counterCells } from './counter-cells';

/** Duration of the digit animation in ms. Faster changes are throttled, or the animation would never finish. */
const ANIMATION_DURATION = 500;

/** Shows an amount. Digits that change drop in with an animation. */
@Component({
  selector: 'qz-jackpot-counter',
  imports: [SkinElements],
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

  private readonly shownAmount = toSignal(
    toObservable(this.amount).pipe(
      throttleTime(ANIMATION_DURATION, undefined, { leading: true, trailing: true }),
    ),
  );
  protected readonly cells = computed(() => counterCells(this.shownAmount() ?? this.amount()));
  protected readonly spoken = computed(() =>
    this.cells()
      .map(({ text }) => text)
      .join(''),
  );
}
