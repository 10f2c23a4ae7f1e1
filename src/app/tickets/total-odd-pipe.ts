import { formatNumber } from '@angular/common';
import { Pipe, type PipeTransform } from '@angular/core';

const HIGHEST_SHOWN = 1_000_000;

/** The odd of a whole slip: always with two decimals, and no longer told exactly above a million. */
@Pipe({ name: 'totalOdd' })
export class TotalOddPipe implements PipeTransform {
  transform(odd: number | null | undefined): string {
    if (odd == null || Number.isNaN(odd)) return '';
    const shown = formatNumber(Math.min(odd, HIGHEST_SHOWN), 'en-US', '1.2-2');
    return odd > HIGHEST_SHOWN ? `>${shown}` : shown;
  }
}
