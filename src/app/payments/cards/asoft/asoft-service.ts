import { Service, inject } from '@angular/core';
import { type Observable, map } from 'rxjs';
import { answeredWith, orNull } from '../../../core/requests/answered';
import { pathOf } from '../../../core/requests/path-of';
import { VudoApi } from '../../../core/requests/vudo-api';
import type { VudoResponse } from '../../../core/session/vudo-response';
import type { DepositRequest } from '../../last-payment/last-payment';

/** A payment that waits for its card on the processor's own page. */
export interface HostedPayment {
  readonly browserRedirectionURL: string;
  readonly paymentid: string;
}

export interface AsoftOutcome {
  readonly depositRequest: {
    /** 0 for paid. */
    readonly status: number;
    readonly currency: { readonly ccy: string };
  };
  readonly orderDetails?: AsoftOrder | null;
}

/** What the processor tells of a payment. */
export interface AsoftOrder {
  readonly paymentid: string;
  /** "valid" when the card was tried, and the fields of the transaction are there. */
  readonly type: string;
  readonly amt?: number | string;
  readonly tranid?: string;
  readonly ref?: string;
  readonly auth?: string;
  readonly result?: string;
  readonly responsecode?: string;
  readonly msgDateTime?: string;
  readonly errorTranslation?: string | null;
}

/** How the processor took a card that was sent to it at once. */
export interface MotoCharge {
  /** 1 when the card was charged. */
  readonly action?: number | string;
  readonly result?: string;
  readonly responsecode?: string;
  readonly errorCode?: string;
}

/** Takes money from a card, on the processor's page or with an encrypted record of the card. */
@Service()
export class AsoftService {
  private readonly api = inject(VudoApi);

  /** `platform` says where the processor leads the user back to. */
  initPayment(amount: number, platform: string, promoCode = ''): Observable<VudoResponse<HostedPayment>> {
    const path = pathOf`/asoft/initUrl/${amount}/${platform}/${promoCode}.json`;
    return this.api.get<{ readonly VudoResponse: VudoResponse<HostedPayment> }>(path).pipe(
      answeredWith('VudoResponse'),
      map((answer) => answer.VudoResponse),
    );
  }

  /** Null for a payment that is not this user's. */
  checkTransaction(reqUuid: string): Observable<AsoftOutcome | null> {
    return this.api
      .post<AsoftOutcome>('/checkAsoftRequest.json', {}, { reqUuid })
      .pipe(answeredWith('depositRequest'), orNull);
  }

  getAllTransactions(): Observable<readonly DepositRequest[]> {
    return this.api.get<readonly DepositRequest[]>('/asoft/requests/all.json').pipe(answeredWith('length'));
  }

  createMotoPayment(
    amount: number,
    promoCode: string,
    encryptedMessage: string,
  ): Observable<VudoResponse<MotoCharge>> {
    const headers = { 'Content-Type': 'application/json' };
    const charge = { amount, promoCode, encryptedMessage };
    return this.api
      .post<VudoResponse<MotoCharge>>('/asoft/createMotoPayment.json', charge, {}, { headers })
      .pipe(answeredWith('vudoResponseStatus'));
  }
}
