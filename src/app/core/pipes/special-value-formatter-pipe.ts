/*
 * Puts a plus sign before a positive value whose only type is `HANDICAP` and passes others
 * through; a missing value becomes an empty string.
 */
import { Injectable, Pipe, type PipeTransform } from '@angular/core';
import { signedHandicap } from './special-value';

@Injectable({ providedIn: 'root' })
@Pipe({ name: 'specialValueFormatter' })
export class SpecialValueFormatterPipe implements PipeTransform {
  transform(value: string | null | undefined, valueTypes: readonly string[]): string {
    if (!value) return '';
    return valueTypes.length === 1 && valueTypes[0] === 'HANDICAP' ? signedHandicap(value) : value;
  }
}
