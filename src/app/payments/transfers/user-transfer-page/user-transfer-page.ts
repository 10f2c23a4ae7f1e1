import { Component, inject, viewChild } from '@angular/core';
import { form, min, required, validate } from '@angular/forms/signals';
import type { Routes } from '@angular/router';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { type TransferEnd, UserTransferService } from '../user-transfer-service';
import { Page } from '../../../chrome/page/page';
import { plainText } from '../../../core/overlays/plain-text';
import { NumberFormatPipe } from '../../../core/pipes/number-format-pipe';
import { UserRequests } from '../../../core/session/user-requests';
import { AppSettings } from '../../../core/settings/app-settings';
import { shownCurrency } from '../../../core/settings/convert-currency';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import { ofUser } from '../../../core/user/of-user';
import { Captcha } from '../../../outside/captcha/captcha';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import { AmountInput } from '../../../shared-ui/forms/amount-input';
import { FORM_PARTS } from '../../../shared-ui/forms/form-parts';
import { SendButton } from '../../../shared-ui/forms/send-button';
import { Named } from '../../../shared-ui/named';
import { UserDialogs } from '../../../shared-ui/user-dialogs';
import { OwnCode } from '../../own-code/own-code';
import { freeCodeOf } from '../../typed-code';

/** Sends money to another user by a code, and redeems the codes of others. */
@Component({
  selector: 'qz-user-transfer-page',
  imports: [AmountInput, Captcha, FORM_PARTS, Named, OwnCode, Page, SendButton, TranslatePipe],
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
  protected readonly given = ofUser(() => ({ amount: null as number | null }));
  protected readonly giving = form(
    this.given,
    (path) => {
      required(path.amount, { message: 'profile_transfer.err_amount' });
      min(path.amount, 0.01, { message: 'profile_transfer.err_amount' });
    },
    { submission: { action: () => this.give() } },
  );
  protected readonly taken = ofUser(() => ({ tan: '' }));
  protected readonly taking = form(
    this.taken,
    (path) =>
      validate(path.tan, ({ value }) =>
        freeCodeOf(value()) ? null : { kind: 'required', message: 'profile_transfer.err_tan' },
      ),
    { submission: { action: () => this.take() } },
  );

  private async give(): Promise<void> {
    const answer = await this.userRequests.answerFor(
      this.transfers.createTransferRequest(this.given().amount!),
    );
    if (answer === undefined) return;
    const { vudoResponseStatus, message } = answer?.vudoResponse ?? {};
    if (vudoResponseStatus !== 'OK' || !message) return this.tell(message);
    this.transfers.setCode(message);
    this.giving().reset({ amount: null });
    await this.tell(this.wordsFor(message));
  }

  private async take(): Promise<void> {
    const captcha = await this.captcha()
      .token('registration')
      .catch(() => null);
    if (!captcha) return this.tell(this.translate.instant('profile_transfer.err_capctha'));
    const answer = await this.userRequests.answerFor(
      this.transfers.confirmTransferRequest(freeCodeOf(this.taken().tan), captcha),
    );
    this.captcha().reset();
    if (answer === undefined) return;
    // The money may still have arrived.
    if (!answer) return this.tell(this.translate.instant('payment.no_answer'));
    await this.tellEnd(answer);
  }

  /** After a failed captcha, the user simply tries again. */
  private async tellEnd({ vudoResponse, transferRequest }: TransferEnd): Promise<void> {
    const { vudoResponseStatus, message } = vudoResponse;
    if (vudoResponseStatus === 'CAPTCHA_ERROR') return;
    if (vudoResponseStatus !== 'OK' || !transferRequest) return this.tell(message);
    this.taking().reset({ tan: '' });
    const { amount, currency } = transferRequest;
    const sum = `${this.numbers.transform(amount)} ${shownCurrency(currency.ccy)}`;
    await this.tell(`${this.translate.instant('profile_transfer._success')} ${sum}`);
  }

  private wordsFor(code: string): string {
    const [before, after] = (this.translate.instant('profile_transfer._success_init') as string).split('$$');
    const words = `${before}${plainText(code)}${after ?? ''}`;
    if (!this.minutes) return words;
    const expiry: string = this.translate.instant('profile_transfer.expired_time');
    return `${words} ${expiry.replace('$$', () => String(this.minutes))}`;
  }

  private async tell(message?: string | null): Promise<void> {
    await this.dialogs.ask({
      header: this.translate.instant('profile_transfer.header'),
      message: message || this.translate.instant('profile_transfer.err_mess'),
    });
  }
}

export const UserTransferPageModule: Routes = [{ path: '', component: UserTransferPage }];
