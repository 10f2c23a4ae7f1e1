import { Service, inject } from '@angular/core';
import {
  EMPTY,
  type Observable,
  Subject,
  catchError,
  defer,
  filter,
  map,
  switchMap,
  tap,
  throwError,
  throwIfEmpty,
} from 'rxjs';
import { UserService } from '../../account/user/user-service';
import { requireField, isRefusal } from '../../core/requests/response-operators';
import { VudoApi } from '../../core/requests/vudo-api';
import { AuthService } from '../../core/session/auth-service';
import { BalanceService } from '../../core/user/balance-service';
import type { DepositMessage } from '../../core/user/deposit-message';
import { UserInfoService } from '../../core/user/user-info-service';

/**
 * Deposits at a terminal by token: the user shows their own token, or redeems one that the terminal has created.
 */
@Service()
export class QrdepositService {
  private readonly api = inject(VudoApi);
  private readonly auth = inject(AuthService);
  private readonly userInfo = inject(UserInfoService);
  private readonly users = inject(UserService);
  private readonly balances = inject(BalanceService);
  private readonly deposits = new Subject<DepositMessage>();

  getDepositMessageAsObservable(): Observable<DepositMessage> {
    return this.deposits.asObservable();
  }

  /**
   * Creates a token with which a terminal accepts this amount for the current user. Emits nothing if another
   * user has logged in.
   */
  generate(amount: number): Observable<{ readonly string: string }> {
    const request = this.api
      .postForm<{ readonly string: string }>('/qrdeposit/generate.json', { amount })
      .pipe(requireField('string'));
    return defer(() => this.auth.isSameUser()).pipe(
      switchMap((isSameUser) => (isSameUser ? request : EMPTY)),
    );
  }

  /**
   * Redeems a token. A refusal is passed on to the caller. If the response is lost, the token is sent once more,
   * unless another user has logged in. This is safe, because a token pays only once. If that fails, too, the
   * first request may have used the token. It has if the balance has grown by the expected amount. Otherwise,
   * the outcome is unknown.
   */
  deposit(qrtkn: string, expected?: number): Observable<DepositMessage> {
    const request = this.api.postForm<number>('/qrdeposit/deposit.json', { qrtkn });
    const userUuid = this.userInfo.iUserInfoData.value?.uuid;
    const due = Number(this.balances.getInternetBalanceSubject().value?.balance) + Number(expected);
    const retriedRequest = defer(() => this.auth.isSameUser(userUuid)).pipe(
      switchMap((isSameUser) => (isSameUser ? request : EMPTY)),
    );
    const firstPaid = this.users.getUserAccountInfo().pipe(
      filter((account) => !!account && Math.abs(account.balance - due) < 0.005),
      map(() => Number(expected)),
    );
    return request.pipe(
      catchError((error) => {
        if (isRefusal(error)) return throwError(() => error);
        return retriedRequest.pipe(
          catchError(() => firstPaid),
          catchError(() => EMPTY),
          throwIfEmpty(() => error),
        );
      }),
      map((amount) => ({ amount, depositUuid: '', paymentChannel: 'TERMINAL' })),
      tap((message) => this.deposits.next(message)),
    );
  }
}
