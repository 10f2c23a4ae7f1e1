import { Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { relativeTime } from './relative-time';

/** Texts for people: how long ago something was, and the order in which they expect names. */
@Service()
export class UtilService {
  private readonly translate = inject(TranslateService);

  getDateStr(time: number): string {
    return relativeTime(time, Date.now(), (key, parameters) => this.translate.instant(key, parameters));
  }

  /** Natural order: digits by their value, letters without regard to case or accents. */
  alphanumericalCompare(a: string, b: string, descending = false): number {
    const [first, second] = descending ? [b, a] : [a, b];
    return first.localeCompare(second, undefined, { numeric: true, sensitivity: 'base' });
  }
}
