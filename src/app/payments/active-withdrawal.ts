import {
  DOCUMENT,
  Service,
  type WritableSignal,
  computed,
  effect,
  inject,
  linkedSignal,
  signal,
  untracked,
} from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import {
  type Observable,
  Subject,
  debounceTime,
  filter,
  firstValueFrom,
  forkJoin,
  fromEvent,
  merge,
  of,
  share,
  switchMap,
  tap,
} from 'rxjs';
import { NotificationService } from '../account/notifications/notification-service';
import type { IUserAccount } from '../account/user/user-accounts';
import { UserService } from '../account/user/user-service';
import type { WithdrawalRequest } from '../account/user/withdrawal';
import { responseOrNull } from '../core/session/response-of';
import { BalanceService } from '../core/user/balance-service';
import { userChanges } from '../core/user/user-changes';
import { UserInfoService } from '../core/user/user-info-service';
import { RETRY_DELAY } from './retry-delay';
import { cashPointOf } from './cash/cash-point';
import { type WithdrawalResponse, Withdrawals } from './withdrawals';

interface AccountState {
  readonly account: IUserAccount;
  readonly request: WithdrawalRequest | null;
}

/**
 * The withdrawal request that waits to be paid out. A page shows it in place of its form, because there can be
 * only one request, no matter on which page, tab or device it was made. Every page has its own instance, which
 * keeps up with the platform.
 */
@Service({ autoProvided: false })
export class ActiveWithdrawal {
  private readonly users = inject(UserService);
  private readonly userInfo = inject(UserInfoService);
  private readonly withdrawals = inject(Withdrawals);
  private readonly user = toSignal(this.userInfo.getUSerInfoSubs());
  private readonly state = signal<AccountState | undefined>(undefined);
  private readonly failures = new Subject<void>();
  private readonly reads = new Subject<void>();
  /** Only the response to the latest request counts. */
  private readonly responses = this.reads.pipe(
    switchMap(() => responseOrNull(this.loadState())),
    tap((response) => this.store(response)),
    share(),
  );

  /**
   * The user's id. Data that depends on it is reset when another user logs in, but not when the user's record
   * changes.
   */
  readonly userUuid = computed(() => this.user()?.uuid);
  readonly ownAccount = computed(() => this.user()?.bankAccount);
  readonly hasFailed = signal(false);
  readonly isLoaded = computed(() => !!this.state());
  readonly account = computed(() => this.state()?.account);
  readonly request = computed(() => {
    const request = this.state()?.request;
    return Number(request?.amount) > 0 ? request! : null;
  });
  readonly cashPoint = computed(() => cashPointOf(this.request()));

  constructor() {
    const balance = inject(BalanceService).getInternetBalanceSubject();
    const payouts = inject(NotificationService)
      .getProcessedNotificationSubject()
      .pipe(
        filter(
          ({ notificationType, data }) =>
            notificationType === 'WITHDRAWAL' && data?.['accountType'] === 'INTERNET',
        ),
      );
    // The reserved amount changes with every request, including those from other tabs and those whose response
    // was lost.
    const reservations = balance.pipe(
      filter((record) => record?.reserved !== undefined && this.isLoaded()),
      filter((record) => record!.reserved !== this.account()?.reserved),
    );
    // A phone receives no notifications while it sleeps.
    const returns = fromEvent(inject(DOCUMENT), 'visibilitychange');
    merge(payouts, reservations, returns, this.failures.pipe(debounceTime(RETRY_DELAY)))
      .pipe(takeUntilDestroyed())
      .subscribe(() => void this.read());
    userChanges(this.userInfo.iUserInfoData)
      .pipe(takeUntilDestroyed())
      .subscribe(() => {
        this.state.set(undefined);
        void this.read();
      });
    void this.read();
  }

  /**
   * Creates a signal for data that is only known when a request is made, such as its code. Cleared when that
   * request ends.
   */
  requestSignal<T>(): WritableSignal<T | null> {
    return linkedSignal<string | undefined, T | null>({
      source: () => this.request()?.uuid,
      computation: (uuid, last) => {
        const isSameRequest = last?.source === uuid;
        const wasSetBeforeRequest = last?.source === undefined;
        return last && (isSameRequest || wasSetBeforeRequest) ? last.value : null;
      },
    });
  }

  /** Calls `clear` when a request appears, so that a form can drop the values that were sent. */
  onRequest(clear: () => void): void {
    effect(() => {
      if (this.request()) untracked(clear);
    });
  }

  /** Requests or cancels a withdrawal, and shows the outcome. Resolves to whether it has taken effect. */
  send(action: 'pay' | 'cancel', request: Observable<WithdrawalResponse>, header: string): Promise<boolean> {
    const checkOutcome = async () => {
      await this.read();
      return !!this.request() === (action === 'pay');
    };
    return this.withdrawals.send(request, { header, checkOutcome });
  }

  /** Resolves when the latest response has arrived. If the request fails, the previous data stays. */
  async read(): Promise<void> {
    const response = firstValueFrom(this.responses);
    this.reads.next();
    await response;
  }

  private store(response: AccountState | null): void {
    this.hasFailed.set(!response);
    if (response) this.state.set(response);
    else this.failures.next();
  }

  /**
   * Loads the account before the request, so that the request is never the older one. Without a session, both
   * are `null`. This counts as a failure, because there may still be a request.
   */
  private loadState(): Observable<AccountState> {
    return this.users.getUserAccountInfo().pipe(
      filter((account) => !!account),
      switchMap((account) =>
        forkJoin({ account: of(account), request: this.users.getActiveWithdrawalRequest() }),
      ),
    );
  }
}
