import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { Modals } from '../../core/overlays/modals';
import { retryUntilAnswered } from '../../core/session/latest-response';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { LanguageService } from '../../core/texts/language-service';
import { LocaleStateService } from '../../core/texts/locale-state-service';
import { Flag } from '../flag/flag';
import { LanguageChange } from '../language-change';

/**
 * Shows the current language and lets the user choose another: from a list of names, or from flags in a dialog.
 */
@Component({
  selector: 'qz-language-select',
  imports: [Flag, TranslatePipe],
  templateUrl: './language-select.html',
  styleUrl: './language-select.css',
})
export class LanguageSelect {
  protected readonly languageFormWithFlags = inject(ParameterUtils).isIcParameterOn('languageFormWithFlags');
  protected readonly language = toSignal(inject(LocaleStateService).localeState);
  protected readonly languages = toSignal(
    inject(LanguageService)
      .getLanguages(inject(TranslateService).getCurrentLang())
      .pipe(retryUntilAnswered('the languages')),
  );
  private readonly languageChange = inject(LanguageChange);
  private readonly modals = inject(Modals);
  private isChoosing = false;

  protected async submitLanguageChange(event: Event): Promise<void> {
    const select = event.target as HTMLSelectElement;
    await this.languageChange.switchTo(select.value);
    select.value = this.language() ?? '';
  }

  /** Ignores a second tap while the dialog is open or still loading. */
  protected async languagesPopover(): Promise<void> {
    if (this.isChoosing) return;
    this.isChoosing = true;
    const language = await this.openFlagDialog().finally(() => (this.isChoosing = false));
    if (language) await this.languageChange.switchTo(language);
  }

  private async openFlagDialog(): Promise<string | null | undefined> {
    const modal = await this.modals.open(async () => {
      const { CountriesPopover } = await import('bundles/every-visit');
      return {
        component: CountriesPopover,
        cssClass: 'lang-flags-popover',
        animated: true,
        backdropDismiss: false,
      };
    });
    return (await modal?.onDidDismiss<string | null>())?.data;
  }
}
