import { Component, inject, linkedSignal } from '@angular/core';
import { form, required, validate } from '@angular/forms/signals';
import type { Routes } from '@angular/router';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { tap } from 'rxjs';
import { ShopMap } from '../../../account/shops/shop-map/shop-map';
import type { WithdrawalLocation } from '../../../account/user/withdrawal';
import { Page } from '../../../chrome/page/page';
import { AppSettings } from '../../../core/settings/app-settings';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import { AmountInput } from '../../../shared-ui/forms/amount-input';
import { FORM_IMPORTS } from '../../../shared-ui/forms/form-imports';
import { SendButton } from '../../../shared-ui/forms/send-button';
import { SkinElements } from '../../../shared-ui/skin-elements';
import { UserDialogs } from '../../../shared-ui/user-dialogs';
import { ActiveWithdrawal } from '../../active-withdrawal';
import { type PayoutCode, operatorPayout } from '../../operator-payout';
import { WithdrawalRequestCard } from '../../withdrawal-request/withdrawal-request';

interface FormSource {
  readonly userUuid: string | undefined;
  readonly shop: string;
}

interface FormValues {
  readonly amount: number | null;
  readonly shop: string;
  readonly answer: string;
}

/** Withdrawals in cash at the operator's shops, where the user shows a code. */
@Component({
  selector: 'qz-payout-betting-shop-page',
  imports: [
    AmountInput,
    FORM_IMPORTS,
    SkinElements,
    Page,
    SendButton,
    ShopMap,
    TranslatePipe,
    WithdrawalRequestCard,
  ],
  providers: [ActiveWithdrawal],
  templateUrl: './payout-betting-shop-page.html',
  styleUrls: ['../../payment-page.css', './payout-betting-shop-page.css'],
})
export class PayoutBettingShopPage {
  private readonly active = inject(ActiveWithdrawal);
  private readonly dialogs = inject(UserDialogs);
  private readonly parameters = inject(ParameterUtils);
  private readonly translate = inject(TranslateService);

  protected readonly menu = `/${AppNavigationRoutes.USER_PAYMENTS}`;
  protected readonly currency = inject(AppSettings).ccyForDisplay;
  protected readonly keepsFundsAvailable = this.parameters.isParameterOn(
    'ENABLE_WITHDRAWAL_WITHOUT_BLOCKING_FUNDS',
  );
  /** The money can be collected at any shop. The request still names the first one. */
  protected readonly isAnyShop = this.parameters.isParameterOn('VUDO_WITHDRAWAL_FROM_OTHER_LOCATION');
  protected readonly payout = operatorPayout('AGENT');
  /** Only known for a request that was made on this page. */
  protected readonly code = this.active.requestSignal<PayoutCode>();

  /** The input is cleared when another user logs in, but not when the shops are loaded. */
  protected readonly typed = linkedSignal<FormSource, FormValues>({
    source: () => ({ userUuid: this.active.userUuid(), shop: this.payout.shops()[0]?.betLocationCode ?? '' }),
    computation: ({ userUuid, shop }, last) => ({
      ...(last && last.source.userUuid === userUuid ? last.value : { amount: null, answer: '' }),
      shop,
    }),
  });
  protected readonly form = form(
    this.typed,
    (path) => {
      required(path.amount, { message: 'withdrawal.dialog_insert_amount' });
      validate(path.amount, ({ value }) =>
        value() === 0
          ? { kind: 'positive', message: 'withdrawal_request.error_amount_must_be_positive_number' }
          : null,
      );
      required(path.answer, {
        message: 'user.choose_secret_answer',
        when: () => !!this.payout.question(),
      });
    },
    { submission: { action: () => this.submitWithdrawal() } },
  );

  constructor() {
    this.active.onRequest(() => this.form().reset({ ...this.typed(), amount: null, answer: '' }));
  }

  protected locationDescription({ place, address }: WithdrawalLocation): string {
    return [place, address].filter(Boolean).join(', ');
  }

  private async submitWithdrawal(): Promise<void> {
    const { amount, shop, answer } = this.typed();
    const header = this.translate.instant('withdrawal.dialog_header');
    if (!shop) {
      const subHeader = this.translate.instant('withdrawal.dialog_select_location');
      return void (await this.dialogs.ask({ header, subHeader }));
    }
    const request = this.payout
      .createRequest({ amount: amount!, shop, answer })
      .pipe(tap(({ isAccepted, code, delay }) => isAccepted && this.code.set({ code, delay })));
    await this.active.send('pay', request, header);
  }
}

export const PayoutBettingShopPageModule: Routes = [{ path: '', component: PayoutBettingShopPage }];
