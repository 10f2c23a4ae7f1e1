import { Component, inject, linkedSignal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { Modals } from '../../core/overlays/modals';
import { retryUntilAnswered } from '../../core/session/latest-response';
import { LanguageService } from '../../core/texts/language-service';
import { Flag } from '../flag/flag';

/** Dialog for choosing a language by its flag. The caller applies the choice. */
@Component({
  selector: 'qz-countries-popover',
  imports: [Flag, TranslatePipe],
  templateUrl: './countries-popover.html',
  styleUrl: './countries-popover.css',
})
export class CountriesPopover {
  private readonly current = inject(TranslateService).getCurrentLang();
  private readonly modals = inject(Modals);
  protected readonly languages = toSignal(
    inject(LanguageService).getLanguages(this.current).pipe(retryUntilAnswered('the languages')),
  );
  /** `null` until the languages are loaded. */
  protected readonly language = linkedSignal(() => (this.languages() ? this.current : null));

  protected changeLanguage(code: string): void {
    this.language.set(code);
  }

  protected submitLanguageChange(): void {
    void this.modals.dismiss(this.language());
  }

  protected cancelChange(): void {
    void this.modals.dismiss(null);
  }
}
