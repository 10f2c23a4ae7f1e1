import { HttpClient } from '@angular/common/http';
import { Service, inject } from '@angular/core';
import { BehaviorSubject, type Observable, tap } from 'rxjs';
import { DomainService } from '../settings/domain-service';

/** The languages the offer is available in. */
@Service()
export class LanguageService {
  private readonly http = inject(HttpClient);
  private readonly domain = inject(DomainService);
  private readonly availableLanguages$ = new BehaviorSubject<string[]>([]);

  /** At start no language is known yet; the path then holds "null", which the platform expects. */
  getLanguages(language: string | null): Observable<string[]> {
    return this.http
      .get<string[]>(`${this.domain.getRestApiAddress()}/offer/${language}/languages`)
      .pipe(tap((languages) => this.availableLanguages$.next(languages)));
  }

  getAvailableLanguagesAsObservable(): Observable<string[]> {
    return this.availableLanguages$.asObservable();
  }
}
