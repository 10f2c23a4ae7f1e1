import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import type { EnvironmentProviders, Provider } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { TranslateService } from '@ngx-translate/core';
import { FilterParameters } from '../app/core/offer/filter-parameters';
import { AppSettings } from '../app/core/settings/app-settings';
import { FilterParamsService } from '../app/offer-data/filters/filter-params-service';

/** Dependencies of the offer services. The language is "sr". */
const PROVIDERS: (Provider | EnvironmentProviders)[] = [
  provideHttpClient(),
  provideHttpClientTesting(),
  { provide: TranslateService, useValue: { getCurrentLang: () => 'sr' } },
  { provide: FilterParameters, useExisting: FilterParamsService },
];

/** Sets up the offer services for the book annex "RS". The paths of all requests start with "/rest/offer". */
export function offerBackend(icParams: Record<string, unknown> = {}): HttpTestingController {
  TestBed.configureTestingModule({ providers: PROVIDERS });
  const settings = TestBed.inject(AppSettings);
  settings.baseUrl = '';
  settings.properties = { context_vudo2: 'rest' };
  settings.icParams = icParams;
  settings.parameterValueMap = { BOOK_ANNEX_CODE: { value: 'RS', level: 'C' } };
  return TestBed.inject(HttpTestingController);
}
