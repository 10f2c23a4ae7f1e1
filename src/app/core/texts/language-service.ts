import { Service, inject } from '@angular/core';
import { BehaviorSubject, type Observable, tap } from 'rxjs';
import { requireField } from '../requests/response-operators';
import { pathOf } from '../requests/path-of';
import { RestApi } from '../requests/rest-api';

/** The languages the offer is available in. */
@Service()
export class LanguageService {
  private readonly rest = inject(RestApi);
  private readonly availableLanguages$ = new BehaviorSubject<string[]>([]);

  /** On startup no language is known yet. The path then contains "null", as the platform expects. */
  getLanguages(language: string | null): Observable<string[]> {
    return this.rest.get<string[]>(pathOf`/offer/${language}/languages`).pipe(
      requireField('length'),
      tap((languages) => this.availableLanguages$.next(languages)),
    );
  }

  getAvailableLanguagesAsObservable(): Observable<string[]> {
    return this.availableLanguages$.asObservable();
  }
}
