import { UpperCasePipe } from '@angular/common';
import { Component, effect, inject, signal } from '@angular/core';
import { form } from '@angular/forms/signals';
import type { Routes } from '@angular/router';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { GoogleAnalyticsService } from '../../../analytics/google-analytics-service';
import { Page } from '../../../chrome/page/page';
import { InfoPages } from '../../../core/device/info-pages';
import { CurrencyFormatPipe } from '../../../core/pipes/currency-format-pipe';
import { PlatformClock } from '../../../core/requests/platform-clock';
import { responseOrNull } from '../../../core/session/response-of';
import { AppSettings } from '../../../core/settings/app-settings';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import { perUserSignal } from '../../../core/user/per-user-signal';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import { Failure } from '../../../shared-ui/failure/failure';
import { AmountInput } from '../../../shared-ui/forms/amount-input';
import { FORM_IMPORTS } from '../../../shared-ui/forms/form-imports';
import { SendButton } from '../../../shared-ui/forms/send-button';
import { SkinElements } from '../../../shared-ui/skin-elements';
import { UserDialogs } from '../../../shared-ui/user-dialogs';
import { amountLimits } from '../../amount-limits';
import { Deposits } from '../../deposits';
import { type DepositRequest, LastPayment } from '../../last-payment/last-payment';
import { normalizeCode } from '../../typed-code';
import { userResource } from '../../user-resource';
import { MPayService } from '../mpay-service';
import { validateWalletPhone } from '../phone-wallet';

/** Status of a deposit in the list: paid, or waiting for the one-time password. */
const PAID = 0;
const WAITING = 1;
/** How long the password can be entered, in ms. */
const CONFIRMATION_TIMEOUT = 300_000;

/** Deposits from a phone wallet. The user confirms with a one-time password that is sent to their phone. */
@Component({
  selector: 'qz-mpay-deposit',
  imports: [
    AmountInput,
    CurrencyFormatPipe,
    FORM_IMPORTS,
    Failure,
    LastPayment,
    SkinElements,
    Page,
    SendButton,
    TranslatePipe,
    UpperCasePipe,
  ],
  templateUrl: './mpay-deposit-page.html',
  styleUrl: '../../payment-page.css',
})
export class MpayDepositPage {
  private readonly clock = inject(PlatformClock);
  private readonly analytics = inject(GoogleAnalyticsService);
  private readonly deposits = inject(Deposits);
  private readonly mpay = inject(MPayService);
  private readonly dialogs = inject(UserDialogs);
  private readonly translate = inject(TranslateService);

  protected readonly info = inject(InfoPages);
  protected readonly menu = `/${AppNavigationRoutes.USER_PAYMENTS}`;
  protected readonly currency = inject(AppSettings).ccyForDisplay;
  protected readonly hasPromoCode = inject(ParameterUtils).isIcParameterOn('enableCardPromoCode');
  protected readonly limits = amountLimits('VUDO_MIN_MPAY_DEPOSIT_AMOUNT', 'VUDO_MAX_MPAY_DEPOSIT_AMOUNT');
  protected readonly typed = perUserSignal(() => ({
    amount: null as number | null,
    phoneNumber: '',
    promoCode: '',
  }));
  protected readonly form = form(
    this.typed,
    (path) => {
      this.limits.rule(path.amount);
      validateWalletPhone(path.phoneNumber, 'finish_registration.invalid_form');
    },
    { submission: this.deposits.submission(() => this.create()) },
  );
  protected readonly lastPayments = userResource(() => this.mpay.getAllDeposits());
  /** The deposit that is being confirmed. Prevents a second confirmation at the same time. */
  protected readonly confirming = signal<string | null>(null);

  constructor() {
    const lapsed = new Set<string>();
    effect(() => {
      for (const payment of this.lastPayments.value() ?? []) {
        if (payment.status !== WAITING || this.isOpen(payment) || lapsed.has(payment.uuid)) continue;
        lapsed.add(payment.uuid);
        this.analytics.sendDepositPaymentFailedEvent();
      }
    });
  }

  protected isOpen({ status, requestDate }: DepositRequest): boolean {
    return status === WAITING && this.clock.now() <= requestDate + CONFIRMATION_TIMEOUT;
  }

  protected async confirm({ uuid }: DepositRequest): Promise<void> {
    if (this.confirming()) return;
    this.confirming.set(uuid);
    this.clear();
    const password = await this.askForPassword();
    if (password) {
      await this.deposits.send(this.mpay.confirmDeposit(uuid, password), () => this.isPaid(uuid));
      this.lastPayments.reload();
    }
    this.confirming.set(null);
  }

  private async create(): Promise<void> {
    const { amount, phoneNumber, promoCode } = this.typed();
    const data = {
      phoneNumber: Number(normalizeCode(phoneNumber)),
      amount,
      promoCode: promoCode.trim() || null,
    };
    const sent = this.deposits.send(this.mpay.createDeposit(data));
    this.clear();
    await sent;
    this.lastPayments.reload();
  }

  private async isPaid(uuid: string): Promise<boolean> {
    const deposits = await responseOrNull(this.mpay.getAllDeposits());
    return !!deposits?.some((deposit) => deposit.uuid === uuid && deposit.status === PAID);
  }

  private async askForPassword(): Promise<string | undefined> {
    const { data, role } = await this.dialogs.ask<{ readonly values: { readonly otpInput: string } }>({
      message: this.translate.instant('mpay.confirm.text'),
      inputs: [
        {
          name: 'otpInput',
          placeholder: 'OTP',
          attributes: { inputmode: 'numeric', autocomplete: 'one-time-code' },
        },
      ],
      buttons: [
        { text: 'Cancel', role: 'cancel' },
        { text: 'Ok', role: 'confirm' },
      ],
    });
    return role === 'confirm' && data ? normalizeCode(data.values.otpInput) : undefined;
  }

  /** Keeps the promo code for the next deposit. */
  private clear(): void {
    this.form().reset({ ...this.typed(), amount: null, phoneNumber: '' });
  }
}

export const MpayDepositPageModule: Routes = [{ path: '', component: MpayDepositPage }];
