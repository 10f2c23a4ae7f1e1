import { Pipe, type PipeTransform } from '@angular/core';
import { commaNumber } from '../core/pipes/comma-number';

const HIGHEST_SHOWN = 1_000_000;

/** The odd of a whole slip: always with two decimals, and no longer told exactly above a million. */
@Pipe({ name: 'totalOdd' })
export class TotalOddPipe implements PipeTransform {
  transform(odd: number | null | undefined): string {
    if (odd == null || Number.isNaN(odd)) return '';
    const shown = commaNumber(Math.min(odd, HIGHEST_SHOWN));
    return odd > HIGHEST_SHOWN ? `>${shown}` : shown;
  }
}
