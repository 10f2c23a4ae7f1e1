import { Service, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { requireField, nullIfNoContent } from '../../../core/requests/response-operators';
import { pathOf } from '../../../core/requests/path-of';
import { VudoApi } from '../../../core/requests/vudo-api';
import type { VudoResponse } from '../../../core/session/vudo-response';
import type { ViewType } from '../../../core/settings/view-type';
import type { DepositRequest } from '../../last-payment/last-payment';

/** Data of an order for the bank's gateway, signed by the platform. */
export interface CardOrder {
  readonly amountStr: string;
  readonly clientid: string;
  readonly storetype: string;
  readonly trantype: string;
  readonly currency: string;
  readonly oid: string;
  readonly okUrl: string;
  readonly failUrl: string;
  readonly lang: string;
  readonly rnd: string;
  readonly hash: string;
}

export interface CardOrderResponse {
  readonly betResponse?: VudoResponse | null;
  readonly payment?: CardOrder | null;
}

export interface CardOrderOutcome {
  readonly depositRequest?: {
    readonly uuid: string;
    /** 0 if paid. */
    readonly status: number;
    readonly amount: number;
    readonly currency: { readonly ccy: string };
  } | null;
  readonly transactionalInfo?: {
    readonly transId: string;
    readonly authCode?: string;
    readonly trxDate?: string;
    readonly response?: string;
    readonly mdStatus?: string;
    readonly procReturnCode?: string;
  } | null;
}

/** Orders for a card page that is hosted by a bank. */
@Service()
export class PaymentCardService {
  private readonly api = inject(VudoApi);

  getAllRequest(): Observable<readonly DepositRequest[]> {
    return this.api.get<readonly DepositRequest[]>('/profile/requests/all.json').pipe(requireField('length'));
  }

  sendOrder(amount: number, viewType?: ViewType): Observable<CardOrderResponse> {
    return this.api.get(pathOf`/initPayment/${amount}/${String(viewType !== 'DESKTOP')}.json`);
  }

  /** Emits `null` if the order belongs to another user. */
  checkDepositRequest(reqUuid: string): Observable<CardOrderOutcome | null> {
    return this.api.get<CardOrderOutcome>('/checkTransaction.json', { reqUuid }).pipe(nullIfNoContent);
  }
}
