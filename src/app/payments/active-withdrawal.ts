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
  forkJoin,
  fromEvent,
  merge,
  of,
  switchMap,
} from 'rxjs';
import { NotificationService } from '../account/notifications/notification-service';
import type { IUserAccount } from '../account/user/user-accounts';
import { UserService } from '../account/user/user-service';
import type { WithdrawalRequest } from '../account/user/withdrawal';
import { answerOrNull } from '../core/session/answer-of';
import { BalanceService } from '../core/user/balance-service';
import { userChanges } from '../core/user/user-changes';
import { UserInfoService } from '../core/user/user-info-service';
import { AGAIN } from './again';
import { cashPointOf } from './cash/cash-point';
import { type WithdrawalReply, Withdrawals } from './withdrawals';

interface Known {
  readonly account: IUserAccount;
  readonly request: WithdrawalRequest | null;
}

/**
 * The money that waits to be paid out, as a page shows it in place of its form: there is one request at most,
 * whichever page, tab or device it was made on. Every page has its own, which follows the platform's view.
 */
@Service({ autoProvided: false })
export class ActiveWithdrawal {
  private readonly users = inject(UserService);
  private readonly userInfo = inject(UserInfoService);
  private readonly withdrawals = inject(Withdrawals);
  private readonly user = toSignal(this.userInfo.getUSerInfoSubs());
  private readonly known = signal<Known | undefined>(undefined);
  private readonly failures = new Subject<void>();
  private reading: Promise<void> | undefined;

  /** Whose money it is: what a page asks or has been told goes with him, not with every change of his record. */
  readonly owner = computed(() => this.user()?.uuid);
  readonly ownAccount = computed(() => this.user()?.bankAccount);
  readonly hasFailed = signal(false);
  readonly isKnown = computed(() => !!this.known());
  readonly account = computed(() => this.known()?.account);
  readonly request = computed(() => {
    const request = this.known()?.request;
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
    // What is reserved changes with every request, also with one whose answer was lost or that another tab has made.
    const reservations = balance.pipe(
      filter((record) => record?.reserved !== undefined && this.isKnown()),
      filter((record) => record!.reserved !== this.account()?.reserved),
    );
    // A phone that has slept has heard nothing.
    const returns = fromEvent(inject(DOCUMENT), 'visibilitychange');
    merge(payouts, reservations, returns, this.failures.pipe(debounceTime(AGAIN)))
      .pipe(takeUntilDestroyed())
      .subscribe(() => void this.read());
    userChanges(this.userInfo.iUserInfoData)
      .pipe(takeUntilDestroyed())
      .subscribe(() => {
        this.known.set(undefined);
        void this.read();
      });
    void this.read();
  }

  /** A place for what was told of a request when it was made, like its code. It goes with that request. */
  noteOfRequest<T>(): WritableSignal<T | null> {
    return linkedSignal<string | undefined, T | null>({
      source: () => this.request()?.uuid,
      computation: (uuid, last) => (last && (last.source ?? uuid) === uuid ? last.value : null),
    });
  }

  /** For a form whose place a request takes: what was typed has become it. */
  onRequest(clear: () => void): void {
    effect(() => {
      if (this.request()) untracked(clear);
    });
  }

  /** Sends the wish for a payout, or for an end of it, and shows what has become of the money. */
  send(wish: 'pay' | 'cancel', request: Observable<WithdrawalReply>, header: string): Promise<boolean> {
    const lookUp = async () => {
      await this.read();
      return !!this.request() === (wish === 'pay');
    };
    return this.withdrawals.send(request, { header, lookUp });
  }

  /** Ends when the newest answer is there. What was known stays when none comes. */
  read(): Promise<void> {
    const reading: Promise<void> = answerOrNull(this.ask()).then((answer) => {
      if (reading !== this.reading) return this.reading;
      this.hasFailed.set(!answer);
      if (answer) this.known.set(answer);
      else this.failures.next();
      return undefined;
    });
    return (this.reading = reading);
  }

  /**
   * The request that reserves the money is read after the account, so that it is never older. Without a session
   * there is neither: that says nothing of the request.
   */
  private ask(): Observable<Known> {
    return this.users.getUserAccountInfo().pipe(
      filter((account) => !!account),
      switchMap((account) =>
        forkJoin({ account: of(account), request: this.users.getActiveWithdrawalRequest() }),
      ),
    );
  }
}
