import { HttpClient, type HttpParams } from '@angular/common/http';
import { Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { type Observable, catchError } from 'rxjs';
import { FilterParameters, type OfferFilter } from '../../core/offer/filter-parameters';
import { ErrorHandlerService } from '../../core/session/error-handler-service';
import { DomainService } from '../../core/settings/domain-service';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { pathOf } from './offer-address';

interface OfferRequest {
  readonly method?: 'GET' | 'POST' | 'PUT';
  readonly params?: HttpParams;
  readonly body?: unknown;
}

/** The offer's side of the REST interface, where every address starts with the language. */
@Service()
export class OfferApi {
  private readonly http = inject(HttpClient);
  private readonly domain = inject(DomainService);
  private readonly translate = inject(TranslateService);
  private readonly parameters = inject(ParameterUtils);
  private readonly filters = inject(FilterParameters);
  private readonly errorHandler = inject(ErrorHandlerService);

  get<T>(language: string | null, path: string, params?: HttpParams): Observable<T> {
    return this.logged(this.request(language, path, { params }));
  }

  send<T>(
    method: 'POST' | 'PUT',
    language: string | null,
    path: string,
    params: HttpParams,
    body: unknown,
  ): Observable<T> {
    return this.logged(this.request(language, path, { method, params, body }));
  }

  /** Unlike those above hands a failure on as it is. */
  request<T>(language: string | null, path: string, request: OfferRequest = {}): Observable<T> {
    const { method = 'GET', params, body } = request;
    return this.http.request<T>(method, this.addressOf(language, path), { params, body });
  }

  addressOf(language: string | null, path: string): string {
    return `${this.domain.getRestApiAddress()}${pathOf`/offer/${language}`}${path}`;
  }

  /** The query of a list that obeys the time filter; the annex is the book's unless the caller has one. */
  queryFor(filter?: OfferFilter | null, annex: string | null | undefined = this.annex()): HttpParams {
    return this.filters.generateFilterParams(annex, filter);
  }

  currentLanguage(): string | null {
    return this.translate.getCurrentLang();
  }

  /** The code of the operator's book, which every list is asked for. */
  annex(): string | null {
    return this.parameters.getParameterValue<string>('BOOK_ANNEX_CODE');
  }

  private logged<T>(request: Observable<T>): Observable<T> {
    return request.pipe(catchError((error) => this.errorHandler.handleError(error)));
  }
}
