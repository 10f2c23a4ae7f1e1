import { inject } from '@angular/core';
import { type SchemaPath, max, min, required } from '@angular/forms/signals';
import { TranslateService } from '@ngx-translate/core';
import { ParameterUtils } from '../core/settings/parameter-utils';

/**
 * The bounds of an amount, which the operator sets with server parameters; one that is missing bounds nothing, or
 * counts as `missing`. Payments by card write them like any other amount.
 */
export function amountLimits(
  leastName: string,
  mostName: string | null,
  write?: (bound: number) => string,
  missing?: number,
) {
  const parameters = inject(ParameterUtils);
  const translate = inject(TranslateService);
  const boundOf = (name: string) => parameters.getParameterValue<number>(name) ?? missing;
  const least = boundOf(leastName);
  const most = mostName ? boundOf(mostName) : undefined;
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
