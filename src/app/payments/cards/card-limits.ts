import { inject } from '@angular/core';
import { CurrencyFormatPipe } from '../../core/pipes/currency-format-pipe';
import { amountLimits } from '../amount-limits';

interface CardLimitOptions {
  /** Server parameters with the limits, `null` for no maximum. By default, those that most gateways share. */
  readonly minimum?: string;
  readonly maximum?: string | null;
  /** Used for a limit that the operator has not set. */
  readonly fallback?: number;
}

export function cardLimits({
  minimum = 'VUDO_MIN_EMS_REQUEST_AMOUNT',
  maximum = 'VUDO_MAX_EMS_REQUEST_AMOUNT',
  fallback,
}: CardLimitOptions = {}) {
  const currency = inject(CurrencyFormatPipe);
  return amountLimits(minimum, maximum, { format: (limit) => currency.transform(limit), fallback });
}
