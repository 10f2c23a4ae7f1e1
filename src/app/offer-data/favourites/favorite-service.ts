/*
 * Keeps each kind of favourite in a `StoredFavorites` store, and offers methods to toggle, look up
 * and clear them. A toggle passes an edit function to its store, which applies it in memory,
 * raises a signal and saves the result. Until a store has been loaded, nothing is saved: its edits
 * are queued and replayed on the stored data. Some toggles also emit on a subject, for listeners
 * that need to know which item changed. Sports, leagues and league groups are plain sets; the
 * other kinds are maps stored as text tokens.
 */
import { Service, inject } from '@angular/core';
import { type Observable, Subject } from 'rxjs';
import { Storage } from '../../core/session/storage';
import { numberOf } from '../../core/settings/number-of';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { dayOf } from '../../core/texts/day-of';
import type { OrderedBetPickGroup } from '../catalogue/bet-pick-catalogue';
import type { EsMatch } from '../prematch/es-match';
import { dropOldDays } from './favorite-days';
import {
  type ColumnChoice,
  type IdsByKey,
  type TypedFavorite,
  type TypedFavorites,
  readColumns,
  readIds,
  readTyped,
  writeColumns,
  writeIds,
  writeTyped,
} from './favorite-tokens';
import { StoredFavorites, type StorageFormat } from './stored-favorites';

/**
 * The token maps turn ids into strings, so 7 and '7' are the same there. The plain sets keep the
 * type as given, so callers must use one type consistently.
 */
type Id = string | number;
type ReadonlyIds = ReadonlyMap<string, ReadonlySet<string>>;
type Match = Pick<EsMatch, 'id' | 'sport' | 'leagueGroupId' | 'leagueCategory'> & {
  readonly kickOffTime: number | string;
  readonly leagueId?: number | null;
};

export interface MatchFavoriteChange {
  readonly id: string;
  readonly kickOffTime: number | string;
}

export interface LeagueGroup {
  readonly order?: string;
  readonly name?: string;
  readonly id?: string;
  readonly flagId?: string;
}

/** Default number of days for which the favourites of past matches are kept. */
const DAYS_KEPT = 3;

/**
 * Each store starts with `read(null)`, so anything but an array has to give an empty set.
 */
const LIST_FORMAT: StorageFormat<Set<Id>> = {
  read: (stored) => new Set(Array.isArray(stored) ? (stored as Id[]) : []),
  write: (favorites) => [...favorites],
};
const IDS_FORMAT = tokenFormat(readIds, writeIds);
const COLUMNS_FORMAT = tokenFormat(readColumns, writeColumns);
const TYPED_FORMAT = tokenFormat(readTyped, writeTyped);

/**
 * The user's favourites and their order of the market columns, stored on the device. Everything here is read
 * through signals, so templates, `computed` and `effect` follow the changes.
 */
@Service()
export class FavoriteService {
  private readonly parameters = inject(ParameterUtils);
  /**
   * Has to be declared above the stores: field initialisers run in order, and `createStore()`
   * hands this field to each store.
   */
  private readonly storage = inject(Storage);

  /**
   * The keys name the data on the user's device; renaming one makes the favourites stored under it
   * unreachable.
   */
  private readonly sports = this.createStore('s-fav', LIST_FORMAT);
  private readonly leagues = this.createStore('l-fav', LIST_FORMAT);
  private readonly leagueGroups = this.createStore('lg-fav', LIST_FORMAT);
  private readonly matches = this.createStore('m-fav', IDS_FORMAT);
  private readonly liveMatches = this.createStore('live-m-fav', IDS_FORMAT);
  private readonly playInMatches = this.createStore('live-m-p-i-fav', IDS_FORMAT);
  private readonly results = this.createStore('res-fav', IDS_FORMAT);
  private readonly leaguesBySport = this.createStore('l-fav-s', IDS_FORMAT);
  private readonly prematchGroups = this.createStore('pm-g-fav', IDS_FORMAT);
  private readonly liveGroups = this.createStore('live-g-fav', IDS_FORMAT);
  private readonly columns = this.createStore('pg-fav', COLUMNS_FORMAT);
  private readonly matchesByType = this.createStore('matches-by-type-fav', TYPED_FORMAT);

  private readonly liveFavoriteChanged = new Subject<MatchFavoriteChange>();
  private readonly matchFavoriteChanged = new Subject<MatchFavoriteChange>();
  private readonly sportToggled = new Subject<{ sport: string }>();
  private readonly leagueToggled = new Subject<{ league: Id }>();
  private readonly leagueGroupToggled = new Subject<{ group: Id }>();
  private readonly matchByTypeToggled = new Subject<number>();

  /**
   * Returns the store's own set, which edits change in place and a load replaces. Read the getter
   * again instead of keeping the result.
   */
  get sportFavoriteSet(): ReadonlySet<Id> {
    return this.sports.value;
  }

  get leagueFavoriteSet(): ReadonlySet<Id> {
    return this.leagues.value;
  }

  get matchFavoriteMap(): ReadonlyIds {
    return this.matches.value;
  }

  get liveMatchFavoriteMap(): ReadonlyIds {
    return this.liveMatches.value;
  }

  get pmSpecialGroupFavoriteMap(): ReadonlyIds {
    return this.prematchGroups.value;
  }

  get liveSpecialGroupFavoriteMap(): ReadonlyIds {
    return this.liveGroups.value;
  }

  get groupFavoriteMap(): ReadonlyMap<string, ReadonlyMap<string, ColumnChoice>> {
    return this.columns.value;
  }

  /** Called once on startup. Favourites that are marked before the stored ones are loaded aren't lost. */
  initFavorites(): void {
    // `??` keeps a configured 0, where `||` would replace it with the default.
    const days = numberOf(this.parameters.getIcParameterValue('vudo2FavoriteStorageTTL')) ?? DAYS_KEPT;
    // Runs on the stored favourites before the queued edits, so it can't remove what was marked
    // during startup.
    const dropOld = (map: Map<string, unknown>) => dropOldDays(map, days, Date.now());
    const favoritesByDay = [
      this.matches,
      this.liveMatches,
      this.playInMatches,
      this.leaguesBySport,
      this.matchesByType,
    ];
    for (const favorites of favoritesByDay) void favorites.load(dropOld);
    const permanentFavorites = [
      this.sports,
      this.leagues,
      this.leagueGroups,
      this.prematchGroups,
      this.liveGroups,
      this.columns,
    ];
    for (const favorites of permanentFavorites) void favorites.load();
    // `load()` itself doesn't emit `changed`, so the listeners for the results are told here, and
    // only if something was stored.
    void this.results.load().then((stored) => stored && this.results.changed.next());
  }

  addOrRemoveSportFavorite(sport: string): void {
    // The edit may run twice, now and again on the loaded set, so it must work on its argument and
    // not on a state captured outside.
    this.sports.change((sports) => toggle(sports, sport));
    this.sportToggled.next({ sport });
  }

  addOrRemoveLeagueFavorite(league: Id): void {
    this.leagues.change((leagues) => toggle(leagues, league));
    this.leagueToggled.next({ league });
  }

  addOrRemoveLeagueGroupFavorite(group: Id): void {
    this.leagueGroups.change((groups) => toggle(groups, group));
    this.leagueGroupToggled.next({ group });
  }

  /**
   * `day` must have the form of `dayOf()`, such as 2026-12-19, because it is later compared with
   * today as text.
   */
  addOrRemoveMatchFavorite(day: string, matchId: Id): void {
    this.matches.change((days) => toggleId(days, day, matchId));
  }

  addOrRemoveLiveMatchFavorite(day: string, matchId: Id): void {
    this.liveMatches.change((days) => toggleId(days, day, matchId));
  }

  addOrRemoveLiveMatchPlayIn(day: string, matchId: Id): void {
    this.playInMatches.change((days) => toggleId(days, day, matchId));
  }

  addOrRemoveResultsFavorite(key: string, id: Id): void {
    this.results.change((results) => toggleId(results, key, id));
  }

  addOrRemovePMGroupFavorite(sport: string, groupId: Id): void {
    this.prematchGroups.change((sports) => toggleId(sports, sport, groupId, 'keepEmpty'));
  }

  addOrRemoveLiveGroupFavorite(sport: string, groupId: Id): void {
    this.liveGroups.change((sports) => toggleId(sports, sport, groupId, 'keepEmpty'));
  }

  addOrRemoveLeagueWithSFavorite(sport: string, league: Id): void {
    this.leaguesBySport.change((sports) => toggleId(sports, sport, league, 'keepEmpty'));
  }

  addOrRemoveMatchByTypeFavorite(match: Match, live: boolean): void {
    // `||` also turns an empty category into 'PM'. A match marked both live and pre-match has two
    // entries, which are toggled separately.
    const type = live ? 'L' : match.leagueCategory || 'PM';
    this.matchesByType.change((days) => toggleTyped(days, type, match));
    this.matchByTypeToggled.next(match.id);
  }

  addOrRemoveLiveMatchByTypeFavorite(match: Match): void {
    this.addOrRemoveMatchByTypeFavorite(match, true);
  }

  /** Notifies the rows of a live list that a favourite has changed. */
  changeLiveFav(id: string, kickOffTime: number | string): void {
    this.liveFavoriteChanged.next({ id, kickOffTime });
  }

  /**
   * Only notifies; the favourites themselves are changed by `addOrRemoveMatchFavorite()`.
   */
  changeMatchFavorites(id: string, kickOffTime: number | string): void {
    this.matchFavoriteChanged.next({ id, kickOffTime });
  }

  isPMGroupFav(sport: string, groupId: Id): boolean {
    return containsId(this.prematchGroups.value, sport, groupId);
  }

  isLiveGroupFav(sport: string, groupId: Id): boolean {
    return containsId(this.liveGroups.value, sport, groupId);
  }

  /**
   * Takes the league first, the reverse of `addOrRemoveLeagueWithSFavorite()`.
   */
  isLeagueWithSportFavorite(league: Id, sport: string): boolean {
    return containsId(this.leaguesBySport.value, sport, league);
  }

  /** Stores the order and the favourites of one sport's columns. */
  updateGroupFavoriteList(groups: readonly OrderedBetPickGroup[]): void {
    // All groups must belong to one sport, since the first one's sport is the key. An empty list
    // names no sport and leaves the stored columns as they are.
    const [first] = groups;
    if (!first) return;
    const chosen = groups.map(
      ({ id, orderNumber, favorite }) => [String(id), { order: orderNumber, favorite }] as const,
    );
    // Replaces the sport's whole map, so groups that aren't in the list lose their settings.
    this.columns.change((columns) => columns.set(first.sport, new Map(chosen)));
  }

  deleteSportFromGroupFavoriteMap(sport: string): void {
    this.columns.change((columns) => columns.delete(sport));
  }

  getLMFavoriteSet(): Set<string> {
    return idsOf(this.liveMatches.value);
  }

  getLMPlayInFavoriteSet(): Set<string> {
    return idsOf(this.playInMatches.value);
  }

  getFavoritePMIds(): Set<number> {
    return new Set([...idsOf(this.matches.value)].map(Number));
  }

  /** Returns the favourites that can still be in the offer: the matches of today and later. */
  getFavoritePMIdsForOffer(): number[] {
    // Days in the form 2026-12-19 sort as text in date order, so a string comparison is enough.
    const today = dayOf(Date.now());
    return [...this.matches.value].flatMap(([day, ids]) => (day >= today ? [...ids].map(Number) : []));
  }

  /**
   * Counts days, not matches: two favourites on the same day give 1.
   */
  getFavoriteMapSize(): number {
    return this.matches.value.size;
  }

  /**
   * Splits by position: '3#Cup' gives order '3' and name 'Cup', and leaves `id` and `flagId`
   * undefined.
   */
  getLeagueGroup(token: string | null | undefined): LeagueGroup | null {
    if (!token) return null;
    const [order, name, id, flagId] = token.split('#');
    return { order, name, id, flagId };
  }

  /**
   * Before loading, the clearing is queued like any other edit, so it also empties the stored
   * favourites.
   */
  clearMatchFavoriteMap(): void {
    this.matches.change((days) => days.clear());
  }

  clearLiveMatchFavoriteMap(): void {
    this.liveMatches.change((days) => days.clear());
  }

  clearLiveMatchPlayInFavoriteMap(): void {
    this.playInMatches.change((days) => days.clear());
  }

  clearLeagueWithSportFavMap(): void {
    this.leaguesBySport.change((sports) => sports.clear());
  }

  getLiveFavObservable(): Observable<MatchFavoriteChange> {
    return this.liveFavoriteChanged.asObservable();
  }

  getMatchFavObservable(): Observable<MatchFavoriteChange> {
    return this.matchFavoriteChanged.asObservable();
  }

  getSportFavObservable(): Observable<{ sport: string }> {
    return this.sportToggled.asObservable();
  }

  getLeagueFavObservable(): Observable<{ league: Id }> {
    return this.leagueToggled.asObservable();
  }

  getLeagueGroupFavObservable(): Observable<{ group: Id }> {
    return this.leagueGroupToggled.asObservable();
  }

  getFavoritesByTypeChangedAsObservable(): Observable<number> {
    return this.matchByTypeToggled.asObservable();
  }

  isMatchFavorite(day: string, id: Id): boolean {
    return containsId(this.matches.value, day, id);
  }

  isLiveMatchFavorite(day: string, id: Id): boolean {
    return containsId(this.liveMatches.value, day, id);
  }

  /**
   * Emits after each edit and after a reload caused by another tab, even if the number of
   * favourites is the same. The load at startup doesn't emit here, but on the ready observable.
   */
  getMatchFavSizeChange(): Observable<void> {
    return this.matches.changed.asObservable();
  }

  getLiveMatchFavSizeChange(): Observable<void> {
    return this.liveMatches.changed.asObservable();
  }

  getLiveMatchPlayInFavSizeChange(): Observable<void> {
    return this.playInMatches.changed.asObservable();
  }

  getPrematchLeagueFavSizeChange(): Observable<void> {
    return this.leaguesBySport.changed.asObservable();
  }

  getResultsFavSizeChangeObservable(): Observable<void> {
    return this.results.changed.asObservable();
  }

  /**
   * Emits the current state on subscription, `false` until the first load, then `true` after each
   * load.
   */
  getMatchFavoritesReadyAsObservable(): Observable<boolean> {
    return this.matches.ready.asObservable();
  }

  getLeagueFavoritesReadyAsObservable(): Observable<boolean> {
    return this.leagues.ready.asObservable();
  }

  getLeagueFavoriteWithSportReadyAsObservable(): Observable<boolean> {
    return this.leaguesBySport.ready.asObservable();
  }

  private createStore<T>(key: string, format: StorageFormat<T>): StoredFavorites<T> {
    return new StoredFavorites(this.storage, key, format);
  }
}

/**
 * Anything but a string, such as the `null` a store starts with, is read as a token without
 * entries.
 */
function tokenFormat<T>(read: (token: string) => T, write: (favorites: T) => string): StorageFormat<T> {
  return { read: (stored) => read(typeof stored === 'string' ? stored : ''), write };
}

function toggle<T>(set: Set<T>, value: T): void {
  // `delete` returns whether the value was there, so a single call both tests and removes.
  if (!set.delete(value)) set.add(value);
}

function toggleId(map: IdsByKey, key: string, id: Id, whenEmpty?: 'keepEmpty'): void {
  const ids = map.get(key) ?? new Set();
  toggle(ids, String(id));
  // Toggling 1 in {1} leaves an empty set: a day is then deleted, so `getFavoriteMapSize()`
  // doesn't count it, while 'keepEmpty' retains the key.
  if (ids.size || whenEmpty) map.set(key, ids);
  else map.delete(key);
}

function toggleTyped(days: TypedFavorites, type: string, match: Match): void {
  const day = dayOf(Number(match.kickOffTime));
  const types = days.get(day) ?? new Map<string, TypedFavorite[]>();
  const id = String(match.id);
  const entries = types.get(type) ?? [];
  const others = entries.filter((entry) => entry.id !== id);
  // Nothing was filtered out, so the match wasn't a favourite yet and is added. Otherwise leaving
  // it out has already removed it.
  if (others.length === entries.length) {
    // A missing league group or league is stored as the text 'null', which keeps the five fields
    // in place for `readType()`.
    others.push({
      id,
      kickoffTime: String(match.kickOffTime),
      sport: match.sport,
      leagueGroupId: String(match.leagueGroupId ?? null),
      leagueId: String(match.leagueId ?? null),
    });
  }
  if (others.length) types.set(type, others);
  else types.delete(type);
  // Has to follow the update of `types`: when the last type has just been removed, the day goes
  // too.
  if (types.size) days.set(day, types);
  else days.delete(day);
}

function containsId(map: IdsByKey, key: string, id: Id): boolean {
  return !!map.get(key)?.has(String(id));
}

function idsOf(map: IdsByKey): Set<string> {
  return new Set([...map.values()].flatMap((ids) => [...ids]));
}
