import { computed, inject } from '@angular/core';
import { rxResource } from '@angular/core/rxjs-interop';
import { type Observable, map, retry } from 'rxjs';
import { UserService } from '../account/user/user-service';
import { answeredWith } from '../core/requests/answered';
import { ParameterUtils } from '../core/settings/parameter-utils';
import { ActiveWithdrawal } from './active-withdrawal';
import { AGAIN } from './again';
import { PayoutBettingShopService } from './cash/payout-betting-shop-service';
import type { WithdrawalReply } from './withdrawals';

interface OwnPayout {
  readonly amount: number;
  readonly shop: string | null;
  /** The one of the user's form, unless he has chosen another. */
  readonly bankAccount?: string;
  readonly answer: string;
}

/** What the user takes to the shop. */
export interface PayoutCode {
  readonly code?: string;
  readonly delay?: string | null;
}

/** What the operator pays out himself, at a shop or to a bank account; some ask the user's secret question first. */
export function ownPayout(wdType: 'AGENT' | 'BACC') {
  const users = inject(UserService);
  const shops = inject(PayoutBettingShopService);
  const active = inject(ActiveWithdrawal);
  const asksSecret = inject(ParameterUtils).isParameterOn('ENABLE_SECRET_QUESTION_FOR_WITHDRAWAL');
  // The user's form holds the right answer, too, which is not kept.
  const form = rxResource({
    params: active.owner,
    stream: () =>
      users.getUserDetailsForm().pipe(
        map((read) => ({
          bankAccount: read?.bankAccount ?? '',
          question: (asksSecret && read?.secretAnswer && read.secretQuestion) || null,
        })),
        retry({ delay: AGAIN }),
      ),
  });
  const locations = rxResource({
    stream: () => users.getLocationsForWithdrawal().pipe(retry({ delay: AGAIN })),
  });
  const info = rxResource({ stream: () => shops.getInfoForWithdrawal(wdType === 'BACC') });
  const details = computed(() => (form.hasValue() ? form.value() : null));
  const question = computed(() => details()?.question ?? null);
  return {
    question,
    /** Those that pay out; some are told of every withdrawal. */
    shops: computed(() => (locations.hasValue() ? locations.value() : [])),
    /** What the platform has to say to it. */
    info: computed(() => (info.hasValue() ? info.value() : [])),
    ask({ amount, shop, bankAccount, answer }: OwnPayout): Observable<WithdrawalReply & PayoutCode> {
      const balance = active.account()?.balance ?? 0;
      const account = bankAccount ?? details()?.bankAccount ?? '';
      return users
        .withdrawalRequest(amount, shop, balance, wdType, account, question() && answer, question())
        .pipe(
          answeredWith('status'),
          map(({ status, code, msg, delayMsg }) =>
            status === 'ERROR'
              ? { isAccepted: false, message: msg, refusal: code }
              : { isAccepted: true, message: msg, code: String(code ?? ''), delay: delayMsg },
          ),
        );
    },
  };
}
