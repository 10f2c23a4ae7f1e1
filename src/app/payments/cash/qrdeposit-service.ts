import { Service, inject } from '@angular/core';
import { type Observable, Subject, map, tap } from 'rxjs';
import { VudoApi } from '../../core/requests/vudo-api';
import type { DepositMessage } from '../../core/user/deposit-message';

/** Redeems the deposit that a terminal has prepared under a token. */
@Service()
export class QrdepositService {
  private readonly api = inject(VudoApi);
  private readonly deposits = new Subject<DepositMessage>();

  getDepositMessageAsObservable(): Observable<DepositMessage> {
    return this.deposits.asObservable();
  }

  /** A refusal reaches the caller as it comes. */
  deposit(qrtkn: string): Observable<DepositMessage> {
    return this.api.postForm<number>('/qrdeposit/deposit.json', { qrtkn }).pipe(
      map((amount) => ({ amount, depositUuid: '', paymentChannel: 'TERMINAL' })),
      tap((message) => this.deposits.next(message)),
    );
  }
}
