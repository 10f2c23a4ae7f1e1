import { Service, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { pathOf } from '../core/requests/path-of';
import { RestApi } from '../core/requests/rest-api';
import type { ResultMatch } from './result-match';

export interface ResultsOfDay {
  /** By sport. */
  readonly resultsMap?: Readonly<Record<string, readonly ResultMatch[]>> | null;
}

/** Asks for the results of a day. */
@Service()
export class ResultsService {
  private readonly api = inject(RestApi);

  /** The day is written "dd.MM.yyyy.", with the point at its end. */
  getResultsPerDay(language: string, day: string): Observable<ResultsOfDay> {
    return this.api.get<ResultsOfDay>(pathOf`/results/${language}/day/${day}`).pipe(this.api.logged);
  }
}
