import { Component, computed, input } from '@angular/core';
import { counterCells } from './counter-cells';

/** An amount whose digits drop in one by one as they change. */
@Component({
  selector: 'qz-jackpot-counter',
  template: `
    <span class="spoken">{{ spoken() }}</span>
    <span aria-hidden="true">
      @for (cell of cells(); track cell.key) {
        <span [class.animatedigit]="cell.isDigit">{{ cell.text }}</span>
      }
    </span>
  `,
  styleUrl: './jackpot-counter.css',
})
export class JackpotCounter {
  readonly amount = input.required<number>();

  protected readonly cells = computed(() => counterCells(this.amount()));
  protected readonly spoken = computed(() =>
    this.cells()
      .map(({ text }) => text)
      .join(''),
  );
}
