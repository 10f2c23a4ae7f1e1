import { Injectable, Pipe, inject, type PipeTransform } from '@angular/core';
import { numberOf } from '../settings/number-of';
import { ParameterUtils } from '../settings/parameter-utils';
import { groupedNumber } from './grouped-number';

/** Formats a number with the operator's separators. Returns an empty string if the value is not a number. */
@Injectable({ providedIn: 'root' })
@Pipe({ name: 'numberFormat' })
export class NumberFormatPipe implements PipeTransform {
  private readonly parameters = inject(ParameterUtils);

  /** The operator's separators take precedence over the given ones. */
  transform(
    value: number | string | null | undefined,
    decimals = 2,
    groupSeparator = ',',
    decimalSeparator = '.',
    groupSize = 3,
  ): string {
    const number = numberOf(value);
    if (number === null) return '';
    return groupedNumber(number, {
      decimals,
      groupSeparator: this.parameters.getParameterValue('B_CURRENCY_GROUP_SEPARATOR') ?? groupSeparator,
      decimalSeparator: this.parameters.getParameterValue('B_CURRENCY_DECIMAL_SEPARATOR') ?? decimalSeparator,
      groupSize,
    });
  }
}
