import { Service, inject, signal } from '@angular/core';
import { type Observable, takeUntil, tap } from 'rxjs';
import { requireField } from '../../core/requests/response-operators';
import { VudoApi } from '../../core/requests/vudo-api';
import { userChanges } from '../../core/user/user-changes';
import { UserInfoService } from '../../core/user/user-info-service';

/** What a limit applies to: deposits, stakes or losses. */
export type LimitGroup = 'deposite' | 'betting' | 'losses';
export type LimitPeriod = 'DAY' | 'WEEK' | 'MONTH';

export interface Limit {
  readonly value: number | null;
  /** A new limit that was accepted, and the time from which it applies. */
  readonly changedValue: number | null;
  readonly startingFrom: number | null;
}

export type UserLimits = Readonly<Partial<Record<LimitGroup, Readonly<Partial<Record<LimitPeriod, Limit>>>>>>;

export interface LimitsResponse {
  readonly ccy: string;
  readonly limits: UserLimits;
  readonly message?: string | null;
}

const TYPES: Record<LimitGroup, string> = { deposite: 'd', betting: 'b', losses: 'l' };
const PERIODS: Record<LimitPeriod, string> = { DAY: 'd', WEEK: 'w', MONTH: 'm' };

/** Loads and changes the limits that the user has set. */
@Service()
export class UserLimitsService {
  private readonly api = inject(VudoApi);
  private readonly userChange = userChanges(inject(UserInfoService).iUserInfoData);
  private readonly currentLimits = signal<UserLimits>({});
  /** Number of changes that the platform has answered. */
  private changeCount = 0;

  /** The limits as last loaded or changed, shared by all screens. */
  readonly limits = this.currentLimits.asReadonly();

  constructor() {
    this.userChange.subscribe(() => this.currentLimits.set({}));
  }

  /** Ignores the response if a limit was changed after the request was sent, as it may contain the old limit. */
  getLimits(): Observable<LimitsResponse> {
    const { changeCount } = this;
    return this.api.get<LimitsResponse>('/profile/limits.json').pipe(
      requireField('limits'),
      takeUntil(this.userChange),
      tap(({ limits }) => {
        if (changeCount === this.changeCount) this.setUserLimits(limits);
      }),
    );
  }

  /** Only whole amounts are accepted. The response tells from when the new limit applies. */
  saveLimits(period: LimitPeriod, group: LimitGroup, value: number): Observable<LimitsResponse> {
    const query = { period: PERIODS[period], type: TYPES[group], value };
    return this.api.get<LimitsResponse>('/profile/changeLimit.json', query).pipe(
      requireField('message'),
      takeUntil(this.userChange),
      tap(({ limits }) => {
        this.changeCount++;
        this.setUserLimits(limits);
      }),
    );
  }

  /** Changes all limits at once. The caller builds the request body. */
  saveAllLimitsForUser(body: object): Observable<object> {
    return this.api.post('/profile/changeAllLimits.html', body);
  }

  /** Returns limits without any values. */
  getDefaultData(): UserLimits {
    const limit: Limit = { value: null, changedValue: null, startingFrom: null };
    const group = { DAY: limit, WEEK: limit, MONTH: limit };
    return { deposite: group, betting: group, losses: group };
  }

  /** Limits that the response doesn't contain keep their values. */
  setUserLimits(limits: UserLimits | null | undefined): void {
    this.currentLimits.update((known) => ({
      deposite: { ...known.deposite, ...limits?.deposite },
      betting: { ...known.betting, ...limits?.betting },
      losses: { ...known.losses, ...limits?.losses },
    }));
  }
}
