import { Component, inject, viewChild } from '@angular/core';
import { form, min, required, validate } from '@angular/forms/signals';
import type { Routes } from '@angular/router';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { type TransferEnd, UserTransferService } from '../user-transfer-service';
import { Page } from '../../../chrome/page/page';
import { escapeHtml } from '../../../core/overlays/escape-html';
import { NumberFormatPipe } from '../../../core/pipes/number-format-pipe';
import { UserRequests } from '../../../core/session/user-requests';
import { AppSettings } from '../../../core/settings/app-settings';
import { shownCurrency } from '../../../core/settings/convert-currency';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import { perUserSignal } from '../../../core/user/per-user-signal';
import { Captcha } from '../../../third-party/captcha/captcha';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import { AmountInput } from '../../../shared-ui/forms/amount-input';
import { FORM_IMPORTS } from '../../../shared-ui/forms/form-imports';
import { SendButton } from '../../../shared-ui/forms/send-button';
import { SkinElements } from '../../../shared-ui/skin-elements';
import { UserDialogs } from '../../../shared-ui/user-dialogs';
import { OwnCode } from '../../own-code/own-code';
import { normalizeCodeWithDashes } from '../../typed-code';

/** Sends money to another user by a code, and redeems the codes of others. */
@Component({
  selector: 'qz-user-transfer-page',
  imports: [AmountInput, Captcha, FORM_IMPORTS, SkinElements, OwnCode, Page, SendButton, TranslatePipe],
  templateUrl: './user-transfer-page.html',
  styleUrl: '../../payment-page.css',
})
export class UserTransferPage {
  private readonly captcha = viewChild.required(Captcha);
  private readonly dialogs = inject(UserDialogs);
  private readonly minutes = inject(ParameterUtils).getParameterValue<number>('VUDO_TRANSFER_CONFIRM_TIME');
  private readonly numbers = inject(NumberFormatPipe);
  private readonly translate = inject(TranslateService);
  private readonly userRequests = inject(UserRequests);
  protected readonly transfers = inject(UserTransferService);

  protected readonly menu = `/${AppNavigationRoutes.USER_PAYMENTS}`;
  protected readonly currency = inject(AppSettings).ccyForDisplay;
  protected readonly sendValues = perUserSignal(() => ({ amount: null as number | null }));
  protected readonly sendForm = form(
    this.sendValues,
    (path) => {
      required(path.amount, { message: 'profile_transfer.err_amount' });
      min(path.amount, 0.01, { message: 'profile_transfer.err_amount' });
    },
    { submission: { action: () => this.sendMoney() } },
  );
  protected readonly redeemValues = perUserSignal(() => ({ tan: '' }));
  protected readonly redeemForm = form(
    this.redeemValues,
    (path) =>
      validate(path.tan, ({ value }) =>
        normalizeCodeWithDashes(value()) ? null : { kind: 'required', message: 'profile_transfer.err_tan' },
      ),
    { submission: { action: () => this.redeemCode() } },
  );

  private async sendMoney(): Promise<void> {
    const response = await this.userRequests.responseFor(
      this.transfers.createTransferRequest(this.sendValues().amount!),
    );
    if (response === undefined) return;
    const { vudoResponseStatus, message } = response?.vudoResponse ?? {};
    if (vudoResponseStatus !== 'OK' || !message) return this.showMessage(message);
    this.transfers.setCode(message);
    this.sendForm().reset({ amount: null });
    await this.showMessage(this.successMessage(message));
  }

  private async redeemCode(): Promise<void> {
    const captcha = await this.captcha()
      .token('registration')
      .catch(() => null);
    if (!captcha) return this.showMessage(this.translate.instant('profile_transfer.err_capctha'));
    // The form is empty if another user has logged in meanwhile.
    if (this.redeemForm().invalid()) return;
    const response = await this.userRequests.responseFor(
      this.transfers.confirmTransferRequest(normalizeCodeWithDashes(this.redeemValues().tan), captcha),
    );
    this.captcha().reset();
    if (response === undefined) return;
    // The money may still have arrived.
    if (!response) return this.showMessage(this.translate.instant('payment.no_answer'));
    await this.showRedeemResult(response);
  }

  /** After a failed captcha, the user simply tries again. */
  private async showRedeemResult({ vudoResponse, transferRequest }: TransferEnd): Promise<void> {
    const { vudoResponseStatus, message } = vudoResponse;
    if (vudoResponseStatus === 'CAPTCHA_ERROR') return;
    if (vudoResponseStatus !== 'OK' || !transferRequest) return this.showMessage(message);
    this.redeemForm().reset({ tan: '' });
    const { amount, currency } = transferRequest;
    const sum = `${this.numbers.transform(amount)} ${shownCurrency(currency.ccy)}`;
    await this.showMessage(`${this.translate.instant('profile_transfer._success')} ${sum}`);
  }

  private successMessage(code: string): string {
    const text: string = this.translate.instant('profile_transfer._success_init');
    const words = text.replace('$$', () => escapeHtml(code));
    if (!this.minutes) return words;
    const expiry: string = this.translate.instant('profile_transfer.expired_time');
    return `${words} ${expiry.replace('$$', () => String(this.minutes))}`;
  }

  private async showMessage(message?: string | null): Promise<void> {
    await this.dialogs.ask({
      header: this.translate.instant('profile_transfer.header'),
      message: message || this.translate.instant('profile_transfer.err_mess'),
    });
  }
}

export const UserTransferPageModule: Routes = [{ path: '', component: UserTransferPage }];
