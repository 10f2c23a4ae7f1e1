import { Service } from '@angular/core';
import { BehaviorSubject } from 'rxjs';

/** The language in use, known to those who must not depend on the translation lookup. */
@Service()
export class LocaleStateService {
  readonly localeState = new BehaviorSubject<string | null>(null);

  getLocale(): string | null {
    return this.localeState.value;
  }

  setLocale(locale: string): void {
    this.localeState.next(locale);
  }
}
