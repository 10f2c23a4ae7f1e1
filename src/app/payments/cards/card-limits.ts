import { inject } from '@angular/core';
import { CurrencyFormatPipe } from '../../core/pipes/currency-format-pipe';
import { amountLimits } from '../amount-limits';

/** Limits of a card payment. By default, those that most gateways share. */
export function cardLimits(
  least = 'VUDO_MIN_EMS_REQUEST_AMOUNT',
  most: string | null = 'VUDO_MAX_EMS_REQUEST_AMOUNT',
  fallback?: number,
) {
  const currency = inject(CurrencyFormatPipe);
  return amountLimits(least, most, { format: (limit) => currency.transform(limit), fallback });
}
