import { HttpClient, type HttpParams } from '@angular/common/http';
import { Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { type Observable, catchError } from 'rxjs';
import { FilterParameters, type OfferFilter } from '../../core/offer/filter-parameters';
import { type NonNull, requireContent } from '../../core/requests/response-operators';
import { pathOf } from '../../core/requests/path-of';
import { REQUEST_TIMEOUT } from '../../core/session/response-of';
import { ErrorHandlerService } from '../../core/session/error-handler-service';
import { DomainService } from '../../core/settings/domain-service';
import { ParameterUtils } from '../../core/settings/parameter-utils';

interface OfferRequest {
  readonly method?: 'GET' | 'POST' | 'PUT';
  readonly params?: HttpParams;
  readonly body?: unknown;
}

/** Sends requests to the offer endpoints of the REST API, whose paths begin with the current language. */
@Service()
export class OfferApi {
  private readonly http = inject(HttpClient);
  private readonly domain = inject(DomainService);
  private readonly translate = inject(TranslateService);
  private readonly parameters = inject(ParameterUtils);
  private readonly filters = inject(FilterParameters);
  private readonly errorHandler = inject(ErrorHandlerService);

  get<T extends NonNull>(path: string, params?: HttpParams): Observable<T> {
    return this.logErrors(this.request(path, { params }));
  }

  send<T extends NonNull>(
    method: 'POST' | 'PUT',
    path: string,
    params: HttpParams,
    body: unknown,
  ): Observable<T> {
    return this.logErrors(this.request(path, { method, params, body }));
  }

  /** Unlike the methods above, it doesn't log errors and passes them on unchanged. */
  request<T extends NonNull>(path: string, request: OfferRequest = {}): Observable<T> {
    const { method = 'GET', params, body } = request;
    const options = { params, body, timeout: REQUEST_TIMEOUT };
    return this.http.request<T>(method, this.addressOf(path), options).pipe(requireContent);
  }

  addressOf(path: string): string {
    const language = pathOf`/offer/${this.translate.getCurrentLang()}`;
    return `${this.domain.getRestApiAddress()}${language}${path}`;
  }

  /**
   * Returns the query parameters of every list: the code of the operator's book, and the time filter if it is
   * set.
   */
  queryFor(filter?: OfferFilter | null): HttpParams {
    const annex = this.parameters.getParameterValue<string>('BOOK_ANNEX_CODE');
    return this.filters.generateFilterParams(annex, filter);
  }

  private logErrors<T>(request: Observable<T>): Observable<T> {
    return request.pipe(catchError((error) => this.errorHandler.handleError(error)));
  }
}
