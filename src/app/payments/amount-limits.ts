import { inject } from '@angular/core';
import { type SchemaPath, max, min, required } from '@angular/forms/signals';
import { TranslateService } from '@ngx-translate/core';
import { ParameterUtils } from '../core/settings/parameter-utils';

interface LimitOptions {
  /** Formats a limit. By default, it is the plain number with the currency. */
  readonly format?: (limit: number) => string;
  /** Used for a limit that the operator has not set. By default, there is none. */
  readonly fallback?: number;
  /** Messages for an empty field, and before each limit. */
  readonly texts?: {
    readonly empty: 'form.required' | 'withdrawal.dialog_insert_amount';
    readonly min: 'profile.min_payin' | 'profile.min_payin_withdrawal';
    readonly max: 'profile.maximum_amount' | 'profile.max_payin_withdrawal';
  };
}

const DEFAULT_TEXTS = {
  empty: 'form.required',
  min: 'profile.min_payin',
  max: 'profile.maximum_amount',
} as const;

/** Limits of an amount, which the operator sets with server parameters. */
export function amountLimits(
  minimumName: string,
  maximumName: string | null,
  { format, fallback, texts = DEFAULT_TEXTS }: LimitOptions = {},
) {
  const parameters = inject(ParameterUtils);
  const translate = inject(TranslateService);
  const limitOf = (name: string) => parameters.getParameterValue<number>(name) ?? fallback;
  const minimum = limitOf(minimumName);
  const maximum = maximumName ? limitOf(maximumName) : undefined;
  const currency = parameters.getParameterValue<string>('B_VALUTA');
  const formatLimit = format ?? ((limit: number) => `${limit} ${currency}`);
  return {
    minimum,
    maximum,
    /** Adds the limits to the schema of a form. */
    rule(amount: SchemaPath<number | null>): void {
      required(amount, { message: texts.empty });
      min(amount, () => minimum, {
        // texts: profile.min_payin*
        message: () => `${translate.instant(texts.min)} ${formatLimit(minimum!)}`,
      });
      max(amount, () => maximum, {
        // texts: profile.maximum_amount profile.max_payin_withdrawal
        message: () => `${translate.instant(texts.max)} ${formatLimit(maximum!)}`,
      });
    },
  };
}
