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
    readonly least: 'profile.min_payin' | 'profile.min_payin_withdrawal';
    readonly most: 'profile.maximum_amount' | 'profile.max_payin_withdrawal';
  };
}

const DEFAULT_TEXTS = {
  empty: 'form.required',
  least: 'profile.min_payin',
  most: 'profile.maximum_amount',
} as const;

/** Limits of an amount, which the operator sets with server parameters. */
export function amountLimits(
  leastName: string,
  mostName: string | null,
  { format, fallback, texts = DEFAULT_TEXTS }: LimitOptions = {},
) {
  const parameters = inject(ParameterUtils);
  const translate = inject(TranslateService);
  const limitOf = (name: string) => parameters.getParameterValue<number>(name) ?? fallback;
  const least = limitOf(leastName);
  const most = mostName ? limitOf(mostName) : undefined;
  const currency = parameters.getParameterValue<string>('B_VALUTA');
  const formatLimit = format ?? ((limit: number) => `${limit} ${currency}`);
  return {
    least,
    most,
    /** Adds the limits to the schema of a form. */
    rule(amount: SchemaPath<number | null>): void {
      required(amount, { message: texts.empty });
      // texts: profile.min_payin*
      min(amount, () => least, { message: () => `${translate.instant(texts.least)} ${formatLimit(least!)}` });
      // texts: profile.maximum_amount profile.max_payin_withdrawal
      max(amount, () => most, { message: () => `${translate.instant(texts.most)} ${formatLimit(most!)}` });
    },
  };
}
