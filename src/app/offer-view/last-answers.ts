import { Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { type Observable, concat, of, tap } from 'rxjs';

/** What lists showed when they were last open: it is there at once, and gives way to the new answer. */
@Service()
export class LastAnswers {
  private readonly answers = new Map<string, unknown>();
  private readonly translate = inject(TranslateService);

  /** The name holds whatever the request depends on but the language. */
  andNew<T>(name: string, request: Observable<T>): Observable<T> {
    const key = `${this.translate.getCurrentLang()} ${name}`;
    const fresh = request.pipe(tap((answer) => this.answers.set(key, answer)));
    return this.answers.has(key) ? concat(of(this.answers.get(key) as T), fresh) : fresh;
  }
}
