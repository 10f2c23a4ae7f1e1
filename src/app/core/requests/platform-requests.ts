import { HttpClient, type HttpContext, type HttpParams, HttpUrlEncodingCodec } from '@angular/common/http';
import { inject } from '@angular/core';
import { type Observable, catchError } from 'rxjs';
import { REQUEST_TIMEOUT } from '../session/response-of';
import { ErrorHandlerService } from '../session/error-handler-service';
import { type NonNull, requireContent } from './response-operators';
import { type Fields, uriParameters } from './uri-parameters';

export interface RequestOptions {
  readonly headers?: Readonly<Record<string, string>>;
  readonly context?: HttpContext;
  /** Timeout in milliseconds; `null` for none. */
  readonly timeout?: number | null;
}

const FORM_TYPE = 'application/x-www-form-urlencoded';

/** Encodings of form bodies. Each address of the platform expects a certain one, most of them the first. */
const FORMS = {
  'uri utf-8': { type: `${FORM_TYPE}; charset=UTF-8`, write: uriParameters },
  uri: { type: FORM_TYPE, write: uriParameters },
  standard: {
    type: FORM_TYPE,
    write: (fields: Fields): HttpParams => uriParameters(fields, new HttpUrlEncodingCodec()),
  },
};

/**
 * Sends requests to the platform. A path is a constant string, or built with `pathOf` if it contains values. A
 * request is sent on subscription. Errors are passed to the caller; a timeout and a `null` response are errors,
 * too.
 */
export abstract class PlatformRequests {
  private readonly http = inject(HttpClient);
  private readonly errors = inject(ErrorHandlerService);

  get<T extends NonNull>(path: string, query: Fields = {}, options: RequestOptions = {}): Observable<T> {
    return this.http.get<T>(this.address(path), httpOptions(query, options)).pipe(requireContent);
  }

  getText(path: string, query: Fields = {}, options: RequestOptions = {}): Observable<string> {
    return this.http.get(this.address(path), { ...httpOptions(query, options), responseType: 'text' });
  }

  /** Sends an object as JSON, and a string unchanged. */
  post<T extends NonNull>(
    path: string,
    body: unknown,
    query: Fields = {},
    options: RequestOptions = {},
  ): Observable<T> {
    return this.http.post<T>(this.address(path), body, httpOptions(query, options)).pipe(requireContent);
  }

  put<T extends NonNull>(
    path: string,
    body: unknown,
    query: Fields = {},
    options: RequestOptions = {},
  ): Observable<T> {
    return this.http.put<T>(this.address(path), body, httpOptions(query, options)).pipe(requireContent);
  }

  postForm<T extends NonNull>(
    path: string,
    fields: Fields,
    { form = 'uri utf-8', ...options }: RequestOptions & { readonly form?: keyof typeof FORMS } = {},
  ): Observable<T> {
    const { type, write } = FORMS[form];
    const headers = { 'Content-Type': type, ...options.headers };
    return this.post(path, write(fields), {}, { ...options, headers });
  }

  /** Returns the address of something that the page itself loads, such as an image. */
  addressOf(path: string, query: Fields = {}): string {
    const text = uriParameters(query).toString();
    return this.address(path) + (text && `?${text}`);
  }

  /** Operator that passes errors to the common error handler, which logs them and adds a message. */
  readonly logErrors = <T>(request: Observable<T>): Observable<T> =>
    request.pipe(catchError((error) => this.errors.handleError(error)));

  protected abstract base(): string;

  private address(path: string): string {
    return this.base() + path;
  }
}

function httpOptions(query: Fields, { headers, context, timeout = REQUEST_TIMEOUT }: RequestOptions) {
  return { params: uriParameters(query), headers, context, timeout: timeout ?? undefined };
}
