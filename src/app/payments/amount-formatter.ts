import { inject } from '@angular/core';
import { NumberFormatPipe } from '../core/pipes/number-format-pipe';
import { AppSettings } from '../core/settings/app-settings';

/** Returns a function that inserts an amount and its currency into the operator's texts, at "{0}" and "{1}". */
export function amountFormatter(): (text: string, amount: number) => string {
  const numbers = inject(NumberFormatPipe);
  const currency = inject(AppSettings).ccyForDisplay ?? '';
  return (text, amount) =>
    text
      .replace('{0}', () => numbers.transform(amount, Number.isInteger(amount) ? 0 : 2))
      .replace('{1}', () => currency);
}
