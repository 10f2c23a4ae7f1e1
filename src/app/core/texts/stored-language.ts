import { Service, inject } from '@angular/core';
import { AppSettings } from '../settings/app-settings';
import { ParameterUtils } from '../settings/parameter-utils';

const KEY = 'lang';

/** The language stored on the device between visits. */
@Service()
export class StoredLanguage {
  private readonly settings = inject(AppSettings);
  private readonly parameters = inject(ParameterUtils);

  /** The edition may not support this language any more, or its languages may not be loaded yet. */
  value(): string | null {
    return localStorage.getItem(KEY);
  }

  /** Returns the stored language, or the edition's default if it doesn't support that. */
  valueOrDefault(): string {
    const language = this.value();
    if (language && this.settings.languages?.includes(language)) return language;
    return this.parameters.getIcParameterValue('defaultLanguage') ?? 'en';
  }

  store(language: string): void {
    localStorage.setItem(KEY, language);
  }
}
