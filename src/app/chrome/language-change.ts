import { Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { OverlayService } from '../core/overlays/overlay-service';
import { responseOrNull } from '../core/session/response-of';
import { ApplicationReload } from '../core/start/application-reload';
import { LocaleStateService } from '../core/texts/locale-state-service';
import { StoredLanguage } from '../core/texts/stored-language';
import { TranslationsService } from '../core/texts/translations-service';

/** Changes the language of the application. */
@Service()
export class LanguageChange {
  private readonly translate = inject(TranslateService);
  private readonly locale = inject(LocaleStateService);
  private readonly stored = inject(StoredLanguage);
  private readonly translations = inject(TranslationsService);
  private readonly application = inject(ApplicationReload);
  private readonly overlays = inject(OverlayService);

  /** Switches to a language once its texts are loaded, then stores the choice and reloads the application. */
  async switchTo(language: string): Promise<void> {
    // Cancels a previous choice whose texts are still loading.
    if (language === this.translate.getCurrentLang()) return void this.translate.use(language);
    const texts = await responseOrNull(this.translate.use(language));
    if (!texts) {
      await this.overlays.toast({ message: this.translate.instant('global.error'), duration: 3000 });
      return;
    }
    const isSuperseded = this.translate.getCurrentLang() !== language;
    if (isSuperseded) return;

    this.stored.store(language);
    this.locale.setLocale(language);
    this.translations.reloadDisclaimerTranslations();
    this.translations.initializeSeoTags();
    this.application.reload(language);
  }
}
