import { DOCUMENT, Service, inject } from '@angular/core';
import { BehaviorSubject } from 'rxjs';

/** Language tags for browsers and screen readers, where they don't understand the platform's own id. */
const PAGE_LANGUAGES: Readonly<Record<string, string>> = {
  sr: 'sr-Latn',
  sr_ME: 'sr-Latn-ME',
  ba: 'bs',
};

/** The current language, for code that must not depend on `TranslateService`. */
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
