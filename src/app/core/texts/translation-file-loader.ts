import { Service, inject } from '@angular/core';
import type { TranslateLoader, TranslationObject } from '@ngx-translate/core';
import type { Observable } from 'rxjs';
import { pathOf } from '../requests/path-of';
import { VudoApi } from '../requests/vudo-api';
import { AppSettings } from '../settings/app-settings';

/** The lookup waits for as long as it is let, and asks for no language a second time meanwhile. */
const PATIENCE = 15000;

/** Reads the text file of a language, one flat object; each edition of the site has texts of its own. */
@Service()
export class TranslationFileLoader implements TranslateLoader {
  private readonly api = inject(VudoApi);
  private readonly settings = inject(AppSettings);

  getTranslation(language: string): Observable<TranslationObject> {
    const properties = this.settings.properties;
    const edition = properties?.translateInstanceCode || properties?.instanceCode;
    return this.api.get(pathOf`/translation/${edition}/${language}.json`, {}, { patience: PATIENCE });
  }
}
