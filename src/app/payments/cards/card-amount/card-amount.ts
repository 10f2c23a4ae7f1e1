import { Component, inject, input, output } from '@angular/core';
import type { FieldTree } from '@angular/forms/signals';
import { AppSettings } from '../../../core/settings/app-settings';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import { AmountSteps } from '../../../shared-ui/amount-steps/amount-steps';
import { stepDown, stepUp, parseSteps } from '../../../shared-ui/money-steps';
import { AmountInput } from '../../../shared-ui/forms/amount-input';
import { FORM_IMPORTS } from '../../../shared-ui/forms/form-imports';
import type { cardLimits } from '../card-limits';

/**
 * Amount field of a card payment. The buttons "–" and "+" follow the operator's steps and stay within the
 * limits.
 */
@Component({
  selector: 'qz-card-amount',
  imports: [AmountInput, AmountSteps, FORM_IMPORTS],
  template: `
    <qz-amount-steps [hasSteps]="!!steps.length" (less)="less()" (more)="more()">
      <qz-text-field [label]="label()" [unit]="currency" [hint]="hint()">
        <input qzAmount withCents placeholder="0" [formField]="amount()" (change)="settled.emit()" />
      </qz-text-field>
    </qz-amount-steps>
  `,
})
export class CardAmount {
  readonly amount = input.required<FieldTree<number | null>>();
  readonly limits = input.required<Pick<ReturnType<typeof cardLimits>, 'minimum' | 'maximum'>>();
  readonly label = input.required<string>();
  readonly hint = input<string>();
  /** The user has changed the amount and left the field. */
  readonly settled = output<void>();

  protected readonly currency = inject(AppSettings).ccyForDisplay;
  protected readonly steps = parseSteps(
    inject(ParameterUtils).getParameterValue('VUDO_INCREASE_DEPOSIT_PAYIN'),
  );

  protected less(): void {
    const { minimum, maximum } = this.limits();
    this.amount()().value.update((amount) => stepDown(this.steps, amount, { min: minimum, wrapTo: maximum }));
  }

  protected more(): void {
    this.amount()().value.update((amount) => stepUp(this.steps, amount, this.limits().maximum));
  }
}
