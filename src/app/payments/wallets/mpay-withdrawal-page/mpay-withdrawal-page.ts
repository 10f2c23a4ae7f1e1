import { UpperCasePipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { form } from '@angular/forms/signals';
import type { Routes } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { Page } from '../../../chrome/page/page';
import { InfoPages } from '../../../core/device/info-pages';
import { CurrencyFormatPipe } from '../../../core/pipes/currency-format-pipe';
import { AppSettings } from '../../../core/settings/app-settings';
import { perUserSignal } from '../../../core/user/per-user-signal';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import { AmountInput } from '../../../shared-ui/forms/amount-input';
import { FORM_IMPORTS } from '../../../shared-ui/forms/form-imports';
import { SendButton } from '../../../shared-ui/forms/send-button';
import { SkinElements } from '../../../shared-ui/skin-elements';
import { amountLimits } from '../../amount-limits';
import { normalizeCode } from '../../typed-code';
import { Withdrawals } from '../../withdrawals';
import { MPayService } from '../mpay-service';
import { validateWalletPhone } from '../phone-wallet';

/** Immediate withdrawals to a phone wallet. */
@Component({
  selector: 'qz-mpay-withdrawal',
  imports: [
    AmountInput,
    CurrencyFormatPipe,
    FORM_IMPORTS,
    SkinElements,
    Page,
    SendButton,
    TranslatePipe,
    UpperCasePipe,
  ],
  templateUrl: './mpay-withdrawal-page.html',
  styleUrl: '../../payment-page.css',
})
export class MpayWithdrawalPage {
  private readonly mpay = inject(MPayService);
  private readonly withdrawals = inject(Withdrawals);

  protected readonly info = inject(InfoPages);
  protected readonly menu = `/${AppNavigationRoutes.USER_PAYMENTS}`;
  protected readonly currency = inject(AppSettings).ccyForDisplay;
  protected readonly limits = amountLimits(
    'VUDO_WITHDRAWAL_BANK_MIN_REQUEST_AMMOUNT',
    'VUDO_WITHDRAWAL_BANK_MAX_REQUEST_AMMOUNT',
  );
  protected readonly typed = perUserSignal(() => ({ amount: null as number | null, phoneNumber: '' }));
  protected readonly form = form(
    this.typed,
    (path) => {
      this.limits.rule(path.amount);
      validateWalletPhone(path.phoneNumber, 'mpayInvalidData');
    },
    { submission: { action: () => this.withdraw() } },
  );

  /** Clears the fields at once, so that another tap can't send the request twice. */
  private async withdraw(): Promise<void> {
    const { amount, phoneNumber } = this.typed();
    const text = amount!.toFixed(Number.isInteger(amount) ? 0 : 2);
    const data = { phoneNumber: normalizeCode(phoneNumber), amount: text };
    const sent = this.withdrawals.send(this.mpay.createWithdrawal(data));
    this.form().reset({ amount: null, phoneNumber: '' });
    await sent;
  }
}

export const MpayWithdrawalPageModule: Routes = [{ path: '', component: MpayWithdrawalPage }];
