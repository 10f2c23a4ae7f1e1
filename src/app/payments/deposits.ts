import { DOCUMENT, type ResourceRef, Service, type Signal, computed, inject } from '@angular/core';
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
import { RETRY_DELAY } from './retry-delay';

/** The platform's response to a deposit. The message is in the user's language. */
export interface DepositResponse {
  readonly isAccepted: boolean;
  /** May be missing for an accepted deposit. In that case, no message is shown. */
  readonly message?: string | null;
  /** Neither accepted nor refused: the platform decides later. */
  readonly isPending?: boolean;
}

/** Data of the user for a page, such as their last payments. */
export interface UserResource<T> {
  /** `undefined` until the first response. */
  readonly value: Signal<T | undefined>;
  /** Set if the first request has failed. */
  readonly error: Signal<unknown>;
  readonly isLoading: Signal<boolean>;
  /** Replaces a running request, because that may have been sent before the latest change. */
  reload(): void;
}

/** Kind of a form error that does not count as a failed deposit: the card belongs to another payment method. */
export const WRONG_BRAND = 'brand';

/** Sends the deposits of all payment methods, and shows their outcome. */
@Service()
export class Deposits {
  private readonly analytics = inject(GoogleAnalyticsService);
  private readonly balances = inject(BalanceService);
  private readonly dialogs = inject(UserDialogs);
  private readonly document = inject(DOCUMENT);
  private readonly translate = inject(TranslateService);
  private readonly userRequests = inject(UserRequests);
  private readonly user = toSignal(inject(UserInfoService).iUserInfoData, { requireSync: true });
  /** The user to whom the data belongs. Another user can log in from another tab. */
  readonly userUuid = computed(() => this.user()?.uuid);

  /**
   * Returns the submission options for a deposit form. Invalid input also counts as a failed deposit, unless the
   * only error is the kind of card.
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
   * Loads data of the user. Loads it again when another user logs in, when the balance changes, and when the user
   * returns from another page. The previous data stays until the latest response arrives.
   */
  userResource<T>(load: () => Observable<T>): UserResource<T> {
    const reloads = new Subject<void>();
    const retryDelay = (error: unknown) => (data.hasValue() ? timer(RETRY_DELAY) : throwError(() => error));
    const data: ResourceRef<T | undefined> = rxResource({
      params: this.userUuid,
      stream: () =>
        reloads.pipe(
          startWith(undefined),
          switchMap(() => defer(load).pipe(retry({ delay: retryDelay }))),
        ),
    });
    // If the first request fails, the stream ends, and the resource has to start it again.
    const reload = () => {
      if (reloads.observed) reloads.next();
      else data.reload();
    };
    const balanceChanges = this.balances.getInternetBalanceSubject().pipe(skip(1));
    merge(balanceChanges, fromEvent(this.document, 'visibilitychange'))
      .pipe(takeUntilDestroyed())
      .subscribe(reload);
    const value = computed(() => (data.hasValue() ? data.value() : undefined));
    return { value, error: data.error, isLoading: data.isLoading, reload };
  }

  /**
   * Resolves to whether the platform has accepted the deposit, after the user has closed the message. If the
   * response is lost, the money may still have arrived, so no failure is shown. `checkArrival` checks this where
   * possible. `onConfirm` is called when the user presses "OK".
   */
  async send(
    request: Observable<DepositResponse>,
    checkArrival?: () => Promise<boolean>,
    onConfirm?: () => void,
  ): Promise<boolean> {
    const userUuid = this.userUuid();
    const response = await this.userRequests.responseFor(request);
    if (response === undefined) return false;
    if (!response) {
      const hasArrived = !!(await checkArrival?.());
      // Another user may have logged in during the check.
      if (hasArrived || this.userUuid() !== userUuid) return hasArrived;
      await this.dialogs.ask({ message: this.translate.instant('payment.no_answer'), onConfirm });
      return false;
    }
    const { isAccepted, isPending, message } = response;
    if (!isAccepted && !isPending) await this.showFailure(message, onConfirm);
    else if (message) await this.dialogs.ask({ message, onConfirm });
    return isAccepted;
  }

  /** Shows that a deposit has failed, and reports it to analytics. */
  async showFailure(message?: string | null, onConfirm?: () => void): Promise<void> {
    this.analytics.sendDepositPaymentFailedEvent();
    const header = this.translate.instant('global.error');
    await this.dialogs.ask({ header, message: message ?? undefined, onConfirm });
  }
}
