import { DOCUMENT, Service, inject } from '@angular/core';
import { type Observable, ReplaySubject, map } from 'rxjs';
import { PlatformService } from '../../../core/device/platform-service';
import { requireField } from '../../../core/requests/response-operators';
import type { Fields } from '../../../core/requests/uri-parameters';
import { VudoApi } from '../../../core/requests/vudo-api';
import type { VudoResponse } from '../../../core/session/vudo-response';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import { returnAddress } from '../../../core/session/return-address';
import { loadAllSecure } from '../../../third-party/parties/all-secure';

/** A card that is saved at the gateway. */
export interface SavedCard {
  /** The masked number. Requests identify the card by it. */
  readonly cardNumber: string;
  /** The gateway's id of the card. */
  readonly externalId: string;
  readonly cardBrand: string;
  /** The payment with which the card was saved. */
  readonly paymentId: string;
}

/** The user's next step after a debit. */
export interface NextStep {
  readonly actionType: 'REDIRECT' | 'FINISHED';
  readonly actionUrl: string;
}

/** Debits cards with data from the gateway's own script. This client never receives the card itself. */
@Service()
export class AllSecureService {
  private readonly api = inject(VudoApi);
  private readonly device = inject(PlatformService);
  private readonly parameters = inject(ParameterUtils);
  private readonly window = inject(DOCUMENT).defaultView!;
  private readonly allSecureScriptReady$ = new ReplaySubject<true>(1);

  /** Loads the script only once. After a failure, the next call tries again. */
  loadAllSecureScript(onError?: () => void): void {
    const address = this.parameters.getIcParameterValue('allSecure.paymentJsScript');
    if (address) loadAllSecure({ address }, () => this.allSecureScriptReady$.next(true), onError);
  }

  isAllSecureScriptReady(): Observable<true> {
    return this.allSecureScriptReady$.asObservable();
  }

  createDeposit(
    amount: string,
    transactionToken: string,
    withRegister: boolean,
    cardKey: string,
  ): Observable<VudoResponse<NextStep>> {
    return this.debit({ amount, transactionToken, withRegister, cardKey });
  }

  createDepositWithSavedCard(
    amount: string,
    referenceUuid: string,
    withRegister: boolean,
    cardKey: string,
  ): Observable<VudoResponse<NextStep>> {
    return this.debit({ amount, referenceUuid, withRegister, cardKey });
  }

  getAllCardForUser(): Observable<readonly SavedCard[]> {
    return this.api.get<readonly SavedCard[]>('/allsecure/getSavedCards.json').pipe(requireField('length'));
  }

  removeSavedCard(
    cardNumber: string,
    referenceUuid: string,
    merchantTransactionId: string,
  ): Observable<VudoResponse> {
    const card = { cardNumber, referenceUuid, merchantTransactionId };
    return this.post<{ readonly VudoResponse: VudoResponse }>('/allsecure/deleteCard.json', card).pipe(
      requireField('VudoResponse'),
      map((response) => response.VudoResponse),
    );
  }

  private debit(order: Fields): Observable<VudoResponse<NextStep>> {
    const redirectUrl = this.device.isNative() ? '' : returnAddress(this.window.location.href);
    return this.post<VudoResponse<NextStep>>('/allsecure/debit.json', { ...order, redirectUrl }).pipe(
      requireField('vudoResponseStatus'),
    );
  }

  private post<T extends object>(path: string, query: Fields): Observable<T> {
    const headers = { 'Content-Type': 'application/json; charset=UTF-8' };
    return this.api.post<T>(path, {}, query, { headers });
  }
}
