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

/** Amounts such as "1250,50" and "1.250,50". Both also match while the decimals are incomplete. */
const PLAIN_AMOUNT = /^\d*([.,]\d{0,2})?$/;
const GROUPED_AMOUNT = /^[1-9]\d{0,2}([.,])\d{3}(\1\d{3})*([.,]\d{0,2})?$/;

/**
 * Text field for an amount of money, with either decimal separator. A number field doesn't work: browsers drop
 * the separator that their own language doesn't use, and turn "12,5" into 125. Characters that don't fit an
 * amount are rejected.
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
  /** If set, whole amounts also get two decimals when the user leaves the field. */
  readonly withCents = input(false, { transform: booleanAttribute });

  /** The text as the user has typed it. It stays unchanged as long as it stands for the value. */
  protected readonly typed = signal<string | null>(null);
  protected readonly text = computed(() => {
    const [typed, value] = [this.typed(), this.value()];
    return typed !== null && this.parseAmount(typed) === value ? typed : this.formatAmount(value);
  });
  private readonly field: HTMLInputElement = inject(ElementRef).nativeElement;
  private readonly decimalSign =
    inject(ParameterUtils).getParameterValue<string>('B_CURRENCY_DECIMAL_SEPARATOR') || '.';

  protected read(): void {
    const { value, selectionEnd } = this.field;
    const before = this.text();
    // A copied amount may contain its currency, also abbreviated, as in "din."
    let text = value.replace(/\p{L}+\.?|[^\d.,]/gu, '');
    // While the user deletes characters, the text may be invalid for a moment.
    if (text.length > before.length && !isAmount(text)) text = before;
    if (text !== value) {
      const cursor = (selectionEnd ?? 0) + text.length - value.length;
      this.field.value = text;
      this.field.setSelectionRange(cursor, cursor);
    }
    this.typed.set(text);
    this.value.set(this.parseAmount(text));
  }

  private parseAmount(typed: string): number | null {
    const text = typed.replace(/\D$/, '');
    if (!isAmount(text) || !/\d/.test(text)) return null;
    const groups = text.split(/\D/);
    const cents = this.hasCents(text) ? groups.pop()! : '';
    // The last group of thousands is still incomplete.
    if (groups.length > 1 && groups.at(-1)!.length < 3) return null;
    return Number(`${groups.join('')}.${cents.slice(0, 2)}`);
  }

  /**
   * Returns whether the last separator precedes decimals. If there are several, it does when it differs from the
   * first. A single one before exactly three digits does only if the platform uses it as the decimal separator:
   * otherwise "1.000" is a thousand.
   */
  private hasCents(text: string): boolean {
    const separators = text.replace(/\d/g, '');
    if (separators.length > 1) return separators.at(-1) !== separators[0];
    return separators === this.decimalSign || /\D\d{0,2}$/.test(text);
  }

  private formatAmount(amount: number | null): string {
    const text = amount?.toFixed(Number.isInteger(amount) && !this.withCents() ? 0 : 2) ?? '';
    return text.replace('.', this.decimalSign);
  }
}

function isAmount(text: string): boolean {
  return PLAIN_AMOUNT.test(text) || GROUPED_AMOUNT.test(text);
}
