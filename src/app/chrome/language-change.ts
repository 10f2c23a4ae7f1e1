import { Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { ApplicationReload } from '../core/start/application-reload';
import { LocaleStateService } from '../core/texts/locale-state-service';
import { TranslationsService } from '../core/texts/translations-service';

/** What a language menu does with the user's choice. */
@Service()
export class LanguageChange {
  private readonly translate = inject(TranslateService);
  private readonly locale = inject(LocaleStateService);
  private readonly translations = inject(TranslationsService);
  private readonly application = inject(ApplicationReload);

  to(language: string): void {
    if (language === this.translate.getCurrentLang()) return;
    this.translate.use(language);
    localStorage.setItem('lang', language);
    this.locale.setLocale(language);
    this.translations.reloadDisclaimerTranslations();
    void this.translations.initializeSeoTags();
    this.application.reload(language);
  }
}
