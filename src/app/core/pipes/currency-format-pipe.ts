import { Injectable, Pipe, inject, type PipeTransform } from '@angular/core';
import { AppSettings } from '../settings/app-settings';
import { shownCurrency } from '../settings/convert-currency';
import { ParameterUtils } from '../settings/parameter-utils';
import { NumberFormatPipe } from './number-format-pipe';

/** Formats an amount of money with its currency. */
@Injectable({ providedIn: 'root' })
@Pipe({ name: 'currencyFormat' })
export class CurrencyFormatPipe implements PipeTransform {
  private readonly settings = inject(AppSettings);
  private readonly parameters = inject(ParameterUtils);
  private readonly numberFormat = inject(NumberFormatPipe);

  /** Always shows the configured currency and ignores `_currency`. */
  transform(
    value: number | string | null | undefined,
    showCurrency = true,
    _currency?: string | null,
    decimals?: number,
    groupSeparator?: string,
    decimalSeparator?: string,
    groupSize?: number,
  ): string {
    const amount = this.numberFormat.transform(value, decimals, groupSeparator, decimalSeparator, groupSize);
    const currency = showCurrency && amount ? this.currency() : null;
    return currency ? `${amount} ${currency}` : amount;
  }

  /** The currency that is shown after every amount. */
  currency(): string | null {
    if (this.settings.ccyForDisplay) return this.settings.ccyForDisplay;
    const currency = this.parameters.getParameterValue<string>('B_VALUTA');
    return currency && shownCurrency(currency);
  }
}
