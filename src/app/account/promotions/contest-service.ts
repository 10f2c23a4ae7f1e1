import { Service, inject, signal } from '@angular/core';
import { BehaviorSubject, type Observable, ReplaySubject, filter, map } from 'rxjs';
import { pathOf } from '../../core/requests/path-of';
import { VudoApi } from '../../core/requests/vudo-api';
import { AuthStateService } from '../../core/session/auth-state-service';
import { ParameterUtils } from '../../core/settings/parameter-utils';

export interface Contest {
  readonly code: string;
  /** Maximum number of rows that are shown of the rank list, and of winners. */
  readonly maxRankCount: number;
  readonly maxWinningCount: number;
  /** Id of the resource with its description. */
  readonly template: string;
  readonly templateExternalUrl: string;
  readonly imageExternalUrl: string;
}

/** A ticket in the contest. */
export interface RankEntry {
  readonly rank: number;
  /** Only set for winners of past rounds. */
  readonly contestRound?: number;
  readonly firstname?: string | null;
  readonly lastname?: string | null;
  readonly ticketAddress?: string | null;
  readonly rankValue1: number;
  readonly payinTime: number;
  readonly ticketCode: string;
  readonly ticketUuid?: string | null;
  readonly cnt?: number | null;
}

export interface WinnersList {
  readonly rankListItems: readonly RankEntry[];
}

export interface RankList extends WinnersList {
  readonly contestRound?: {
    readonly contestRound: number;
    readonly roundStartTime: number;
    readonly roundEndTime: number;
  } | null;
}

type ByContest<T> = Readonly<Record<string, T | undefined>>;

/** The rank lists and winners of all contests, as one version of the API returns them. */
class ContestLists {
  readonly ranks = new ReplaySubject<ByContest<RankList>>(1);
  readonly winners = new ReplaySubject<ByContest<WinnersList>>(1);
}

/** Loads the rank lists and winners of the operator's contests. If a request fails, the old data is kept. */
@Service()
export class ContestService {
  /** State of the last request for the contests and their lists. */
  readonly state = signal<'loading' | 'loaded' | 'failed'>('loading');

  private readonly api = inject(VudoApi);
  private readonly authState = inject(AuthStateService);
  private readonly parameters = inject(ParameterUtils);
  private readonly isShown = ['VUDO_SHOW_CONTEST', 'B_CONTEST_CODE'].every(
    (name) => !!this.parameters.getParameterValue(name),
  );
  private readonly contests = new ReplaySubject<readonly Contest[]>(1);
  private readonly current = new ContestLists();
  private readonly legacy = new ContestLists();
  private readonly userRanking = new ReplaySubject<ByContest<unknown>>(1);
  private readonly description = new BehaviorSubject<string | null>(null);

  shouldShowContest(): boolean {
    return this.isShown;
  }

  pollContestDataLegacy(): void {
    this.loadContests((contests) => {
      if (!contests.length) return;
      this.contests.next(contests);
      this.pollContestDescription(contests[0]!.template);
      this.pollContestUsersLegacy(maxListLength(contests));
    });
  }

  pollContestUsersLegacy(count: number): void {
    const failed = () => this.state.set('failed');
    this.load(this.api.get(pathOf`/getCurrentRankListMap/${count}.json`), this.legacy.ranks, failed);
    this.load(this.api.get('/getContestWinnersMap.json'), this.legacy.winners, failed);
  }

  pollContestData(): void {
    this.loadContests((contests) => {
      this.contests.next(contests);
      if (contests.length) this.pollContestUsers(maxListLength(contests));
    });
  }

  pollContestUsers(count: number): void {
    this.load(this.api.get(pathOf`/getCurrentContestRankListMap/${count}.json`), this.current.ranks);
    this.load(this.api.get('/getContestsWinnersMap.json'), this.current.winners);
    if (this.authState.isAuthenticated())
      this.load(this.api.get('/getUserCurrentRanking.json'), this.userRanking);
  }

  pollContestDescription(resourceId: string): void {
    this.load(this.api.getText('/getResource.json', { resourceId }).pipe(filter(Boolean)), this.description);
  }

  getContestListObservable(): Observable<readonly Contest[]> {
    return this.contests.asObservable();
  }

  getContestRankListObservableLegacy(code: string): Observable<RankList | undefined> {
    return this.legacy.ranks.pipe(map((lists) => lists[code]));
  }

  getContestWinnersObservableLegacy(code: string): Observable<WinnersList | undefined> {
    return this.legacy.winners.pipe(map((lists) => lists[code]));
  }

  getContestRankListMapObservableLegacy(): Observable<ByContest<RankList>> {
    return this.legacy.ranks.asObservable();
  }

  getContestWinnersMapObservableLegacy(): Observable<ByContest<WinnersList>> {
    return this.legacy.winners.asObservable();
  }

  getContestRankListObservable(code: string): Observable<RankList | undefined> {
    return this.current.ranks.pipe(map((lists) => lists[code]));
  }

  getContestWinnersObservable(code: string): Observable<WinnersList | undefined> {
    return this.current.winners.pipe(map((lists) => lists[code]));
  }

  getUserCurrentRankingObservable(code: string): Observable<unknown> {
    return this.userRanking.pipe(map((rankings) => rankings[code]));
  }

  getContestRankListMapObservable(): Observable<ByContest<RankList>> {
    return this.current.ranks.asObservable();
  }

  getContestWinnersMapObservable(): Observable<ByContest<WinnersList>> {
    return this.current.winners.asObservable();
  }

  getUserCurrentRankingMapObservable(): Observable<ByContest<unknown>> {
    return this.userRanking.asObservable();
  }

  getContestDescriptionObservable(): Observable<string | null> {
    return this.description.asObservable();
  }

  private loadContests(handle: (contests: readonly Contest[]) => void): void {
    this.state.set('loading');
    this.api.get<readonly Contest[]>('/getContestList.json').subscribe({
      next: (contests) => {
        handle(contests);
        this.state.set('loaded');
      },
      error: (error) => {
        console.warn('The contests could not be loaded:', error);
        this.state.set('failed');
      },
    });
  }

  private load<T>(request: Observable<T>, target: { next(response: T): void }, failed?: () => void): void {
    request.subscribe({
      next: (response) => target.next(response),
      error: (error) => {
        console.warn('Some data of the contests could not be loaded:', error);
        failed?.();
      },
    });
  }
}

/** Returns the length of the longest rank list, as one request loads the lists of all contests. */
function maxListLength(contests: readonly Contest[]): number {
  return Math.max(...contests.map(({ maxRankCount }) => maxRankCount));
}
