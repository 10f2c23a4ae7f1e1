import { Pipe, type PipeTransform } from '@angular/core';
import { numberOf } from '../settings/number-of';

/** Hides statistics below zero, which mean that there is no value. */
@Pipe({ name: 'geZero' })
export class GeZeroPipe implements PipeTransform {
  transform(value: number | string | null | undefined, ..._ignored: unknown[]): number | string {
    return value != null && (numberOf(value) ?? -1) >= 0 ? value : '';
  }
}
