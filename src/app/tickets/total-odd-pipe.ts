import { Pipe, type PipeTransform } from '@angular/core';

const HIGHEST_SHOWN = 1_000_000;
const TWO_DECIMALS = { minimumFractionDigits: 2, maximumFractionDigits: 2 };

/** The odd of a whole slip: always with two decimals, and no longer told exactly above a million. */
@Pipe({ name: 'totalOdd' })
export class TotalOddPipe implements PipeTransform {
  transform(odd: number | null | undefined): string {
    if (odd == null || Number.isNaN(odd)) return '';
    const shown = Math.min(odd, HIGHEST_SHOWN).toLocaleString('en-US', TWO_DECIMALS);
    return odd > HIGHEST_SHOWN ? `>${shown}` : shown;
  }
}
