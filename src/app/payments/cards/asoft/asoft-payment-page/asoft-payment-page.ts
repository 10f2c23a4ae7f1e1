import { UpperCasePipe } from '@angular/common';
import { Component, inject, signal } from '@angular/core';
import { form, hidden, required, validate } from '@angular/forms/signals';
import { ActivatedRoute, type Routes } from '@angular/router';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { from, map } from 'rxjs';
import { Page } from '../../../../chrome/page/page';
import { NumberFormatPipe } from '../../../../core/pipes/number-format-pipe';
import { InAppBrowserService } from '../../../../core/device/in-app-browser-service';
import { UtilsService } from '../../../../core/device/utils-service';
import { UserRequests } from '../../../../core/session/user-requests';
import { ParameterUtils } from '../../../../core/settings/parameter-utils';
import { perUserSignal } from '../../../../core/user/per-user-signal';
import { UserInfoService } from '../../../../core/user/user-info-service';
import { AppNavigationRoutes } from '../../../../routing/named-routes';
import { createAddressUpdater } from '../../../../routing/address-updater';
import { FORM_IMPORTS } from '../../../../shared-ui/forms/form-imports';
import { SendButton } from '../../../../shared-ui/forms/send-button';
import { SkinElements } from '../../../../shared-ui/skin-elements';
import { Deposits, WRONG_BRAND } from '../../../deposits';
import { LastPayments } from '../../../last-payments/last-payments';
import { TermsConsent } from '../../../terms-consent/terms-consent';
import { userResource } from '../../../user-resource';
import { AsoftService } from '../asoft-service';
import { detectBrand } from '../card-brand';
import { CardChoice } from '../../card-choice/card-choice';
import { CardAmount } from '../../card-amount/card-amount';
import { cardLimits } from '../../card-limits';
import { CardNotes } from '../../card-notes/card-notes';
import { CardOutcomeCard } from '../../card-outcome/card-outcome';
import { encryptCard } from '../card-record';
import { CARD_FORMATTERS } from '../card-formatters';
import { waitForUserReturn } from '../../external-page';
import { FormattedInput } from '../../formatted-input';
import { parseChargeResponse, outcomeOf } from './asoft-outcome';

/** Cards of this brand are entered here, all others on the processor's own page. */
const DIRECT_ENTRY_BRAND = 'dinacard';
const NO_CARD = { cardNumber: '', member: '', expMonth: '', expYear: '', cvv2: '' };

/** Deposits by card through a processor. Shows the outcome when the user returns from the processor's page. */
@Component({
  selector: 'qz-asoft-payment-page',
  imports: [
    CardAmount,
    CardChoice,
    CardNotes,
    CardOutcomeCard,
    FORM_IMPORTS,
    LastPayments,
    SkinElements,
    Page,
    SendButton,
    TermsConsent,
    TranslatePipe,
    FormattedInput,
    UpperCasePipe,
  ],
  templateUrl: './asoft-payment-page.html',
  styleUrl: '../../../payment-page.css',
})
export class AsoftPaymentPage {
  private readonly asoft = inject(AsoftService);
  private readonly browser = inject(InAppBrowserService);
  private readonly deposits = inject(Deposits);
  private readonly device = inject(UtilsService);
  private readonly numbers = inject(NumberFormatPipe);
  private readonly parameters = inject(ParameterUtils);
  private readonly translate = inject(TranslateService);
  private readonly user = inject(UserInfoService).iUserInfoData;
  private readonly userRequests = inject(UserRequests);

  protected readonly menu = `/${AppNavigationRoutes.USER_PAYMENTS}`;
  protected readonly formatters = CARD_FORMATTERS;
  protected readonly hasPromoCode = this.parameters.isIcParameterOn('enableCardPromoCode');
  protected readonly hasMoto = this.parameters.isIcParameterOn('asoftMotoPaymentEnable');
  protected readonly brands = brandsOf(
    this.parameters.getIcParameterValue('asoftCardBrandsForDisplayInPayin'),
  );
  protected readonly isBrandListOpen = signal(false);
  protected readonly limits = cardLimits();
  private readonly minimum = this.limits.minimum ?? 0;

  protected readonly typed = perUserSignal(() => ({
    amount: this.minimum as number | null,
    promoCode: '',
    brand: null as string | null,
    card: NO_CARD,
    hasConsent: false,
  }));
  protected readonly form = form(
    this.typed,
    (path) => {
      this.limits.rule(path.amount);
      hidden(path.brand, { when: () => !this.hasMoto });
      required(path.brand, { error: { kind: WRONG_BRAND, message: 'card_payment.card_brand_option' } });
      hidden(path.card, { when: ({ valueOf }) => valueOf(path.brand) !== DIRECT_ENTRY_BRAND });
      required(path.card.cardNumber, { message: 'moto.request.card.field.error' });
      validate(path.card.cardNumber, ({ value }) =>
        ['visa', 'mastercard'].includes(detectBrand(value()))
          ? { kind: WRONG_BRAND, message: 'moto.detect.card.error' }
          : null,
      );
      required(path.card.member, { message: 'moto.request.card.name.field.error' });
      validate(path.card.expMonth, ({ value }) =>
        Number(value()) ? null : { kind: 'none', message: 'moto.request.exp.month.field.error' },
      );
      validate(path.card.expYear, ({ value }) =>
        Number(value()) ? null : { kind: 'none', message: 'moto.request.exp.year.field.error' },
      );
      required(path.card.cvv2, { message: 'moto.request.cvv2.field.error' });
      required(path.hasConsent, { message: 'registration.dialog_header.termsAndConditions.label' });
    },
    { submission: this.deposits.submission(() => this.pay()) },
  );
  protected readonly lastPayments = userResource(() => this.asoft.getAllTransactions());
  protected readonly outcome = this.loadOutcome(inject(ActivatedRoute).snapshot.paramMap.get('id'));
  protected readonly isOutcomeClosed = signal(false);
  private readonly showAddress = createAddressUpdater();

  /**
   * Also removes the payment from the address. Otherwise, the back button would return from the page of the next
   * payment to this outcome.
   */
  protected closeOutcome(): void {
    this.isOutcomeClosed.set(true);
    this.showAddress(`/${AppNavigationRoutes.ASOFT_PAYMENT}`);
  }

  private loadOutcome(uuid: string | null) {
    if (!uuid) return null;
    const formatAmount = (amount: number) => this.numbers.transform(amount);
    return userResource(() =>
      this.asoft
        .checkTransaction(uuid)
        .pipe(map((response) => response && outcomeOf(response, this.user.value, formatAmount))),
    );
  }

  private async pay(): Promise<void> {
    if (this.typed().brand === DIRECT_ENTRY_BRAND) await this.charge();
    else await this.payOnExternalPage();
    this.lastPayments.reload();
  }

  /** Opens the processor's page. The app opens it in the phone's browser. */
  private async payOnExternalPage(): Promise<void> {
    const { amount, promoCode } = this.typed();
    const isNative = this.device.isNative();
    const platform = isNative ? 'mobile-app' : this.device.isPWA() ? 'pwa' : 'mobile-web';
    const response = await this.userRequests.responseFor(
      this.asoft.initPayment(amount!, platform, promoCode.trim()),
    );
    if (response === undefined) return;
    const payment = response?.vudoResponseStatus === 'OK' && response.data;
    if (!payment) return this.deposits.showFailure(response?.message, this.startOver);
    const address = `${payment.browserRedirectionURL}?paymentID=${encodeURIComponent(payment.paymentid)}`;
    if (isNative) return this.browser.openExternalLinkInDefaultBrowser(address);
    this.browser.openExternalLinkInCurrentTab(address);
    await waitForUserReturn();
  }

  /** Charges the card that was entered here. */
  private async charge(): Promise<void> {
    const { amount, promoCode, card } = this.typed();
    const key = this.parameters.getIcParameterValue('asoftMotoPrivateKey') ?? '';
    const record = await this.userRequests.responseFor(from(encryptCard(card, key)));
    if (record === undefined) return;
    if (!record) return this.deposits.showFailure(null, this.startOver);
    const request = this.asoft
      .createMotoPayment(amount!, promoCode.trim(), record)
      .pipe(map((response) => parseChargeResponse(response, (text) => this.translate.instant(text))));
    const isPaid = await this.deposits.send(request, undefined, this.startOver);
    if (isPaid) this.form.card().reset(NO_CARD);
  }

  private readonly startOver = (): void => this.typed.update((typed) => ({ ...typed, amount: this.minimum }));
}

/** Format: "key:label#key:label". */
const brandsOf = (setting: string | null | undefined) =>
  (setting || '').split('#').flatMap((item) => {
    const [key = '', ...label] = item.split(':');
    const value = key.toLowerCase();
    return key ? [{ value, text: label.join(':'), icon: `icon-payin-card icon-${value}` }] : [];
  });

export const AsoftPaymentPageModule: Routes = [{ path: '', component: AsoftPaymentPage }];
