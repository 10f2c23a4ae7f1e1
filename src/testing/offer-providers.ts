import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import type { EnvironmentProviders, Provider } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { TranslateService } from '@ngx-translate/core';
import { FilterParameters } from '../app/core/offer/filter-parameters';
import { AppSettings } from '../app/core/settings/app-settings';
import { FilterParamsService } from '../app/offer-data/filters/filter-params-service';

/** What the services of the offer need around them, in the language "sr". */
const PROVIDERS: (Provider | EnvironmentProviders)[] = [
  provideHttpClient(),
  provideHttpClientTesting(),
  { provide: TranslateService, useValue: { getCurrentLang: () => 'sr' } },
  { provide: FilterParameters, useExisting: FilterParamsService },
];

/** The book's annex is "RS" and every address starts with "/rest/offer". */
export function offerBackend(icParams: Record<string, unknown> = {}): HttpTestingController {
  TestBed.configureTestingModule({ providers: PROVIDERS });
  const settings = TestBed.inject(AppSettings);
  settings.baseUrl = '';
  settings.properties = { context_vudo2: 'rest' };
  settings.icParams = icParams;
  settings.parameterValueMap = { BOOK_ANNEX_CODE: { value: 'RS', level: 'C' } };
  return TestBed.inject(HttpTestingController);
}
