import { HttpClient, type HttpContext, type HttpParams, HttpUrlEncodingCodec } from '@angular/common/http';
import { inject } from '@angular/core';
import { type Observable, catchError } from 'rxjs';
import { PATIENCE } from '../session/answer-of';
import { ErrorHandlerService } from '../session/error-handler-service';
import { type Present, answered } from './answered';
import { type Fields, uriParameters } from './uri-parameters';

export interface RequestOptions {
  readonly headers?: Readonly<Record<string, string>>;
  readonly context?: HttpContext;
  /** How many milliseconds the answer may take; null waits for ever. */
  readonly patience?: number | null;
}

const FORM_TYPE = 'application/x-www-form-urlencoded';

/** Every address wants its forms in one of these; most take the first. */
const FORMS = {
  'uri utf-8': { type: `${FORM_TYPE}; charset=UTF-8`, write: uriParameters },
  uri: { type: FORM_TYPE, write: uriParameters },
  standard: {
    type: FORM_TYPE,
    write: (fields: Fields): HttpParams => uriParameters(fields, new HttpUrlEncodingCodec()),
  },
};

/**
 * How the platform is asked. A path is a fixed text, or written with `pathOf` when it holds values. Nothing
 * is sent before somebody subscribes; a failure reaches the caller as it is, and no answer in time, or null, is one.
 */
export abstract class PlatformRequests {
  private readonly http = inject(HttpClient);
  private readonly errors = inject(ErrorHandlerService);

  get<T extends Present>(path: string, query: Fields = {}, options: RequestOptions = {}): Observable<T> {
    const params = uriParameters(query);
    return this.http.get<T>(this.address(path), { params, ...sent(options) }).pipe(answered);
  }

  getText(path: string, query: Fields = {}, options: RequestOptions = {}): Observable<string> {
    const params = uriParameters(query);
    return this.http.get(this.address(path), { params, ...sent(options), responseType: 'text' });
  }

  /** A record goes out as JSON, a text as it is. */
  post<T extends Present>(
    path: string,
    body: unknown,
    query: Fields = {},
    options: RequestOptions = {},
  ): Observable<T> {
    const params = uriParameters(query);
    return this.http.post<T>(this.address(path), body, { params, ...sent(options) }).pipe(answered);
  }

  put<T extends Present>(
    path: string,
    body: unknown,
    query: Fields = {},
    options: RequestOptions = {},
  ): Observable<T> {
    const params = uriParameters(query);
    return this.http.put<T>(this.address(path), body, { params, ...sent(options) }).pipe(answered);
  }

  postForm<T extends Present>(
    path: string,
    fields: Fields,
    { form = 'uri utf-8', ...options }: RequestOptions & { readonly form?: keyof typeof FORMS } = {},
  ): Observable<T> {
    const { type, write } = FORMS[form];
    const headers = { 'Content-Type': type, ...options.headers };
    return this.http.post<T>(this.address(path), write(fields), sent({ ...options, headers })).pipe(answered);
  }

  /** For what the page itself fetches, like a picture. */
  addressOf(path: string, query: Fields = {}): string {
    const text = uriParameters(query).toString();
    return this.address(path) + (text && `?${text}`);
  }

  /** To `pipe` a request through whose failures the common error handler logs and words. */
  readonly logged = <T>(request: Observable<T>): Observable<T> =>
    request.pipe(catchError((error) => this.errors.handleError(error)));

  protected abstract base(): string;

  private address(path: string): string {
    return this.base() + path;
  }
}

function sent({ headers, context, patience = PATIENCE }: RequestOptions) {
  return { headers, context, timeout: patience ?? undefined };
}
