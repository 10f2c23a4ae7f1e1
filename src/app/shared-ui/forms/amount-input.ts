import { Directive, ElementRef, computed, inject, model, output, signal } from '@angular/core';
import type { FormValueControl } from '@angular/forms/signals';
import { ParameterUtils } from '../../core/settings/parameter-utils';

const AMOUNT = /^\d*(?:[.,]\d{0,2})?$/;

/**
 * An amount of money that is typed, with either decimal sign: browsers drop the one that their own language
 * lacks from a number field, and make 125 of "12,5". What makes no amount is not taken.
 */
@Directive({
  selector: 'input[qzAmount]',
  host: {
    type: 'text',
    inputmode: 'decimal',
    autocomplete: 'off',
    '[value]': 'text()',
    '(input)': 'read()',
    '(blur)': 'typed.set(null); touch.emit()',
  },
})
export class AmountInput implements FormValueControl<number | null> {
  readonly value = model<number | null>(null);
  readonly touch = output<void>();

  /** What the user is typing stays as it is while it stands for the value. */
  protected readonly typed = signal<string | null>(null);
  protected readonly text = computed(() => {
    const [typed, value] = [this.typed(), this.value()];
    return typed !== null && amountOf(typed) === value ? typed : this.write(value);
  });
  private readonly field: HTMLInputElement = inject(ElementRef).nativeElement;
  private readonly decimalSign =
    inject(ParameterUtils).getParameterValue<string>('B_CURRENCY_DECIMAL_SEPARATOR') || '.';

  protected read(): void {
    const { value, selectionEnd } = this.field;
    if (AMOUNT.test(value)) {
      this.typed.set(value);
      this.value.set(amountOf(value));
    } else {
      const before = this.text();
      const place = (selectionEnd ?? 0) + before.length - value.length;
      this.field.value = before;
      this.field.setSelectionRange(place, place);
    }
  }

  private write(amount: number | null): string {
    const text = amount?.toFixed(Number.isInteger(amount) ? 0 : 2) ?? '';
    return text.replace('.', this.decimalSign);
  }
}

/** None where no digit stands yet. */
function amountOf(text: string): number | null {
  return /\d/.test(text) ? Number(text.replace(',', '.')) : null;
}
