import { Component, ViewEncapsulation, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';

/** Adds "–" and "+" buttons to the text field of an amount, which is projected as content. */
@Component({
  selector: 'qz-amount-steps',
  imports: [TranslatePipe],
  template: `
    @if (hasSteps()) {
      <button type="button" [attr.aria-label]="'card_payment.less' | translate" (click)="less.emit()">
        –
      </button>
    }
    <ng-content />
    @if (hasSteps()) {
      <button type="button" [attr.aria-label]="'card_payment.more' | translate" (click)="more.emit()">
        +
      </button>
    }
  `,
  styleUrl: './amount-steps.css',
  encapsulation: ViewEncapsulation.None,
  host: { '[class.stepped]': 'hasSteps()' },
})
export class AmountSteps {
  /** If `false`, the field takes the whole row. */
  readonly hasSteps = input.required<boolean>();
  readonly less = output<void>();
  readonly more = output<void>();
}
