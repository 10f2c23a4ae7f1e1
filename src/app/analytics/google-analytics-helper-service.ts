import { Service } from '@angular/core';
import { type Observable, Subject, debounceTime } from 'rxjs';
import { BufferedSubject } from '../core/hubs/buffered-subject';
import type { Ga4ProductList } from './analytics-events';

export interface SeenMatch {
  readonly id?: number | string;
}

/** A match that the user opened from a list. */
export interface ChosenMatch {
  readonly match: SeenMatch;
  readonly index: number;
  /** Missing if the match was not in a list. */
  readonly category?: string;
}

/** A list that the user has filtered by one sport, or by all. */
export interface FilteredList {
  readonly list: Ga4ProductList;
  readonly sport?: string | null;
}

export interface NewMatchesInView<T extends SeenMatch = SeenMatch> {
  readonly category: string;
  readonly matches: readonly T[];
}

const DEBOUNCE_TIME = 500;
/** Maximum number of matches in a batch. No screen shows more rows of a list at once. */
const MAX_BATCH_SIZE = 100;

/** Collects the matches that scroll into view. Each list reports them in batches, and each match once. */
@Service()
export class GoogleAnalyticsHelperService {
  private readonly flushRequests = new Subject<void>();
  private readonly batches = new Subject<NewMatchesInView>();
  private readonly scrollEnds = new Subject<void>();
  private readonly chosen = new BufferedSubject<ChosenMatch>();
  private readonly filtered = new BufferedSubject<FilteredList>();
  private pending = new Map<string, SeenMatch[]>();
  /** Ids of the matches in the last batch, by category. */
  private seen = new Map<string, ReadonlySet<SeenMatch['id']>>();
  private isInitialized = false;

  init(): void {
    if (this.isInitialized) return;
    this.isInitialized = true;
    this.flushRequests.pipe(debounceTime(DEBOUNCE_TIME)).subscribe(() => this.flush());
    this.flushRequests.next();
  }

  /**
   * Matches that are seen before `init` wait for it. Only the newest ones are kept, as `init` may never be
   * called.
   */
  addMatch(match: SeenMatch, category: string): void {
    const matches = this.pending.get(category) ?? [];
    this.pending.set(category, [...matches, match].slice(-MAX_BATCH_SIZE));
    this.flushRequests.next();
  }

  getNewMatchesInViewAsObservable(): Observable<NewMatchesInView> {
    return this.batches.asObservable();
  }

  /**
   * Lists report here what the user selects, so that they don't have to load the code that creates the events.
   */
  reportChosenMatch(match: SeenMatch, index: number, category?: string): void {
    this.chosen.next({ match, index, category });
  }

  getChosenMatches(): Observable<ChosenMatch> {
    return this.chosen.asObservable();
  }

  reportFilteredList(list: Ga4ProductList, sport?: string | null): void {
    this.filtered.next({ list, sport });
  }

  getFilteredLists(): Observable<FilteredList> {
    return this.filtered.asObservable();
  }

  setScrollEventSubject(): void {
    this.scrollEnds.next();
  }

  getScrollEventObservable(): Observable<void> {
    return this.scrollEnds.asObservable();
  }

  isMatchInViewport({ top, left, bottom, right }: DOMRect): boolean {
    const { clientHeight, clientWidth } = document.documentElement;
    const height = window.innerHeight || clientHeight;
    const width = window.innerWidth || clientWidth;
    return top >= 0 && left >= 0 && bottom <= height && right <= width;
  }

  private flush(): void {
    const previouslySeen = this.seen;
    const pending = this.pending;
    this.seen = new Map();
    this.pending = new Map();
    for (const [category, matches] of pending) {
      const fresh = matches.filter(({ id }) => !previouslySeen.get(category)?.has(id));
      if (!fresh.length) continue;
      this.seen.set(category, new Set(matches.map(({ id }) => id)));
      this.batches.next({ category, matches: fresh });
    }
  }
}
