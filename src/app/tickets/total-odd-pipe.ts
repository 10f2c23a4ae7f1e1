import { Pipe, type PipeTransform } from '@angular/core';
import { commaNumber } from '../core/pipes/comma-number';

const HIGHEST_SHOWN = 1_000_000;

/** Formats the total odd of a slip with two decimals. Above a million, returns only ">1,000,000.00". */
@Pipe({ name: 'totalOdd' })
export class TotalOddPipe implements PipeTransform {
  transform(odd: number | null | undefined): string {
    if (odd == null || Number.isNaN(odd)) return '';
    const text = commaNumber(Math.min(odd, HIGHEST_SHOWN));
    return odd > HIGHEST_SHOWN ? `>${text}` : text;
  }
}
