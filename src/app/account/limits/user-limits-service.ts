import { Service, inject, signal } from '@angular/core';
import { type Observable, takeUntil, tap } from 'rxjs';
import { answeredWith } from '../../core/requests/answered';
import { VudoApi } from '../../core/requests/vudo-api';
import { userChanges } from '../../core/user/user-changes';
import { UserInfoService } from '../../core/user/user-info-service';

/** What is limited: what one pays in, what one stakes, what one loses. */
export type LimitGroup = 'deposite' | 'betting' | 'losses';
export type LimitPeriod = 'DAY' | 'WEEK' | 'MONTH';

export interface Limit {
  readonly value: number | null;
  /** A new one that the platform has taken, and when it begins. */
  readonly changedValue: number | null;
  readonly startingFrom: number | null;
}

export type UserLimits = Readonly<Partial<Record<LimitGroup, Readonly<Partial<Record<LimitPeriod, Limit>>>>>>;

export interface LimitsAnswer {
  readonly ccy: string;
  readonly limits: UserLimits;
  readonly message?: string | null;
}

const TYPES: Record<LimitGroup, string> = { deposite: 'd', betting: 'b', losses: 'l' };
const PERIODS: Record<LimitPeriod, string> = { DAY: 'd', WEEK: 'w', MONTH: 'm' };

/** Reads and changes the limits that a player has set himself. */
@Service()
export class UserLimitsService {
  private readonly api = inject(VudoApi);
  private readonly hasLeft = userChanges(inject(UserInfoService).iUserInfoData);
  private readonly known = signal<UserLimits>({});
  /** How many changes the platform has answered. */
  private changes = 0;

  /** What was last heard of each, for every screen. */
  readonly limits = this.known.asReadonly();

  constructor() {
    this.hasLeft.subscribe(() => this.known.set({}));
  }

  /** An answer that a change has overtaken may tell what held before it. */
  getLimits(): Observable<LimitsAnswer> {
    const { changes } = this;
    return this.api.get<LimitsAnswer>('/profile/limits.json').pipe(
      answeredWith('limits'),
      takeUntil(this.hasLeft),
      tap(({ limits }) => {
        if (changes === this.changes) this.setUserLimits(limits);
      }),
    );
  }

  /** The platform takes whole amounts, and says from when on the new one holds. */
  saveLimits(period: LimitPeriod, group: LimitGroup, value: number): Observable<LimitsAnswer> {
    const query = { period: PERIODS[period], type: TYPES[group], value };
    return this.api.get<LimitsAnswer>('/profile/changeLimit.json', query).pipe(
      answeredWith('message'),
      takeUntil(this.hasLeft),
      tap(({ limits }) => {
        this.changes++;
        this.setUserLimits(limits);
      }),
    );
  }

  /** All of them at once, as the caller writes them. */
  saveAllLimitsForUser(body: object): Observable<object> {
    return this.api.post('/profile/changeAllLimits.html', body);
  }

  /** Limits of which nothing is known. */
  getDefaultData(): UserLimits {
    const limit: Limit = { value: null, changedValue: null, startingFrom: null };
    const group = { DAY: limit, WEEK: limit, MONTH: limit };
    return { deposite: group, betting: group, losses: group };
  }

  /** What an answer does not name stays as it was. */
  setUserLimits(limits: UserLimits | null | undefined): void {
    this.known.update((known) => ({
      deposite: { ...known.deposite, ...limits?.deposite },
      betting: { ...known.betting, ...limits?.betting },
      losses: { ...known.losses, ...limits?.losses },
    }));
  }
}
