import { Service, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { pathOf } from '../core/requests/path-of';
import { RestApi } from '../core/requests/rest-api';
import type { ResultMatch } from './result-match';

export interface ResultsOfDay {
  /** By sport. */
  readonly resultsMap?: Readonly<Record<string, readonly ResultMatch[]>> | null;
}

@Service()
export class ResultsService {
  private readonly api = inject(RestApi);

  /** `day` has the format "dd.MM.yyyy.", with a dot at the end. */
  getResultsPerDay(language: string, day: string): Observable<ResultsOfDay> {
    return this.api.get<ResultsOfDay>(pathOf`/results/${language}/day/${day}`).pipe(this.api.logErrors);
  }
}
