import { Service, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { answeredWith } from '../../../core/requests/answered';
import { VudoApi } from '../../../core/requests/vudo-api';
import type { VudoResponse } from '../../../core/session/vudo-response';
import type { DepositRequest } from '../../last-payment/last-payment';

export interface MonriRequest extends DepositRequest {
  /** The gateway's answer in words; "Approved" for a paid one. */
  readonly additionalInfo?: string | null;
  /** What else the gateway told of the payment. */
  readonly orderDetails?: string | null;
}

/** The fields of the gateway's form, in its order. */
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

/** What opens the gateway's card fields, and what it wants to know of the payment. */
export interface ClientSecret {
  readonly clientSecret: string;
  readonly [parameter: string]: unknown;
}

/** How the gateway says that a payment in its card fields ended. */
export interface PaymentResult {
  /** "approved" when the money was taken. */
  readonly status: string;
  /** In the smallest unit of the currency. */
  readonly amount: number;
  readonly currency: string;
  readonly order_number: string;
  readonly created_at: string;
}

/** Opens card payments at the gateway; the card itself never gets here. */
@Service()
export class MonriPaymentService {
  private readonly api = inject(VudoApi);

  /** The newest first. */
  getAll(): Observable<readonly MonriRequest[]> {
    return this.api.get<readonly MonriRequest[]>('/bank/requests/all.json').pipe(answeredWith('length'));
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
      .pipe(answeredWith('order_number'));
  }

  /** Whether there were cards, and they are gone. */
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

  /** Its `string` is empty when no card is saved. */
  getMonriSavedCards(): Observable<{ readonly string?: string }> {
    return this.api.get('/monri/savedCards.json');
  }
}
