import { Service, inject } from '@angular/core';
import { type Observable, map } from 'rxjs';
import { requireField } from '../../core/requests/response-operators';
import { VudoApi } from '../../core/requests/vudo-api';
import type { DepositResponse } from '../deposits';
import type { DepositRequest } from '../last-payment/last-payment';
import type { WithdrawalResponse } from '../withdrawals';

export interface MpayDepositData {
  readonly phoneNumber: number;
  readonly amount: number | null;
  readonly promoCode: string | null;
}

interface MpayResult {
  /** 0 if accepted. */
  readonly resp: number;
  readonly msg: string;
}

/** Transfers money between the user's account and a phone wallet. */
@Service()
export class MPayService {
  private readonly api = inject(VudoApi);

  /** Starts a deposit. The user receives a one-time password to confirm it. */
  createDeposit(data: MpayDepositData): Observable<DepositResponse> {
    return this.send('/mpay/deposit/create.json', data);
  }

  /** Drops the message of a confirmed deposit, because the user sees their new balance. */
  confirmDeposit(depositUuid: string, otp: string): Observable<DepositResponse> {
    const confirmation = { amount: null, phoneNumber: null, depositUuid, otp };
    return this.send('/mpay/deposit/confirm.json', confirmation).pipe(
      map((response) => (response.isAccepted ? { isAccepted: true } : response)),
    );
  }

  /** The platform expects both values as strings. */
  createWithdrawal(data: {
    readonly phoneNumber: string;
    readonly amount: string;
  }): Observable<WithdrawalResponse> {
    return this.send('/mpay/withdrawal/create.json', data);
  }

  getAllDeposits(): Observable<readonly DepositRequest[]> {
    return this.api.get<readonly DepositRequest[]>('/mpay/deposit/all.json').pipe(requireField('length'));
  }

  private send(path: string, body: object): Observable<DepositResponse & WithdrawalResponse> {
    const headers = { 'Content-Type': 'application/json; charset=UTF-8' };
    return this.api.post<MpayResult>(path, body, {}, { headers }).pipe(
      requireField('resp'),
      map(({ resp, msg }) => ({ isAccepted: resp === 0, message: msg, refusal: resp })),
    );
  }
}
