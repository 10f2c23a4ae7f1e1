import { Service } from '@angular/core';
import { type Observable, concat, of, tap } from 'rxjs';

/** What lists showed when they were last open: it is there at once, and gives way to the new answer. */
@Service()
export class LastAnswers {
  private readonly answers = new Map<string, unknown>();

  /** The name holds whatever the request depends on. */
  andNew<T>(name: string, request: Observable<T>): Observable<T> {
    const fresh = request.pipe(tap((answer) => this.answers.set(name, answer)));
    return this.answers.has(name) ? concat(of(this.answers.get(name) as T), fresh) : fresh;
  }
}
