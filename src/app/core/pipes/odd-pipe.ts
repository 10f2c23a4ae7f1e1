import { Pipe, type PipeTransform } from '@angular/core';
import { numberOf } from '../settings/number-of';
import { oddText } from './odd-text';

@Pipe({ name: 'odd' })
export class OddPipe implements PipeTransform {
  transform(odd: number | string | null | undefined, _ignored?: unknown): string {
    return oddText(numberOf(odd) ?? 0);
  }
}
