import {
  Directive,
  ElementRef,
  booleanAttribute,
  computed,
  inject,
  input,
  model,
  output,
  signal,
} from '@angular/core';
import type { FormValueControl } from '@angular/forms/signals';
import { ParameterUtils } from '../../core/settings/parameter-utils';

/** With either decimal sign, its thousands divided or not, and what becomes one as somebody types on. */
const AMOUNT = /^\d*(?:[.,]\d{0,2})?$|^[1-9]\d{0,2}([.,])\d{3}(?:\1\d{3})*(?:[.,]\d{0,2})?$/;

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
  /** Writes whole amounts with two decimals, too, once the user has left the field. */
  readonly withCents = input(false, { transform: booleanAttribute });

  /** What the user is typing stays as it is while it stands for the value. */
  protected readonly typed = signal<string | null>(null);
  protected readonly text = computed(() => {
    const [typed, value] = [this.typed(), this.value()];
    return typed !== null && this.amountOf(typed) === value ? typed : this.write(value);
  });
  private readonly field: HTMLInputElement = inject(ElementRef).nativeElement;
  private readonly decimalSign =
    inject(ParameterUtils).getParameterValue<string>('B_CURRENCY_DECIMAL_SEPARATOR') || '.';

  protected read(): void {
    const { value, selectionEnd } = this.field;
    const before = this.text();
    // A copied amount brings its currency along, which may be shortened: "din."
    let text = value.replace(/\p{L}+\.?|[^\d.,]/gu, '');
    // Between two deletions anything may stand there.
    if (text.length > before.length && !AMOUNT.test(text)) text = before;
    if (text !== value) {
      const place = (selectionEnd ?? 0) + text.length - value.length;
      this.field.value = text;
      this.field.setSelectionRange(place, place);
    }
    this.typed.set(text);
    this.value.set(this.amountOf(text));
  }

  /**
   * The last of two different signs divides the cents. One that comes alone before three digits does so only
   * where amounts are written with it: elsewhere "1.000" is a thousand.
   */
  private amountOf(typed: string): number | null {
    const text = typed.replace(/\D$/, '');
    if (!AMOUNT.test(text) || !/\d/.test(text)) return null;
    const [first, ...more] = text.replace(/\d/g, '');
    const hasCents = more.length
      ? more.at(-1) !== first
      : first === this.decimalSign || !/\D\d{3}$/.test(text);
    // Another thousand has begun.
    if (!hasCents && !/\d{3}$/.test(text)) return null;
    const [, whole = '', cents = ''] = hasCents ? /^(.*?)(?:\D(\d*))?$/.exec(text)! : ['', text];
    return Number(`${whole.replace(/\D/g, '')}.${cents.slice(0, 2)}`);
  }

  private write(amount: number | null): string {
    const text = amount?.toFixed(Number.isInteger(amount) && !this.withCents() ? 0 : 2) ?? '';
    return text.replace('.', this.decimalSign);
  }
}
