import { DOCUMENT, type ResourceRef, Service, computed, inject } from '@angular/core';
import { rxResource, takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { TranslateService } from '@ngx-translate/core';
import {
  type Observable,
  Subject,
  defer,
  fromEvent,
  merge,
  retry,
  skip,
  startWith,
  switchMap,
  throwError,
  timer,
} from 'rxjs';
import { GoogleAnalyticsService } from '../analytics/google-analytics-service';
import { UserRequests } from '../core/session/user-requests';
import { BalanceService } from '../core/user/balance-service';
import { UserInfoService } from '../core/user/user-info-service';
import { UserDialogs } from '../shared-ui/user-dialogs';
import { AGAIN } from './again';

/** What the platform says to a deposit, in the user's language. */
export interface DepositAnswer {
  readonly isAccepted: boolean;
  /** An accepted deposit may speak for itself. */
  readonly message?: string | null;
  /** Neither accepted nor refused: the platform will decide later. */
  readonly isPending?: boolean;
}

/** The kind of a form's fault that is no failed deposit: the card belongs to another way to pay. */
export const WRONG_BRAND = 'brand';

/** How every way to pay in sends its deposit and tells what became of it. */
@Service()
export class Deposits {
  private readonly analytics = inject(GoogleAnalyticsService);
  private readonly balances = inject(BalanceService);
  private readonly dialogs = inject(UserDialogs);
  private readonly document = inject(DOCUMENT);
  private readonly translate = inject(TranslateService);
  private readonly userRequests = inject(UserRequests);
  private readonly user = toSignal(inject(UserInfoService).iUserInfoData, { requireSync: true });
  /** Whose money it is: another tab can log somebody else in. */
  readonly userUuid = computed(() => this.user()?.uuid);

  /**
   * For a form that sends a deposit: one that can't be sent as it is filled in has failed, too, unless all that is
   * wrong with it is the kind of card.
   */
  submission(send: () => Promise<unknown>) {
    return {
      action: async () => void (await send()),
      onInvalid: (form: () => { errorSummary(): readonly { readonly kind: string }[] }) => {
        const isFailure = form()
          .errorSummary()
          .some(({ kind }) => kind !== WRONG_BRAND);
        if (isFailure) this.analytics.sendDepositPaymentFailedEvent();
      },
    };
  }

  /**
   * What a page shows of its user, like his last payments: somebody else who logs in gets his own. Asked for anew
   * when money has moved, or the user is back from an outside page. What was known stays until the newest answer
   * is there.
   */
  listOf<T>(ask: () => Observable<T>): ResourceRef<T | undefined> {
    const news = new Subject<void>();
    const again = (error: unknown) => (list.hasValue() ? timer(AGAIN) : throwError(() => error));
    const list: ResourceRef<T | undefined> = rxResource({
      params: this.userUuid,
      stream: () =>
        news.pipe(
          startWith(undefined),
          switchMap(() => defer(ask).pipe(retry({ delay: again }))),
        ),
    });
    // While an answer is on its way a resource does not load again, and that answer may be older than the news.
    const load = list.reload.bind(list);
    list.reload = () => {
      if (!news.observed) return load();
      news.next();
      return true;
    };
    const moved = this.balances.getInternetBalanceSubject().pipe(skip(1));
    merge(moved, fromEvent(this.document, 'visibilitychange'))
      .pipe(takeUntilDestroyed())
      .subscribe(() => list.reload());
    return list;
  }

  /**
   * Ends with whether the platform has accepted, once the user has read what it says. When its answer is lost
   * the money may have come all the same: that is looked up where the platform can be asked, and never told as
   * a failure. `answered` is what follows when the user presses "OK".
   */
  async send(
    request: Observable<DepositAnswer>,
    hasCome?: () => Promise<boolean>,
    answered?: () => void,
  ): Promise<boolean> {
    const answer = await this.userRequests.answerFor(request);
    if (answer === undefined) return false;
    if (!answer) {
      const isFound = !!(await hasCome?.());
      if (!isFound)
        await this.dialogs.ask({ message: this.translate.instant('payment.no_answer'), answered });
      return isFound;
    }
    const { isAccepted, isPending, message } = answer;
    if (!isAccepted && !isPending) await this.refuse(message, answered);
    else if (message) await this.dialogs.ask({ message, answered });
    return isAccepted;
  }

  /** Tells and counts a deposit that has not been made. */
  async refuse(message?: string | null, answered?: () => void): Promise<void> {
    this.analytics.sendDepositPaymentFailedEvent();
    const header = this.translate.instant('global.error');
    await this.dialogs.ask({ header, message: message ?? undefined, answered });
  }
}
