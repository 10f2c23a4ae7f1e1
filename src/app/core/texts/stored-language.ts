import { Service, inject } from '@angular/core';
import { AppSettings } from '../settings/app-settings';
import { ParameterUtils } from '../settings/parameter-utils';

const KEY = 'lang';

/** The language that the device remembers from visit to visit. */
@Service()
export class StoredLanguage {
  private readonly settings = inject(AppSettings);
  private readonly parameters = inject(ParameterUtils);

  /** As it was kept: the edition may know it no more, or not yet. */
  value(): string | null {
    return localStorage.getItem(KEY);
  }

  /** The one to speak: the edition's own in place of one that it doesn't know. */
  known(): string {
    const language = this.value();
    if (language && this.settings.languages?.includes(language)) return language;
    return this.parameters.getIcParameterValue('defaultLanguage') ?? 'en';
  }

  keep(language: string): void {
    localStorage.setItem(KEY, language);
  }
}
