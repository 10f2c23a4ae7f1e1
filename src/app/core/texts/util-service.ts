import { Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { relativeTime } from './relative-time';

/** Formats relative times and compares names for sorting. */
@Service()
export class UtilService {
  private readonly translate = inject(TranslateService);

  getDateStr(time: number): string {
    return relativeTime(time, Date.now(), (key, parameters) => this.translate.instant(key, parameters));
  }

  /** Natural order: compares digits by their value, and ignores case and accents. */
  alphanumericalCompare(a: string, b: string, descending = false): number {
    const [first, second] = descending ? [b, a] : [a, b];
    return first.localeCompare(second, undefined, { numeric: true, sensitivity: 'base' });
  }
}
