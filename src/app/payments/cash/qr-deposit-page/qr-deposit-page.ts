import { Component, computed, inject } from '@angular/core';
import { rxResource, toSignal } from '@angular/core/rxjs-interop';
import { form } from '@angular/forms/signals';
import type { Routes } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { Page } from '../../../chrome/page/page';
import { refusalMessage } from '../../../core/requests/response-operators';
import { AppSettings } from '../../../core/settings/app-settings';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import { perUserSignal } from '../../../core/user/per-user-signal';
import { UserInfoService } from '../../../core/user/user-info-service';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import { AmountSteps } from '../../../shared-ui/amount-steps/amount-steps';
import { stepDown, stepUp, parseSteps } from '../../../shared-ui/money-steps';
import { Failure } from '../../../shared-ui/failure/failure';
import { AmountInput } from '../../../shared-ui/forms/amount-input';
import { FORM_IMPORTS } from '../../../shared-ui/forms/form-imports';
import { LoadingSpinner } from '../../../shared-ui/loading-spinner/loading-spinner';
import { SkinElements } from '../../../shared-ui/skin-elements';
import { QrCode } from '../../../shared-ui/qr-code/qr-code';
import { QrdepositService } from '../qrdeposit-service';

/** Shows a QR code with which a terminal accepts a deposit for the user. */
@Component({
  selector: 'qz-qr-deposit-payin-page',
  imports: [
    AmountInput,
    AmountSteps,
    FORM_IMPORTS,
    Failure,
    LoadingSpinner,
    SkinElements,
    Page,
    QrCode,
    TranslatePipe,
  ],
  templateUrl: './qr-deposit-page.html',
  styleUrls: ['../../payment-page.css', './qr-deposit-page.css'],
})
export class QrDepositPage {
  private readonly parameters = inject(ParameterUtils);
  private readonly qrDeposits = inject(QrdepositService);
  private readonly user = toSignal(inject(UserInfoService).getUSerInfoSubs());
  private readonly userUuid = computed(() => this.user()?.uuid);
  private readonly minimum = this.limitOf('MIN_AMOUNT_MOBILE_QR_DEPOSIT_PAYIN');
  private readonly maximum = this.limitOf('MAX_AMOUNT_MOBILE_QR_DEPOSIT_PAYIN');

  protected readonly menu = `/${AppNavigationRoutes.USER_PAYMENTS}`;
  protected readonly currency = inject(AppSettings).ccyForDisplay;
  protected readonly steps = parseSteps(
    this.parameters.getIcParameterValue('increseAmountQrDepositPayin') ?? null,
  );
  protected readonly typed = perUserSignal(() => ({ amount: (this.minimum ?? 0) as number | null }));
  protected readonly form = form(this.typed, { submission: { action: async () => this.generate() } });
  /** The amount for which a code was requested. After a change, the user has to request a new one. */
  private readonly requested = perUserSignal(() => this.typed());
  protected readonly token = rxResource({
    params: () => (this.userUuid() ? { user: this.userUuid(), ...this.requested() } : undefined),
    stream: ({ params }) => this.qrDeposits.generate(params.amount ?? 0),
  });
  /** The reason for a refusal. It is shown without a retry button, because the response would be the same. */
  protected readonly refusal = computed(() => refusalMessage(this.token.error()));

  protected more(): void {
    if (this.maximum !== undefined) this.change((amount) => stepUp(this.steps, amount, this.maximum));
  }

  protected less(): void {
    const { minimum, maximum } = this;
    if (minimum !== undefined)
      this.change((amount) => stepDown(this.steps, amount, { min: minimum, wrapTo: maximum }));
  }

  /** Changes an amount outside the limits to the nearest limit. */
  protected clampAmount(): void {
    const { minimum = 0, maximum = Infinity } = this;
    this.change((amount) => Math.max(Math.min(amount ?? 0, maximum), minimum));
  }

  private generate(): void {
    this.clampAmount();
    this.requested.set({ ...this.typed() });
  }

  private change(next: (amount: number | null) => number | null): void {
    this.form.amount().value.update(next);
  }

  private limitOf(name: string): number | undefined {
    return this.parameters.getParameterValue<number>(name) ?? undefined;
  }
}

export const QrDepositPayinPageModule: Routes = [{ path: '', component: QrDepositPage }];
