import { Service, type Signal, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import {
  BehaviorSubject,
  EMPTY,
  type Observable,
  Subject,
  catchError,
  distinctUntilChanged,
  map,
  merge,
  of,
  switchMap,
  tap,
} from 'rxjs';
import { TranslationsService } from '../../core/texts/translations-service';
import { FilterParamsService } from '../filters/filter-params-service';
import type { EsMatch } from '../prematch/es-match';
import { PrematchService } from '../prematch/prematch-service';
import { type FavoriteSport, matchesInOrder, sportsInOrder } from './favorite-listing';
import { FavoriteService } from './favorite-service';

/** Loads the user's favourite matches, and reloads them when the favourites or the time filter change. */
@Service()
export class FavoriteHandlerService {
  private readonly favorites = inject(FavoriteService);
  private readonly filters = inject(FilterParamsService);
  private readonly filter = toSignal(this.filters.currentFilter, { requireSync: true });
  private readonly prematch = inject(PrematchService);
  private readonly translations = inject(TranslationsService);
  private readonly reloaded = new BehaviorSubject<void>(undefined);
  private readonly retries = new Subject<void>();
  private readonly state = signal<'settled' | 'loading' | 'failed'>('settled');
  private matches: EsMatch[] | null = null;

  constructor() {
    // Every visit to the offer publishes the current filter again, which must not cause a reload.
    const filterChanges = this.filters.currentFilter.pipe(
      distinctUntilChanged((one, other) => one.type === other.type && one.child === other.child),
    );
    merge(
      filterChanges,
      this.favorites.getMatchFavoritesReadyAsObservable(),
      this.favorites.getMatchFavSizeChange(),
      this.retries,
    )
      .pipe(switchMap(() => this.load()))
      .subscribe((matches) => {
        this.matches = matches;
        this.reloaded.next();
      });
    // The order of the sports may load after the matches.
    this.translations.isSportDataReady().subscribe(() => this.reloaded.next());
  }

  /** State of the latest request for the matches. */
  get loadState(): Signal<'settled' | 'loading' | 'failed'> {
    return this.state.asReadonly();
  }

  reload(): void {
    this.retries.next();
  }

  /** Emits when the matches or the order of their sports have loaded. */
  getReloadFavMatchesAsObs(): Observable<void> {
    return this.reloaded.asObservable();
  }

  getFavoriteMatches(): EsMatch[] | null {
    return this.matches;
  }

  getNumberOfFavoriteMatches(): number {
    return this.matches?.length ?? 0;
  }

  getSportsForFavoriteMatches(matches: readonly EsMatch[] | null): FavoriteSport[] {
    return sportsInOrder(matches ?? [], (sport) => this.translations.getSportByKey(sport)?.sortValue ?? null);
  }

  getFavoriteMatchesMap(sports: readonly FavoriteSport[] | null): Map<string, EsMatch[]> | null {
    const matchesOf = (sport: string) => this.matches?.filter((match) => match.sport === sport) ?? [];
    return sports && new Map(sports.map(({ sport }) => [sport, matchesInOrder(matchesOf(sport))]));
  }

  /** If the request fails, the matches loaded before are kept. */
  private load(): Observable<EsMatch[] | null> {
    const ids = this.favorites.getFavoritePMIdsForOffer();
    this.state.set(ids.length ? 'loading' : 'settled');
    if (!ids.length) return of(null);
    return this.prematch.getOfferForFavoriteMatches(null, this.filter(), ids).pipe(
      map((response) => response?.esMatches ?? null),
      tap(() => this.state.set('settled')),
      catchError(() => {
        this.state.set('failed');
        return EMPTY;
      }),
    );
  }
}
