import { HttpClient } from '@angular/common/http';
import { Service, inject } from '@angular/core';
import type { TranslateLoader, TranslationObject } from '@ngx-translate/core';
import type { Observable } from 'rxjs';
import { AppSettings } from '../settings/app-settings';
import { DomainService } from '../settings/domain-service';

/** Reads the text file of a language, one flat object; each edition of the site has texts of its own. */
@Service()
export class TranslationFileLoader implements TranslateLoader {
  private readonly http = inject(HttpClient);
  private readonly domain = inject(DomainService);
  private readonly settings = inject(AppSettings);

  getTranslation(language: string): Observable<TranslationObject> {
    const properties = this.settings.properties;
    const edition = properties?.translateInstanceCode || properties?.instanceCode;
    return this.http.get<TranslationObject>(
      `${this.domain.getAddress()}/translation/${edition}/${language}.json`,
    );
  }
}
