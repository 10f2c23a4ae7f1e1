import { Service, inject } from '@angular/core';
import { type Observable, map } from 'rxjs';
import { requireField, nullIfNoContent } from '../../../core/requests/response-operators';
import { pathOf } from '../../../core/requests/path-of';
import { VudoApi } from '../../../core/requests/vudo-api';
import type { VudoResponse } from '../../../core/session/vudo-response';
import type { DepositRequest } from '../../last-payment/last-payment';

/** A payment for which the user enters the card on the processor's page. */
export interface HostedPayment {
  readonly browserRedirectionURL: string;
  readonly paymentid: string;
}

export interface AsoftOutcome {
  readonly depositRequest: {
    /** 0 if paid. */
    readonly status: number;
    readonly currency: { readonly ccy: string };
  };
  readonly orderDetails?: AsoftOrder | null;
}

/** The processor's data about a payment. */
export interface AsoftOrder {
  readonly paymentid: string;
  /** "valid" if the processor has tried to charge the card. Only then the transaction fields are set. */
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

/** The processor's response to a card that was sent to it directly. */
export interface MotoCharge {
  /** 1 if the card was charged. */
  readonly action?: number | string;
  readonly result?: string;
  readonly responsecode?: string;
  readonly errorCode?: string;
}

/** Deposits by card, on the processor's page or with encrypted card data. */
@Service()
export class AsoftService {
  private readonly api = inject(VudoApi);

  /** `platform` determines where the processor sends the user back to. */
  initPayment(amount: number, platform: string, promoCode = ''): Observable<VudoResponse<HostedPayment>> {
    const path = pathOf`/asoft/initUrl/${amount}/${platform}/${promoCode}.json`;
    return this.api.get<{ readonly VudoResponse: VudoResponse<HostedPayment> }>(path).pipe(
      requireField('VudoResponse'),
      map((response) => response.VudoResponse),
    );
  }

  /** Emits `null` if the payment belongs to another user. */
  checkTransaction(reqUuid: string): Observable<AsoftOutcome | null> {
    return this.api
      .post<AsoftOutcome>('/checkAsoftRequest.json', {}, { reqUuid })
      .pipe(requireField('depositRequest'), nullIfNoContent);
  }

  getAllTransactions(): Observable<readonly DepositRequest[]> {
    return this.api.get<readonly DepositRequest[]>('/asoft/requests/all.json').pipe(requireField('length'));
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
      .pipe(requireField('vudoResponseStatus'));
  }
}
