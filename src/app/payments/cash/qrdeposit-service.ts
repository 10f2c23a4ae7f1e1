import { Service, inject } from '@angular/core';
import { type Observable, Subject, catchError, map, of, switchMap, tap, throwError } from 'rxjs';
import { UserService } from '../../account/user/user-service';
import { answeredWith, isRefusal } from '../../core/requests/answered';
import { VudoApi } from '../../core/requests/vudo-api';
import { BalanceService } from '../../core/user/balance-service';
import type { DepositMessage } from '../../core/user/deposit-message';

/** Money goes through a terminal by a token: the user shows it his own, or redeems the one it has prepared. */
@Service()
export class QrdepositService {
  private readonly api = inject(VudoApi);
  private readonly users = inject(UserService);
  private readonly balances = inject(BalanceService);
  private readonly deposits = new Subject<DepositMessage>();

  getDepositMessageAsObservable(): Observable<DepositMessage> {
    return this.deposits.asObservable();
  }

  /** The token by which a terminal takes this amount for the user. */
  generate(amount: number): Observable<{ readonly string: string }> {
    return this.api
      .postForm<{ readonly string: string }>('/qrdeposit/generate.json', { amount })
      .pipe(answeredWith('string'));
  }

  /**
   * A refusal reaches the caller as it comes. When the answer is lost, the account tells whether it has grown
   * by the expected amount; if not, the token goes out once more, since it pays only once. A refusal then leaves
   * it open whether the first request has used it up.
   */
  deposit(qrtkn: string, expected?: number): Observable<DepositMessage> {
    const request = this.api.postForm<number>('/qrdeposit/deposit.json', { qrtkn });
    const due = Number(this.balances.getInternetBalanceSubject().value?.balance) + Number(expected);
    return request.pipe(
      catchError((error) => {
        if (isRefusal(error)) return throwError(() => error);
        const hasCome = this.users
          .getUserAccountInfo()
          .pipe(map((account) => !!account && Math.abs(account.balance - due) < 0.005));
        const again = request.pipe(catchError(() => throwError(() => error)));
        return hasCome.pipe(switchMap((isPaid) => (isPaid ? of(Number(expected)) : again)));
      }),
      map((amount) => ({ amount, depositUuid: '', paymentChannel: 'TERMINAL' })),
      tap((message) => this.deposits.next(message)),
    );
  }
}
