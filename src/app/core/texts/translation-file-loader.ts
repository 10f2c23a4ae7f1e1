import { Service, inject } from '@angular/core';
import type { TranslateLoader, TranslationObject } from '@ngx-translate/core';
import type { Observable } from 'rxjs';
import { pathOf } from '../requests/path-of';
import { VudoApi } from '../requests/vudo-api';
import { AppSettings } from '../settings/app-settings';

/** Timeout in milliseconds. Until a request ends, `TranslateService` doesn't request the same language again. */
const LOADING_TIMEOUT = 15000;

/** Loads the text file of a language, a single flat object. Each edition of the site has its own texts. */
@Service()
export class TranslationFileLoader implements TranslateLoader {
  private readonly api = inject(VudoApi);
  private readonly settings = inject(AppSettings);

  getTranslation(language: string): Observable<TranslationObject> {
    const properties = this.settings.properties;
    const edition = properties?.translateInstanceCode || properties?.instanceCode;
    return this.api.get(pathOf`/translation/${edition}/${language}.json`, {}, { timeout: LOADING_TIMEOUT });
  }
}
