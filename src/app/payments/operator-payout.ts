import { computed, inject } from '@angular/core';
import { rxResource } from '@angular/core/rxjs-interop';
import { type Observable, map, retry } from 'rxjs';
import { UserService } from '../account/user/user-service';
import { requireField } from '../core/requests/response-operators';
import { ParameterUtils } from '../core/settings/parameter-utils';
import { ActiveWithdrawal } from './active-withdrawal';
import { RETRY_DELAY } from './retry-delay';
import { PayoutBettingShopService } from './cash/payout-betting-shop-service';
import type { WithdrawalResponse } from './withdrawals';

interface PayoutRequest {
  readonly amount: number;
  readonly shop: string | null;
  /** By default, the account in the user's profile. */
  readonly bankAccount?: string;
  readonly answer: string;
}

/** What the user needs at the shop. */
export interface PayoutCode {
  readonly code?: string;
  readonly delay?: string | null;
}

/**
 * Withdrawals from the operator itself, at a shop or to a bank account. Some operators ask the user's secret question
 * first.
 */
export function operatorPayout(wdType: 'AGENT' | 'BACC') {
  const users = inject(UserService);
  const shops = inject(PayoutBettingShopService);
  const active = inject(ActiveWithdrawal);
  const asksSecret = inject(ParameterUtils).isParameterOn('ENABLE_SECRET_QUESTION_FOR_WITHDRAWAL');
  // The response also contains the secret answer, which must not be kept.
  const form = rxResource({
    params: active.userUuid,
    stream: () =>
      users.getUserDetailsForm().pipe(
        map((user) => ({
          bankAccount: user?.bankAccount ?? '',
          question: (asksSecret && user?.secretAnswer && user.secretQuestion) || null,
        })),
        retry({ delay: RETRY_DELAY }),
      ),
  });
  const locations = rxResource({
    stream: () => users.getLocationsForWithdrawal().pipe(retry({ delay: RETRY_DELAY })),
  });
  const info = rxResource({ stream: () => shops.getInfoForWithdrawal(wdType === 'BACC') });
  const details = computed(() => (form.hasValue() ? form.value() : null));
  const question = computed(() => details()?.question ?? null);
  return {
    question,
    /** Shops that pay out. A withdrawal to a bank account also names one of them. */
    shops: computed(() => (locations.hasValue() ? locations.value() : [])),
    /** The platform's notes about these withdrawals. */
    info: computed(() => (info.hasValue() ? info.value() : [])),
    createRequest({
      amount,
      shop,
      bankAccount,
      answer,
    }: PayoutRequest): Observable<WithdrawalResponse & PayoutCode> {
      const balance = active.account()?.balance ?? 0;
      const account = bankAccount ?? details()?.bankAccount ?? '';
      return users
        .withdrawalRequest(amount, shop, balance, wdType, account, question() && answer, question())
        .pipe(
          requireField('status'),
          map(({ status, code, msg, delayMsg }) =>
            status === 'ERROR'
              ? { isAccepted: false, message: msg, refusal: code }
              : { isAccepted: true, message: msg, code: String(code ?? ''), delay: delayMsg },
          ),
        );
    },
  };
}
