import { formatDate } from '@angular/common';
import { Service, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { TranslateService } from '@ngx-translate/core';
import {
  BehaviorSubject,
  type Observable,
  Subject,
  Subscription,
  catchError,
  distinctUntilChanged,
  filter,
  interval,
  of,
  switchMap,
  take,
} from 'rxjs';
import { WebsocketService } from '../core/push/websocket-service';
import { compareTexts } from '../core/texts/compare-texts';
import { ViewTypeService } from '../core/view-type/view-type-service';
import { FavoriteService } from '../offer-data/favourites/favorite-service';
import { LiveMessageProcessorService } from '../offer-data/live/live-message-processor-service';
import { MatchSignals } from '../offer-data/live/match-signals';
import { MessageDispatcherService, type ResultEvent } from '../offer-data/live/message-dispatcher-service';
import { ResultsUtilsService } from '../offer-data/search/match-search';
import {
  type MatchResult,
  type ResultMatch,
  ResultStatus,
  getUnformattedDay,
  markIfLive,
  mergedResult,
  parseResult,
} from './result-match';
import { type ResultsOfDay, ResultsService } from './results-service';

export type ResultsMap = ReadonlyMap<string, readonly ResultMatch[]>;

/** Number of days that can be selected, including today. */
const DATE_FILTER_SIZE = 3;
/** How often an open results page checks the date and the running matches, in milliseconds. */
const CHECK_INTERVAL = 60_000;
/** Sorts after every token. */
const LAST_TOKEN = '\uffff';

export const formatDay = (date: Date): string => formatDate(date, 'dd.MM.yyyy.', 'en');

/**
 * The results of a day and their filters. A pushed result changes the existing entry and updates only the rows
 * that show it. The lists are not filtered, sorted or published again.
 */
@Service()
export class ResultsHandlerService {
  private readonly results = inject(ResultsService);
  private readonly translate = inject(TranslateService);
  private readonly push = inject(WebsocketService);
  private readonly dispatcher = inject(MessageDispatcherService);
  private readonly live = inject(LiveMessageProcessorService);
  private readonly favorites = inject(FavoriteService);
  private readonly utils = inject(ResultsUtilsService);
  private readonly viewType = inject(ViewTypeService);

  private readonly showBusy = new BehaviorSubject(false);
  private readonly hasFailed = new BehaviorSubject(false);
  private readonly showLive = new BehaviorSubject(true);
  private readonly showFavorite = new BehaviorSubject(false);
  private readonly queryString = new BehaviorSubject<string | null>(null);
  private readonly dateFilter = new BehaviorSubject<Date[]>([]);
  private readonly selectedDay = new BehaviorSubject<string | null>(null);
  private readonly sports = new BehaviorSubject<readonly string[]>([]);
  private readonly selectedSport = new BehaviorSubject<string | null>(null);
  private readonly resultsMap = new BehaviorSubject(new Map<string, readonly ResultMatch[]>());

  private fullResultsMap = new Map<string, readonly ResultMatch[]>();
  private loadedDay: string | null = null;
  private entrySignals = new MatchSignals();
  private readonly requestedDays = new Subject<string>();
  private page: object | undefined;
  private pushSubscription = Subscription.EMPTY;
  private favoriteSubscription: Subscription | null = null;

  constructor() {
    this.requestedDays
      .pipe(
        switchMap((day) =>
          this.results
            .getResultsPerDay(this.translate.getCurrentLang() ?? '', day)
            .pipe(catchError(() => of(null))),
        ),
      )
      .subscribe((response) => this.handleResponse(response));
    // The live offer tells which matches are running, and may arrive after the results.
    this.live
      .getInitEndMessageProceededObservable()
      .pipe(filter(Boolean), take(1))
      .subscribe(() => this.showLive.value && this.rebuild());
    interval(CHECK_INTERVAL)
      .pipe(takeUntilDestroyed())
      .subscribe(() => !this.pushSubscription.closed && this.reloadOnNewDay());
    this.initAllSubscriptions();
    this.getResultsForDay();
  }

  /** Called by the page every time it is shown. */
  initAllSubscriptions(page?: object): void {
    this.page = page;
    this.push.subscribeOnRMQResultsTopics();
    if (this.pushSubscription.closed) {
      this.pushSubscription = this.dispatcher
        .getResultSubject()
        .subscribe((message) => this.handleMessage(message));
    }
    if (this.viewType.getViewTypeValue() === 'DESKTOP') {
      this.favoriteSubscription ??= this.favorites
        .getMatchFavSizeChange()
        .subscribe(() => this.filterResults());
    }
  }

  /** Keeps the user's selection for the next visit. */
  destorySubscriptions(page?: object): void {
    // When a phone is rotated, the new page is opened before the old one is left.
    if (page !== this.page) return;
    this.page = undefined;
    this.push.unsubscribeOnRMQResultsTopics();
    this.pushSubscription.unsubscribe();
    this.fullResultsMap.clear();
    this.resultsMap.value.clear();
  }

  /** Requests the selected day, unless a request is already running. */
  getResultsForDay(): void {
    if (!this.showBusy.value) this.load();
  }

  updateLive(day: string): void {
    this.showLive.next(true);
    if (day === this.selectedDay.value) return this.rebuild();
    this.selectedDay.next(day);
    this.load();
  }

  updateSelectedDay(day: string): void {
    this.showLive.next(false);
    this.selectedDay.next(day);
    this.load();
  }

  updateSelectedSport(sport: string | null): void {
    this.selectedSport.next(sport);
    this.markLive();
    this.filterResults();
    this.reloadOnNewDay();
  }

  updateQueryString(text: string | null): void {
    this.queryString.next(text);
    this.rebuild();
  }

  updateShowFavorite(on: boolean): void {
    this.showFavorite.next(on);
    this.rebuild();
  }

  isLive(entry: ResultMatch): boolean {
    return markIfLive(entry, this.live);
  }

  /** Returns the current state of the entry. Reads a signal, so templates and `computed` follow the changes. */
  current(entry: ResultMatch): ResultMatch & { readonly isLive: boolean } {
    this.entrySignals.follow(entry.matchCode);
    const isLive = this.isLive(entry);
    return { ...entry, isLive };
  }

  getShowBusyAsObservable(): Observable<boolean> {
    return this.showBusy.pipe(distinctUntilChanged());
  }

  /** Emits whether the last request has failed. Older results of the same day are kept then. */
  getHasFailedAsObservable(): Observable<boolean> {
    return this.hasFailed.pipe(distinctUntilChanged());
  }

  getShowLiveAsObservable(): Observable<boolean> {
    return this.showLive.pipe(distinctUntilChanged());
  }

  getShowFavoriteAsObservable(): Observable<boolean> {
    return this.showFavorite.pipe(distinctUntilChanged());
  }

  getQueryStringAsObservable(): Observable<string | null> {
    return this.queryString.asObservable();
  }

  /** Always emits the same array. It starts with today. */
  getDateFilterAsObservable(): Observable<readonly Date[]> {
    return this.dateFilter.asObservable();
  }

  getSelectedDayAsObservable(): Observable<string | null> {
    return this.selectedDay.asObservable();
  }

  getSportsAsObservable(): Observable<readonly string[]> {
    return this.sports.asObservable();
  }

  getSelectedSportAsObservable(): Observable<string | null> {
    return this.selectedSport.asObservable();
  }

  getResultMapAsObservable(): Observable<ResultsMap> {
    return this.resultsMap.asObservable();
  }

  private load(): void {
    this.initDateFilter();
    this.showBusy.next(true);
    this.hasFailed.next(false);
    this.requestedDays.next(this.selectedDay.value ?? '');
  }

  private reloadOnNewDay(): void {
    const day = this.selectedDay.value;
    this.initDateFilter();
    if (day !== this.selectedDay.value) this.load();
  }

  /**
   * Updates the list of days on a new date. Also selects the new day if the previous day or a day that is no
   * longer listed was selected. For live results, waits until the last match of the previous day has ended.
   */
  private initDateFilter(): void {
    const now = new Date();
    const today = formatDay(now);
    const dates = this.dateFilter.value;
    const [previousDay] = dates.map(formatDay);
    if (previousDay !== today) {
      dates.length = 0;
      for (let back = 0; back < DATE_FILTER_SIZE; back++) {
        const date = new Date(now);
        date.setDate(now.getDate() - back);
        dates.push(date);
      }
      this.dateFilter.next(dates);
    }
    const day = this.selectedDay.value;
    if (day === today) return;
    const isOver = this.showLive.value
      ? !this.allEntries().some((entry) => this.isLive(entry))
      : day === previousDay || !dates.map(formatDay).includes(day ?? '');
    if (isOver) this.selectedDay.next(today);
  }

  private handleResponse(response: ResultsOfDay | null): void {
    const results = response?.resultsMap;
    if (!results) this.hasFailed.next(true);
    // If the request has failed, older results of the same day are kept, but not those of another day.
    if (results || this.loadedDay !== this.selectedDay.value) this.replaceResults(results ?? {});
    this.showBusy.next(false);
  }

  private replaceResults(results: Readonly<Record<string, readonly ResultMatch[]>>): void {
    this.loadedDay = this.selectedDay.value;
    this.fullResultsMap = new Map(Object.entries(results));
    // Frees the signals of the previous entries, which are not updated any more.
    this.entrySignals = new MatchSignals();
    for (const entry of this.allEntries()) {
      if (entry.matchResult) parseResult(entry.matchResult);
    }
    this.rebuild();
  }

  private allEntries(): readonly ResultMatch[] {
    return [...this.fullResultsMap.values()].flat();
  }

  private rebuild(): void {
    this.markLive();
    this.filterResults();
    this.setSportsArray();
  }

  private markLive(): void {
    for (const entry of this.allEntries()) this.isLive(entry);
  }

  private filterResults(): void {
    const conditions = this.activeConditions();
    this.resultsMap.next(
      new Map(
        [...this.fullResultsMap].map(([sport, entries]) => [
          sport,
          conditions.length
            ? entries.filter((entry) => conditions.every((condition) => condition(entry)))
            : entries,
        ]),
      ),
    );
  }

  private activeConditions(): ((entry: ResultMatch) => boolean)[] {
    const conditions: ((entry: ResultMatch) => boolean)[] = [];
    if (this.showLive.value) conditions.push(({ resultsType }) => resultsType === 'LIVE');
    if (this.showFavorite.value) {
      const favorites = this.favorites.matchFavoriteMap.get(getUnformattedDay(this.selectedDay.value ?? ''));
      conditions.push(({ id }) => !!favorites?.has(String(id)));
    }
    const query = this.queryString.value;
    if (query?.trim()) conditions.push((entry) => this.utils.isMatchContainsQuery(entry, query));
    return conditions;
  }

  /** Also selects the first sport of the new list. */
  private setSportsArray(): void {
    const sports = [...this.resultsMap.value]
      .flatMap(([sport, [first]]) =>
        first ? [{ sport, token: first.sportToken?.toUpperCase() ?? LAST_TOKEN }] : [],
      )
      .sort((one, other) => compareTexts(one.token, other.token))
      .map(({ sport }) => sport);
    this.selectedSport.next(sports[0] ?? null);
    this.sports.next(sports);
  }

  private handleMessage({ type, data }: ResultEvent): void {
    if (!Array.isArray(data)) return;
    if (type === 'ES_RESULT') this.applyScores(data.filter(Boolean));
    else this.applyOfficialResults(data.filter(Boolean));
    this.entrySignals.announceChanges();
  }

  private applyScores(results: readonly MatchResult[]): void {
    const byCode = new Map(results.map((result) => [result.mc, result]));
    for (const entry of this.allEntries()) {
      const result = byCode.get(entry.matchCode);
      if (!result || entry.resultsType !== 'ES') continue;
      entry.matchResult = mergedResult(entry.matchResult, result);
      this.entrySignals.markChanged(entry.matchCode);
    }
  }

  /** Ignores official messages about open matches that already have a score from another source. */
  private applyOfficialResults(officialResults: readonly ResultMatch[]): void {
    for (const { matchResult, ...change } of officialResults) {
      for (const entry of this.fullResultsMap.get(change.sport) ?? []) {
        if (entry.matchCode !== change.matchCode) continue;
        if (change.status === ResultStatus.OPEN && entry.resultsType !== 'OFFICIAL') continue;
        Object.assign(entry, change);
        if (matchResult) entry.matchResult = parseResult(matchResult);
        this.entrySignals.markChanged(entry.matchCode);
      }
    }
  }
}
