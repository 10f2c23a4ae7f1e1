/*
 * Holds the filters of the live lists and keeps them exclusive: the setters call each other to
 * clear the rest before they publish their own value. The selected filter is kept twice, as a
 * signal for synchronous readers and as a subject for subscribers. `displayLiveMatch` applies it
 * to a match and leaves the bet builder case to `LiveTicketBuilderService`.
 */
import { Service, inject, signal } from '@angular/core';
import { BehaviorSubject, type Observable, distinctUntilChanged } from 'rxjs';
import { LiveTicketBuilderService } from './live-ticket-builder-service';

/**
 * The type of the same name below is the union of these numbers, so `LiveFilter` can be used like
 * an enum.
 */
export const LiveFilter = { ALL: 0, LMT: 1, STREAM: 2, BET_BUILDER: 3 } as const;

export type LiveFilter = (typeof LiveFilter)[keyof typeof LiveFilter];

/** The fields of a live match that the filter checks. */
interface FilteredMatch {
  readonly sport: string;
  readonly hasLmt?: boolean | null;
  readonly streamSource?: string | null;
  readonly externalId?: string | null;
}

/** Filters of the live lists. Setting one resets the others; the resets are published before the new value. */
@Service()
export class LiveFilterService {
  /**
   * Changes before the term and the favourites are cleared, while the `sport` subject follows
   * after them.
   */
  selectedSport: string | null = null;

  private readonly betBuilder = inject(LiveTicketBuilderService);
  private readonly currentFilter = signal<LiveFilter>(LiveFilter.ALL);
  private readonly filter = new BehaviorSubject<LiveFilter>(LiveFilter.ALL);
  private readonly sport = new BehaviorSubject<string | null>(null);
  private readonly favoriteOn = new BehaviorSubject(false);
  private readonly favoriteIconOn = new BehaviorSubject(false);
  private readonly term = new BehaviorSubject<string | null>(null);

  /** Reads a signal, so templates and `computed` follow the changes. */
  get selectedFilter(): LiveFilter {
    return this.currentFilter();
  }

  updateFilter(filter: LiveFilter): void {
    // Without this, choosing the current filter again would clear the sport, the term and the
    // favourites.
    if (filter === this.selectedFilter) return;
    this.currentFilter.set(filter);
    // Clears the search term and the favourites as well.
    this.updateSelectedSport(null);
    this.setFavoriteIconOn(false);
    this.filter.next(filter);
  }

  /** Clears the search term and the favourites switch too. */
  updateSelectedSport(sport: string | null | undefined): void {
    // Only a repeated sport is skipped. A repeated null goes on, because callers rely on it to
    // clear the term and the favourites.
    if (this.selectedSport && this.selectedSport === sport) return;
    this.selectedSport = sport ?? null;
    // A blank term doesn't call `updateSelectedSport` again, which ends the mutual recursion.
    this.searchTerm('');
    this.setFavoriteOn(false);
    this.sport.next(this.selectedSport);
  }

  setFavoriteOn(on: boolean): void {
    // This call also switches the favourites off, so it has to come before `next`.
    if (on) this.updateSelectedSport(null);
    this.favoriteOn.next(on);
  }

  setFavoriteIconOn(on: boolean): void {
    this.favoriteIconOn.next(on);
  }

  searchTerm(term: string): void {
    this.setFavoriteOn(false);
    // Publishes an empty term on the way, so the new term must be published last. A blank term
    // keeps the sport.
    if (term.trim()) this.updateSelectedSport(null);
    this.term.next(term);
  }

  /**
   * Has no early return, unlike `updateFilter`: it clears the sport, the term and the favourites
   * even if `ALL` is already selected.
   */
  resetAllFilters(): void {
    this.currentFilter.set(LiveFilter.ALL);
    this.filter.next(LiveFilter.ALL);
    this.updateSelectedSport(null);
    this.setFavoriteIconOn(false);
  }

  displayLiveMatch(match: FilteredMatch): boolean {
    switch (this.selectedFilter) {
      case LiveFilter.ALL:
        return true;
      case LiveFilter.LMT:
        return !!match.hasLmt;
      case LiveFilter.STREAM:
        return !!match.streamSource;
      case LiveFilter.BET_BUILDER:
        return this.betBuilder.isAvailableForMatch(match);
    }
  }

  isBetBuilderEnabled(): boolean {
    return this.betBuilder.isEnabled();
  }

  isAllFilterSelected(): boolean {
    return this.selectedFilter === LiveFilter.ALL;
  }

  isLmtFilterSelected(): boolean {
    return this.selectedFilter === LiveFilter.LMT;
  }

  isLiveStreamFilterSelected(): boolean {
    return this.selectedFilter === LiveFilter.STREAM;
  }

  isBetBuilderFilterSelected(): boolean {
    return this.selectedFilter === LiveFilter.BET_BUILDER;
  }

  getSelectedLiveFilterAsObservable(): Observable<LiveFilter> {
    // The setters often publish a value that is already set; subscribers see changes only.
    return this.filter.pipe(distinctUntilChanged());
  }

  getSelectedSportAsObservable(): Observable<string | null> {
    return this.sport.pipe(distinctUntilChanged());
  }

  getFavoriteOnAsObservable(): Observable<boolean> {
    return this.favoriteOn.pipe(distinctUntilChanged());
  }

  getFavoriteIconOnAsObservable(): Observable<boolean> {
    // Repeated values are passed on here, so a reset emits false even if the icon is already off.
    return this.favoriteIconOn.asObservable();
  }

  getSearchTermAsObservable(): Observable<string | null> {
    return this.term.pipe(distinctUntilChanged());
  }

  getSelectedLiveFilterAsValue(): LiveFilter {
    return this.filter.value;
  }

  getSelectedSportAsValue(): string | null {
    return this.sport.value;
  }

  getFavoriteOnAsValue(): boolean {
    return this.favoriteOn.value;
  }

  getSerchTermAsValue(): string | null {
    return this.term.value;
  }
}
