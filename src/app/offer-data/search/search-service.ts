import { Service, inject } from '@angular/core';
import { type Observable, Subject, catchError, map, of, switchMap } from 'rxjs';
import { pathOf } from '../../core/requests/path-of';
import { numberOf } from '../../core/settings/number-of';
import type { EsMatch, MatchList } from '../prematch/es-match';
import { OfferApi } from '../prematch/offer-api';

/** Searches the offer by the text that is typed; only the newest term counts. */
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

  /** Two letters would match half the offer, but two figures may be a match code. */
  onSearchTermChange(term: string | null | undefined): void {
    if (!term || (numberOf(term) === null && term.length <= 2)) return this.clearSearch();
    this.failedTerm.next(null);
    this.loading.next(true);
    this.term.next(term);
  }

  /** Drops a search that is under way too. */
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

  /** What could not be searched for, until the next search. */
  getFailedTermAsObservable(): Observable<string | null> {
    return this.failedTerm.asObservable();
  }

  updateNavTopSearch(text: string): void {
    this.navTopSearch.next(text);
  }

  getNavTopSarchAsObs(): Observable<string> {
    return this.navTopSearch.asObservable();
  }

  /** A search that fails or is cut off finds nothing. */
  private search(term: string): Observable<EsMatch[] | null> {
    return this.api.request<MatchList>(pathOf`/search/${term}/mob`).pipe(
      map((answer) => answer.esMatches ?? null),
      catchError((error) => {
        console.warn('The search failed:', error);
        this.failedTerm.next(term);
        return of(null);
      }),
    );
  }
}
