/*
 * Shares the state of a results page between its parts through one BehaviorSubject per value. A
 * writer calls a new...Value method, which passes the value at once to the current subscribers and
 * keeps it for later ones. Readers either subscribe or, where a getter exists, take the current
 * value. The subjects are independent: changing the day, the filter or the query here doesn't
 * reload or clear the other values, so that is left to the callers.
 */
import { Service } from '@angular/core';
import { BehaviorSubject, type Observable } from 'rxjs';
import type { LiveHeader } from '../../offer-data/live/live-records';
import type { ResultMatch } from '../result-match';
import type { FavoriteResults, SelectedSport } from './result-groups';

/**
 * Undefined is the initial state, before anything was published. Writers may also publish null or
 * undefined later, so readers must handle both at any time.
 */
type Absent = null | undefined;

/** Selection and data of a page with grouped results. Each observable starts with its latest value. */
@Service()
export class ResultsObservablesService {
  private readonly resultsMap$ = new BehaviorSubject<Map<string, ResultMatch[]> | Absent>(undefined);
  private readonly liveResultsMap$ = new BehaviorSubject<Map<string, LiveHeader[]> | Absent>(undefined);
  /**
   * Receives each new selection from ResultHelperService.updateSelectedSports, which keeps its own
   * copy of the reference. A value published here directly doesn't reach that service, and the two
   * would then differ.
   */
  private readonly sportsSelected$ = new BehaviorSubject<readonly SelectedSport[] | Absent>(undefined);
  /**
   * Separate from sportsSelected$: publishing one selection leaves the other unchanged.
   */
  private readonly liveSportsSelected$ = new BehaviorSubject<readonly SelectedSport[] | Absent>(undefined);
  private readonly daySelected$ = new BehaviorSubject<string | Absent>(undefined);
  private readonly sortBySelected$ = new BehaviorSubject<string | Absent>(undefined);
  private readonly resultsTypeFilter$ = new BehaviorSubject<string | Absent>(undefined);
  /**
   * Not filled automatically when resultsTypeFilter$ changes, and not linked to the field of the
   * same purpose in ResultHelperService. Whoever changes the filter has to publish the earlier
   * one.
   */
  private readonly previousResultsTypeFilter$ = new BehaviorSubject<string | Absent>(undefined);
  private readonly favoriteResultsMap$ = new BehaviorSubject<Map<string, FavoriteResults> | Absent>(
    undefined,
  );
  private readonly searchQuery$ = new BehaviorSubject<string | Absent>(undefined);
  /**
   * Starts with false instead of undefined, so subscribers get a boolean from the beginning.
   */
  private readonly loadingResults$ = new BehaviorSubject(false);
  private readonly selectedSport$ = new BehaviorSubject<string | Absent>(undefined);

  /**
   * Returns the stored map itself, not a copy. Changing it would alter what later subscribers
   * receive without notifying the present ones.
   */
  getResultsMapValue(): Map<string, ResultMatch[]> | Absent {
    return this.resultsMap$.value;
  }

  /**
   * The wrapper hides next(), so subscribers can't publish and new values come only through the
   * method below.
   */
  getResultsMapObservable(): Observable<Map<string, ResultMatch[]> | Absent> {
    return this.resultsMap$.asObservable();
  }

  /**
   * Emits even if the same map is passed again, as a BehaviorSubject doesn't compare values. A map
   * that was changed in place must therefore be published again to be noticed.
   */
  newResultsMapValue(value: Map<string, ResultMatch[]> | Absent): void {
    this.resultsMap$.next(value);
  }

  getLiveResultsMapValue(): Map<string, LiveHeader[]> | Absent {
    return this.liveResultsMap$.value;
  }

  getLiveResultsMapObservable(): Observable<Map<string, LiveHeader[]> | Absent> {
    return this.liveResultsMap$.asObservable();
  }

  newLiveResultsMapValue(value: Map<string, LiveHeader[]> | Absent): void {
    this.liveResultsMap$.next(value);
  }

  getSportSelectedObservable(): Observable<readonly SelectedSport[] | Absent> {
    return this.sportsSelected$.asObservable();
  }

  /**
   * Subscribers run before this call returns, so a subscriber that publishes a selection itself
   * would start a nested update.
   */
  newSportSelectedValue(value: readonly SelectedSport[] | Absent): void {
    this.sportsSelected$.next(value);
  }

  getLiveSportSelectedValue(): readonly SelectedSport[] | Absent {
    return this.liveSportsSelected$.value;
  }

  getLiveSportSelectedObservable(): Observable<readonly SelectedSport[] | Absent> {
    return this.liveSportsSelected$.asObservable();
  }

  newLiveSportSelectedValue(value: readonly SelectedSport[] | Absent): void {
    this.liveSportsSelected$.next(value);
  }

  getDaySelectedValue(): string | Absent {
    return this.daySelected$.value;
  }

  getDaySelectedObservable(): Observable<string | Absent> {
    return this.daySelected$.asObservable();
  }

  newDaySelectedValue(value: string | Absent): void {
    this.daySelected$.next(value);
  }

  getSortBySelectedValue(): string | Absent {
    return this.sortBySelected$.value;
  }

  getSortBySelectedObservable(): Observable<string | Absent> {
    return this.sortBySelected$.asObservable();
  }

  newSortBySelectedValue(value: string | Absent): void {
    this.sortBySelected$.next(value);
  }

  getResultsTypeFilterValue(): string | Absent {
    return this.resultsTypeFilter$.value;
  }

  getResultsTypeFilterObservable(): Observable<string | Absent> {
    return this.resultsTypeFilter$.asObservable();
  }

  newResultsTypeFilterValue(value: string | Absent): void {
    this.resultsTypeFilter$.next(value);
  }

  getPreviousResultsTypeFilterValue(): string | Absent {
    return this.previousResultsTypeFilter$.value;
  }

  getPreviousResultsTypeFilterObservable(): Observable<string | Absent> {
    return this.previousResultsTypeFilter$.asObservable();
  }

  newPreviousResultsTypeFilterValue(value: string | Absent): void {
    this.previousResultsTypeFilter$.next(value);
  }

  getFavoriteResultsMapValue(): Map<string, FavoriteResults> | Absent {
    return this.favoriteResultsMap$.value;
  }

  getFavoriteResultsMapObservable(): Observable<Map<string, FavoriteResults> | Absent> {
    return this.favoriteResultsMap$.asObservable();
  }

  newFavoriteResultsMapValue(value: Map<string, FavoriteResults> | Absent): void {
    this.favoriteResultsMap$.next(value);
  }

  getSearchQueryValue(): string | Absent {
    return this.searchQuery$.value;
  }

  getSearchQueryObservable(): Observable<string | Absent> {
    return this.searchQuery$.asObservable();
  }

  newSearchQueryValue(value: string | Absent): void {
    this.searchQuery$.next(value);
  }

  getLoadingResultsAsObservable(): Observable<boolean> {
    return this.loadingResults$.asObservable();
  }

  /**
   * A plain flag, not a counter: with two overlapping loads, the first false ends the loading
   * state for both.
   */
  newLoadingResultsValue(value: boolean): void {
    this.loadingResults$.next(value);
  }

  /**
   * Holds a single sport as a string, independently of the list of selected sports in
   * sportsSelected$.
   */
  getSelectedSportAsObservable(): Observable<string | Absent> {
    return this.selectedSport$.asObservable();
  }

  newSelectedSportValue(value: string | Absent): void {
    this.selectedSport$.next(value);
  }
}
