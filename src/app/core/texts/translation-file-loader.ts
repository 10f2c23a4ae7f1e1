import { HttpClient } from '@angular/common/http';
import { Service, inject } from '@angular/core';
import type { TranslateLoader, TranslationObject } from '@ngx-translate/core';
import { type Observable, timeout } from 'rxjs';
import { AppSettings } from '../settings/app-settings';
import { DomainService } from '../settings/domain-service';

/** The lookup waits for as long as it is let, and asks for no language a second time meanwhile. */
const PATIENCE = 15000;

/** Reads the text file of a language, one flat object; each edition of the site has texts of its own. */
@Service()
export class TranslationFileLoader implements TranslateLoader {
  private readonly http = inject(HttpClient);
  private readonly domain = inject(DomainService);
  private readonly settings = inject(AppSettings);

  getTranslation(language: string): Observable<TranslationObject> {
    const properties = this.settings.properties;
    const edition = properties?.translateInstanceCode || properties?.instanceCode;
    const address = `${this.domain.getAddress()}/translation/${edition}/${language}.json`;
    return this.http.get<TranslationObject>(address).pipe(timeout(PATIENCE));
  }
}
