import { DOCUMENT, Service, inject } from '@angular/core';
import { BehaviorSubject } from 'rxjs';

/** How browsers and screen readers know the languages whose own ids say nothing to them. */
const PAGE_LANGUAGES: Readonly<Record<string, string>> = {
  sr: 'sr-Latn',
  sr_ME: 'sr-Latn-ME',
  ba: 'bs',
};

/** The language in use, known to those who must not depend on the translation lookup. */
@Service()
export class LocaleStateService {
  readonly localeState = new BehaviorSubject<string | null>(null);

  private readonly page = inject(DOCUMENT).documentElement;

  getLocale(): string | null {
    return this.localeState.value;
  }

  setLocale(locale: string): void {
    this.page.lang = PAGE_LANGUAGES[locale] ?? locale;
    this.localeState.next(locale);
  }
}
