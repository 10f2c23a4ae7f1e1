import { Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { type Observable, concat, defer, finalize, of, share, tap } from 'rxjs';

/** What lists showed when they were last open: it is there at once, and gives way to the new answer. */
@Service()
export class LastAnswers {
  private readonly answers = new Map<string, unknown>();
  /** A page and the menu beside it may ask for the same at the same time: both get one answer. */
  private readonly requests = new Map<string, Observable<unknown>>();
  private readonly translate = inject(TranslateService);

  /** The name holds whatever the request depends on but the language. */
  andNew<T>(name: string, request: Observable<T>): Observable<T> {
    const key = `${this.translate.getCurrentLang()} ${name}`;
    const fresh = defer(() => {
      const shared = this.requests.get(key) ?? this.shared(key, request);
      this.requests.set(key, shared);
      return shared as Observable<T>;
    });
    return this.answers.has(key) ? concat(of(this.answers.get(key) as T), fresh) : fresh;
  }

  private shared(key: string, request: Observable<unknown>): Observable<unknown> {
    return request.pipe(
      tap((answer) => this.answers.set(key, answer)),
      finalize(() => this.requests.delete(key)),
      share(),
    );
  }
}
