import { Component, computed, inject, linkedSignal } from '@angular/core';
import { form, validate } from '@angular/forms/signals';
import type { Routes } from '@angular/router';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { map, tap } from 'rxjs';
import { Page } from '../../../chrome/page/page';
import { requireField } from '../../../core/requests/response-operators';
import { responseOrNull } from '../../../core/session/response-of';
import { AppSettings } from '../../../core/settings/app-settings';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import { perUserSignal } from '../../../core/user/per-user-signal';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import { AmountInput } from '../../../shared-ui/forms/amount-input';
import { FORM_IMPORTS } from '../../../shared-ui/forms/form-imports';
import { SendButton } from '../../../shared-ui/forms/send-button';
import { SkinElements } from '../../../shared-ui/skin-elements';
import { UserDialogs } from '../../../shared-ui/user-dialogs';
import { ActiveWithdrawal } from '../../active-withdrawal';
import { amountLimits } from '../../amount-limits';
import { amountFormatter } from '../../amount-formatter';
import { WithdrawalRequestCard } from '../../withdrawal-request/withdrawal-request';
import { toWithdrawalResponse } from '../../withdrawals';
import { type AckrilaLocation, cashPointLabel } from '../cash-point';
import { type AckrilaWithdrawal, PayoutDepozitronService } from '../payout-depozitron-service';

/**
 * Withdrawals in cash at a partner's cash points. The user enters the amount, then chooses a point that can pay it
 * out.
 */
@Component({
  selector: 'qz-ackrila-withdrawal-page',
  imports: [AmountInput, FORM_IMPORTS, SkinElements, Page, SendButton, TranslatePipe, WithdrawalRequestCard],
  providers: [ActiveWithdrawal],
  templateUrl: './ackrila-withdrawal-page.html',
  styleUrl: '../../payment-page.css',
})
export class AckrilaWithdrawalPage {
  private readonly active = inject(ActiveWithdrawal);
  private readonly cashPoints = inject(PayoutDepozitronService);
  private readonly dialogs = inject(UserDialogs);
  private readonly translate = inject(TranslateService);

  protected readonly menu = `/${AppNavigationRoutes.USER_PAYMENTS}`;
  protected readonly currency = inject(AppSettings).ccyForDisplay;
  protected readonly keepsFundsAvailable = inject(ParameterUtils).isParameterOn(
    'ENABLE_WITHDRAWAL_WITHOUT_BLOCKING_FUNDS',
  );
  protected readonly insertAmount = amountFormatter();
  protected readonly limits = amountLimits(
    'VUDO_ACKRILA_MIN_WITHDRAWAL_AMOUNT',
    'VUDO_ACKRILA_MAX_WITHDRAWAL_AMOUNT',
    {
      format: (limit) => `${limit} ${this.currency}`,
      texts: {
        empty: 'withdrawal.dialog_insert_amount',
        min: 'profile.min_payin_withdrawal',
        max: 'profile.max_payin_withdrawal',
      },
    },
  );
  protected readonly typed = perUserSignal(() => ({ amount: null as number | null }));
  protected readonly form = form(
    this.typed,
    (path) => {
      validate(path.amount, ({ value }) =>
        value() === 0 ? { kind: 'zero', message: 'withdrawal.dialog_insert_amount' } : null,
      );
      this.limits.rule(path.amount);
    },
    {
      submission: {
        action: () => (this.points() ? this.createWithdrawalRequest() : this.getLocationsForAmount()),
      },
    },
  );
  private readonly amount = computed(() => this.typed().amount);
  /** Cash points that can pay out the amount. Cleared when the amount changes. */
  protected readonly points = linkedSignal<number | null, readonly AckrilaLocation[] | null>({
    source: this.amount,
    computation: () => null,
  });
  protected readonly point = linkedSignal<number | null, AckrilaLocation | null>({
    source: this.amount,
    computation: () => null,
  });
  /** The partner's id of the request. Only known if the request was made on this page. */
  protected readonly transactionId = this.active.requestSignal<string>();
  protected readonly labelOf = cashPointLabel;

  constructor() {
    this.active.onRequest(() => this.form().reset({ amount: null }));
  }

  protected async openLocationsModal(): Promise<void> {
    const modal = await this.dialogs.open('cash-points', async () => {
      const { AckrilaLocationsModal } = await import('bundles/payments');
      const componentProps = { locations: this.points(), selectedLocation: this.point() };
      return { component: AckrilaLocationsModal, componentProps, cssClass: 'custom-modal' };
    });
    const chosen = (await modal?.onDidDismiss<AckrilaLocation | null>())?.data;
    if (chosen) this.point.set(chosen);
  }

  private async getLocationsForAmount(): Promise<void> {
    const amount = this.amount()!;
    const request = this.cashPoints.getLocationsForWithdrawalForSpecificAmount(amount);
    const response = await responseOrNull(request);
    // The amount has changed in the meantime, so the response no longer applies.
    if (amount !== this.amount()) return;
    const points = response?.data?.locationList;
    if (!points) return this.showMessage(response?.message || this.translate.instant('global.error'));
    this.points.set(points);
    void this.openLocationsModal();
  }

  private async createWithdrawalRequest(): Promise<void> {
    const [location, amount] = [this.point(), this.amount()!];
    if (!location) return this.showMessage(this.translate.instant('withdrawal.dialog_select_location'));
    const request = this.cashPoints.createWithdrawalRequest({ location, amount }).pipe(
      requireField('vudoResponseStatus'),
      tap(({ data }) => this.transactionId.set((data as AckrilaWithdrawal | null)?.ref_ext_tx_id ?? null)),
      map(toWithdrawalResponse),
      map((response) =>
        response.isAccepted
          ? { ...response, message: this.translate.instant('withdrawal_request_send') }
          : response,
      ),
    );
    await this.active.send('pay', request, this.header());
  }

  private async showMessage(message: string): Promise<void> {
    await this.dialogs.ask({ header: this.header(), message });
  }

  private header(): string {
    return this.translate.instant('profile.depozitron_withdrawal');
  }
}

export const AckrilaWithdrawalPageModule: Routes = [{ path: '', component: AckrilaWithdrawalPage }];
