import { Service, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { requireField } from '../../../core/requests/response-operators';
import { VudoApi } from '../../../core/requests/vudo-api';
import type { VudoResponse } from '../../../core/session/vudo-response';
import type { DepositRequest } from '../../last-payment/last-payment';

export interface MonriRequest extends DepositRequest {
  /** The gateway's response as text: "Approved" if paid. */
  readonly additionalInfo?: string | null;
  /** Further data from the gateway about the payment. */
  readonly orderDetails?: string | null;
}

/** Fields of the gateway's form, in the required order. */
export const FORM_FIELDS = [
  'transaction_type',
  'amount',
  'authenticity_token',
  'order_info',
  'ch_address',
  'ch_city',
  'ch_country',
  'ch_email',
  'ch_full_name',
  'ch_phone',
  'ch_zip',
  'currency',
  'digest',
  'order_number',
  'language',
  'whitelisted_pan_tokens',
  'tokenize_pan_offered',
  'tokenize_pan',
  'tokenize_brands',
] as const;

export type HostedFormPaymentData = Readonly<Record<(typeof FORM_FIELDS)[number], string>>;

/** The secret that opens the gateway's card fields, and the payment data that the gateway requires. */
export interface ClientSecret {
  readonly clientSecret: string;
  readonly [parameter: string]: unknown;
}

/** The gateway's result of a payment in its card fields. */
export interface PaymentResult {
  /** "approved" if the money was taken. */
  readonly status: string;
  /** In the smallest unit of the currency. */
  readonly amount: number;
  readonly currency: string;
  readonly order_number: string;
  readonly created_at: string;
}

/** Opens card payments at the gateway. This client never receives the card data. */
@Service()
export class MonriPaymentService {
  private readonly api = inject(VudoApi);

  /** Newest first. */
  getAll(): Observable<readonly MonriRequest[]> {
    return this.api.get<readonly MonriRequest[]>('/bank/requests/all.json').pipe(requireField('length'));
  }

  payinDeposit(
    amount: number,
    useSavedCard: boolean,
    tokenizeParams: string | null | undefined,
    promoCode: string,
  ): Observable<HostedFormPaymentData> {
    const query = { amount, useSavedCard, promoCode: promoCode || null };
    const headers = tokenizeParams ? { tokenizeParams } : undefined;
    return this.api
      .post<HostedFormPaymentData>('/bank/payin.json', {}, query, { headers })
      .pipe(requireField('order_number'));
  }

  /** Emits `true` if there were saved cards and they have been removed. */
  removeCards(): Observable<boolean> {
    return this.api.get('/bank/removeSaved.json');
  }

  getClientSecret(
    amount: number,
    saveCard: boolean | null,
    promoCode: string,
  ): Observable<VudoResponse<ClientSecret>> {
    return this.api.post('/monri/components/clientSecret.json', {}, { amount, saveCard, promoCode });
  }

  cancelTransaction(orderNumber: string, transactionDetails: PaymentResult): Observable<unknown> {
    const body = { transactionDetails: JSON.stringify(transactionDetails) };
    return this.api.post('/bank/cancelTransaction.json', body, { orderNumber });
  }

  /** `string` is empty if no card is saved. */
  getMonriSavedCards(): Observable<{ readonly string?: string }> {
    return this.api.get('/monri/savedCards.json');
  }
}
