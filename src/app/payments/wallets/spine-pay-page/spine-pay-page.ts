import { Component, inject } from '@angular/core';
import { form, required } from '@angular/forms/signals';
import type { Routes } from '@angular/router';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { of } from 'rxjs';
import { Page } from '../../../chrome/page/page';
import { CurrencyFormatPipe } from '../../../core/pipes/currency-format-pipe';
import { UserRequests } from '../../../core/session/user-requests';
import { AppSettings } from '../../../core/settings/app-settings';
import { perUserSignal } from '../../../core/user/per-user-signal';
import { UserInfoService } from '../../../core/user/user-info-service';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import { AmountInput } from '../../../shared-ui/forms/amount-input';
import { FORM_IMPORTS } from '../../../shared-ui/forms/form-imports';
import { SendButton } from '../../../shared-ui/forms/send-button';
import { SkinElements } from '../../../shared-ui/skin-elements';
import { UserDialogs } from '../../../shared-ui/user-dialogs';
import { amountLimits } from '../../amount-limits';
import { TermsConsent } from '../../terms-consent/terms-consent';
import { SpinePayDepositService } from '../spine-pay-deposit-service';

const EMPTY = { amount: null as number | null, termsAndConditions: false };
/** How long the form stays busy after a tap, in ms. Otherwise, a second tap would open the page again. */
const OPENING_DELAY = 1000;

/** Opens the page on which the user pays with their banking app. */
@Component({
  selector: 'qz-spine-pay',
  imports: [
    AmountInput,
    CurrencyFormatPipe,
    FORM_IMPORTS,
    SkinElements,
    Page,
    SendButton,
    TermsConsent,
    TranslatePipe,
  ],
  templateUrl: './spine-pay-page.html',
  styleUrl: '../../payment-page.css',
})
export class SpinePayPage {
  private readonly dialogs = inject(UserDialogs);
  private readonly spinePay = inject(SpinePayDepositService);
  private readonly translate = inject(TranslateService);
  private readonly user = inject(UserInfoService).iUserInfoData;
  private readonly userRequests = inject(UserRequests);

  protected readonly menu = `/${AppNavigationRoutes.USER_PAYMENTS}`;
  protected readonly currency = inject(AppSettings).ccyForDisplay;
  protected readonly limits = amountLimits('VUDO_SPINEPAY_MIN_AMOUNT', 'VUDO_SPINEPAY_MAX_AMOUNT', {
    format: (limit) => `${limit} ${this.currency}`,
  });
  protected readonly typed = perUserSignal(() => EMPTY);
  protected readonly form = form(
    this.typed,
    (path) => {
      this.limits.rule(path.amount);
      required(path.termsAndConditions, { message: 'registration.dialog_header.termsAndConditions.label' });
    },
    { submission: { action: () => this.open() } },
  );

  /** The page, if the browser has blocked its window. The user can open it with another tap. */
  protected readonly blocked = perUserSignal<string | null>(() => null);

  private async open(): Promise<void> {
    const { amount } = this.typed();
    const userUuid = this.user.value?.uuid;
    if (amount === null || !userUuid) return;
    // The platform's page charges the user who is logged in, and that can change in another tab.
    const address = await this.userRequests.responseFor(of(this.spinePay.createActionUrl(amount, userUuid)));
    if (address === undefined) return;
    if (!address) return void (await this.dialogs.ask({ message: this.translate.instant('global.error') }));
    this.blocked.set(window.open(address, '_system') ? null : address);
    await new Promise((resolve) => setTimeout(resolve, OPENING_DELAY));
    this.form().reset(EMPTY);
  }
}

export const SpinePayPageModule: Routes = [{ path: '', component: SpinePayPage }];
