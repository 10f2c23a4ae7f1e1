import { Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { type Observable, concat, defer, finalize, of, share, tap } from 'rxjs';

/**
 * Caches what lists have shown, so that they appear at once when they are opened again, until the new response
 * arrives.
 */
@Service()
export class ListCache {
  private readonly responses = new Map<string, unknown>();
  /**
   * Pending requests. A page and the menu next to it may need the same data at the same time, and share one
   * request.
   */
  private readonly requests = new Map<string, Observable<unknown>>();
  private readonly translate = inject(TranslateService);

  /**
   * Emits the cached response and then the new one. `name` must contain everything that the request depends on,
   * except the language.
   */
  cachedThenFresh<T>(name: string, request: Observable<T>): Observable<T> {
    const key = `${this.translate.getCurrentLang()} ${name}`;
    const fresh = defer(() => {
      const shared = this.requests.get(key) ?? this.shared(key, request);
      this.requests.set(key, shared);
      return shared as Observable<T>;
    });
    return this.responses.has(key) ? concat(of(this.responses.get(key) as T), fresh) : fresh;
  }

  private shared(key: string, request: Observable<unknown>): Observable<unknown> {
    return request.pipe(
      tap((response) => this.responses.set(key, response)),
      finalize(() => this.requests.delete(key)),
      share(),
    );
  }
}
