import { Component, ViewEncapsulation, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';

/** Puts "–" and "+" beside the text field of an amount, which comes as content. */
@Component({
  selector: 'qz-amount-steps',
  imports: [TranslatePipe],
  template: `
    <button type="button" [attr.aria-label]="'card_payment.less' | translate" (click)="less.emit()">–</button>
    <ng-content />
    <button type="button" [attr.aria-label]="'card_payment.more' | translate" (click)="more.emit()">+</button>
  `,
  styleUrl: './amount-steps.css',
  encapsulation: ViewEncapsulation.None,
})
export class AmountSteps {
  readonly less = output<void>();
  readonly more = output<void>();
}
