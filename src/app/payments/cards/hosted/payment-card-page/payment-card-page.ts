import { Component, inject, signal } from '@angular/core';
import { form, required } from '@angular/forms/signals';
import { ActivatedRoute, type Routes } from '@angular/router';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { map } from 'rxjs';
import { Page } from '../../../../chrome/page/page';
import { NumberFormatPipe } from '../../../../core/pipes/number-format-pipe';
import { UserRequests } from '../../../../core/session/user-requests';
import { AppSettings } from '../../../../core/settings/app-settings';
import { environment } from '../../../../core/settings/environment';
import { ParameterUtils } from '../../../../core/settings/parameter-utils';
import { perUserSignal } from '../../../../core/user/per-user-signal';
import { UserInfoService } from '../../../../core/user/user-info-service';
import { AppNavigationRoutes } from '../../../../routing/named-routes';
import { createAddressUpdater } from '../../../../routing/address-updater';
import { FORM_IMPORTS } from '../../../../shared-ui/forms/form-imports';
import { SendButton } from '../../../../shared-ui/forms/send-button';
import { SkinElements } from '../../../../shared-ui/skin-elements';
import { UserDialogs } from '../../../../shared-ui/user-dialogs';
import { LastPayments } from '../../../last-payments/last-payments';
import { TermsConsent } from '../../../terms-consent/terms-consent';
import { userResource } from '../../../user-resource';
import { CardAmount } from '../../card-amount/card-amount';
import { cardLimits } from '../../card-limits';
import { CardNotes } from '../../card-notes/card-notes';
import { CardOutcomeCard } from '../../card-outcome/card-outcome';
import { waitForUserReturn } from '../../external-page';
import { PaymentCardService } from '../payment-card-service';
import { postForm } from '../../post-form';
import { orderFields, outcomeOf } from './card-order';

/** Deposits by card on a bank's page. Shows the outcome when the user returns from there. */
@Component({
  selector: 'qz-payment-card-page',
  imports: [
    CardAmount,
    CardNotes,
    CardOutcomeCard,
    FORM_IMPORTS,
    LastPayments,
    SkinElements,
    Page,
    SendButton,
    TermsConsent,
    TranslatePipe,
  ],
  templateUrl: './payment-card-page.html',
  styleUrl: '../../../payment-page.css',
})
export class PaymentCardPage {
  private readonly cards = inject(PaymentCardService);
  private readonly dialogs = inject(UserDialogs);
  private readonly numbers = inject(NumberFormatPipe);
  private readonly parameters = inject(ParameterUtils);
  private readonly settings = inject(AppSettings);
  private readonly translate = inject(TranslateService);
  private readonly user = inject(UserInfoService).iUserInfoData;
  private readonly userRequests = inject(UserRequests);

  protected readonly menu = `/${AppNavigationRoutes.USER_PAYMENTS}`;
  protected readonly limits = cardLimits({ maximum: null });
  protected readonly typed = perUserSignal(() => ({ amount: null as number | null, hasConsent: false }));
  protected readonly form = form(
    this.typed,
    (path) => {
      this.limits.rule(path.amount);
      required(path.hasConsent, { message: 'registration.dialog_header.termsAndConditions.label' });
    },
    { submission: { action: () => this.pay() } },
  );
  protected readonly lastPayments = userResource(() => this.cards.getAllRequest());
  protected readonly outcome = this.loadOutcome(inject(ActivatedRoute).snapshot.queryParamMap.get('reqUuid'));
  protected readonly isOutcomeClosed = signal(false);
  private readonly showAddress = createAddressUpdater();

  /**
   * Also removes the payment from the address. Otherwise, the back button would return from the page of the next
   * payment to this outcome.
   */
  protected closeOutcome(): void {
    this.isOutcomeClosed.set(true);
    this.showAddress(`/${AppNavigationRoutes.PAYMENT_CARD}`);
  }

  private loadOutcome(reqUuid: string | null) {
    if (!reqUuid) return null;
    const edition = this.settings.properties?.instanceCode;
    const formatAmount = (amount: number) => this.numbers.transform(amount);
    return userResource(() =>
      this.cards
        .checkDepositRequest(reqUuid)
        .pipe(map((response) => outcomeOf(response, this.user.value, edition, formatAmount))),
    );
  }

  private async pay(): Promise<void> {
    const bankPage = this.parameters.getIcParameterValue('payment_url');
    const response = await this.userRequests.responseFor(this.cards.sendOrder(this.typed().amount!));
    if (response === undefined) return;
    const { betResponse, payment } = response ?? {};
    if (bankPage && payment && betResponse?.vudoResponseStatus === 'OK' && betResponse.message != null) {
      const site = environment.VUDO2_MOBILE_ADDRESS || `${location.origin}/`;
      postForm(bankPage, orderFields(payment, site));
      await waitForUserReturn();
    } else {
      const refusal = betResponse?.vudoResponseStatus === 'ERROR' && betResponse.message;
      await this.dialogs.ask({ header: refusal || this.translate.instant('profile.error') });
    }
    this.lastPayments.reload();
  }
}

export const PaymentCardPageModule: Routes = [{ path: '', component: PaymentCardPage }];
