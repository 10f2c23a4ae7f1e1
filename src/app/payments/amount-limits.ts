import { inject } from '@angular/core';
import { type SchemaPath, max, min, required } from '@angular/forms/signals';
import { TranslateService } from '@ngx-translate/core';
import { ParameterUtils } from '../core/settings/parameter-utils';

/**
 * The bounds of an amount, which the operator sets with two server parameters; one that is missing bounds nothing.
 * Payments by card write them like any other amount.
 */
export function amountLimits(leastName: string, mostName: string, write?: (bound: number) => string) {
  const parameters = inject(ParameterUtils);
  const translate = inject(TranslateService);
  const boundOf = (name: string) => parameters.getParameterValue<number>(name) ?? undefined;
  const least = boundOf(leastName);
  const most = boundOf(mostName);
  const currency = parameters.getParameterValue<string>('B_VALUTA');
  const words = (text: string, bound = 0) => `${text} ${write?.(bound) ?? `${bound} ${currency}`}`;
  return {
    least,
    most,
    /** For the schema of a form. */
    rule(amount: SchemaPath<number | null>): void {
      required(amount, { message: 'form.required' });
      // texts: profile.min_payin
      min(amount, () => least, { message: () => words(translate.instant('profile.min_payin'), least) });
      // texts: profile.maximum_amount
      max(amount, () => most, { message: () => words(translate.instant('profile.maximum_amount'), most) });
    },
  };
}
