import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { catchError, of } from 'rxjs';
import { LanguageService } from '../../core/texts/language-service';
import { LocaleStateService } from '../../core/texts/locale-state-service';
import { LanguageChange } from '../language-change';

/** The languages of the offer, the current one chosen. */
@Component({
  selector: 'qz-language-select',
  imports: [TranslatePipe],
  template: `
    <label>
      {{ 'title.language' | translate }}
      <select name="language" (change)="choose($event)">
        @for (code of languages(); track code) {
          <!-- texts: language.* -->
          <option [value]="code" [selected]="code === language()">
            {{ 'language.' + code | translate }}
          </option>
        }
      </select>
    </label>
  `,
  styleUrl: './language-select.css',
})
export class LanguageSelect {
  protected readonly language = toSignal(inject(LocaleStateService).localeState);
  protected readonly languages = toSignal(
    inject(LanguageService)
      .getLanguages(inject(TranslateService).getCurrentLang())
      .pipe(catchError(() => of([]))),
  );
  private readonly languageChange = inject(LanguageChange);

  protected async choose(event: Event): Promise<void> {
    const select = event.target as HTMLSelectElement;
    await this.languageChange.to(select.value);
    select.value = this.language() ?? '';
  }
}
