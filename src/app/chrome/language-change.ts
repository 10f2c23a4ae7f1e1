import { Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { OverlayService } from '../core/overlays/overlay-service';
import { answerOrNull } from '../core/session/answer-of';
import { ApplicationReload } from '../core/start/application-reload';
import { LocaleStateService } from '../core/texts/locale-state-service';
import { StoredLanguage } from '../core/texts/stored-language';
import { TranslationsService } from '../core/texts/translations-service';

/** What a language menu does with the user's choice. */
@Service()
export class LanguageChange {
  private readonly translate = inject(TranslateService);
  private readonly locale = inject(LocaleStateService);
  private readonly stored = inject(StoredLanguage);
  private readonly translations = inject(TranslationsService);
  private readonly application = inject(ApplicationReload);
  private readonly overlays = inject(OverlayService);

  /** The lookup takes a language only when its texts have come, and all that follows asks the lookup. */
  async to(language: string): Promise<void> {
    // Calls off another choice, whose texts are still on their way.
    if (language === this.translate.getCurrentLang()) return void this.translate.use(language);
    const texts = await answerOrNull(this.translate.use(language));
    if (!texts) {
      await this.overlays.toast({ message: this.translate.instant('global.error'), duration: 3000 });
      return;
    }
    const wasOvertaken = this.translate.getCurrentLang() !== language;
    if (wasOvertaken) return;

    this.stored.keep(language);
    this.locale.setLocale(language);
    this.translations.reloadDisclaimerTranslations();
    this.translations.initializeSeoTags();
    this.application.reload(language);
  }
}
