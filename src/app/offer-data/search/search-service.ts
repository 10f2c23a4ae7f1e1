import { Service, inject } from '@angular/core';
import { type Observable, Subject, catchError, map, of, switchMap } from 'rxjs';
import { pathOf } from '../../core/requests/path-of';
import { numberOf } from '../../core/settings/number-of';
import type { EsMatch, MatchList } from '../prematch/es-match';
import { OfferApi } from '../prematch/offer-api';

/** Searches the offer while the user types. Only the results of the latest term are published. */
@Service()
export class SearchService {
  private readonly api = inject(OfferApi);
  private readonly loading = new Subject<boolean>();
  private readonly results = new Subject<EsMatch[] | null>();
  private readonly term = new Subject<string | null>();
  private readonly failedTerm = new Subject<string | null>();
  private readonly navTopSearch = new Subject<string>();

  constructor() {
    this.term
      .pipe(switchMap((term) => (term === null ? of(null) : this.search(term))))
      .subscribe((matches) => {
        this.results.next(matches);
        this.loading.next(false);
      });
  }

  /** Ignores terms of one or two letters, which would match half the offer. Short numbers may be match codes. */
  onSearchTermChange(term: string | null | undefined): void {
    if (!term || (numberOf(term) === null && term.length <= 2)) return this.clearSearch();
    this.failedTerm.next(null);
    this.loading.next(true);
    this.term.next(term);
  }

  /** Also cancels a running search. */
  clearSearch(): void {
    this.failedTerm.next(null);
    this.term.next(null);
  }

  getSearchResultAsObservable(): Observable<EsMatch[] | null> {
    return this.results.asObservable();
  }

  getLoadingAsObservable(): Observable<boolean> {
    return this.loading.asObservable();
  }

  /** Emits the term whose search has failed, and `null` when the next search starts. */
  getFailedTermAsObservable(): Observable<string | null> {
    return this.failedTerm.asObservable();
  }

  updateNavTopSearch(text: string): void {
    this.navTopSearch.next(text);
  }

  getNavTopSarchAsObs(): Observable<string> {
    return this.navTopSearch.asObservable();
  }

  /** Returns `null` if the request fails. */
  private search(term: string): Observable<EsMatch[] | null> {
    return this.api.request<MatchList>(pathOf`/search/${term}/mob`).pipe(
      map((response) => response.esMatches ?? null),
      catchError((error) => {
        console.warn('The search failed:', error);
        this.failedTerm.next(term);
        return of(null);
      }),
    );
  }
}
