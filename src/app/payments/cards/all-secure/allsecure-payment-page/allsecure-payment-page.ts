import { Component, computed, inject, resource, signal } from '@angular/core';
import { form, hidden, required, validate } from '@angular/forms/signals';
import type { Routes } from '@angular/router';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { from } from 'rxjs';
import { Footer } from '../../../../chrome/footer/footer';
import { Page } from '../../../../chrome/page/page';
import { InAppBrowserService } from '../../../../core/device/in-app-browser-service';
import { PlatformService } from '../../../../core/device/platform-service';
import { CurrencyFormatPipe } from '../../../../core/pipes/currency-format-pipe';
import { UserRequests } from '../../../../core/session/user-requests';
import { ParameterUtils } from '../../../../core/settings/parameter-utils';
import { perUserSignal } from '../../../../core/user/per-user-signal';
import { ViewTypeService } from '../../../../core/view-type/view-type-service';
import { AppNavigationRoutes } from '../../../../routing/named-routes';
import { FORM_IMPORTS } from '../../../../shared-ui/forms/form-imports';
import { SendButton } from '../../../../shared-ui/forms/send-button';
import { LoadingSpinner } from '../../../../shared-ui/loading-spinner/loading-spinner';
import { SkinElements } from '../../../../shared-ui/skin-elements';
import { TermsConsent } from '../../../terms-consent/terms-consent';
import { userResource } from '../../../user-resource';
import { AllSecureHandlerService } from '../all-secure-handler-service';
import { AllSecureService, type NextStep } from '../all-secure-service';
import { CardChoice } from '../../card-choice/card-choice';
import { GatewayFailure } from '../../gateway-failure/gateway-failure';
import { CardAmount } from '../../card-amount/card-amount';
import { cardLimits } from '../../card-limits';
import { CardNotes } from '../../card-notes/card-notes';
import { waitForUserReturn } from '../../external-page';
import { FormattedInput } from '../../formatted-input';
import { shortYear } from '../../short-year';
import { type FieldsResult, type PaymentScript, drawFields, sendCvv, tokenizeCard } from './card-fields';
import { isExpired, isMonth } from './expiry';

/** The option for a new card. */
const NEW = 'new';
const UNKNOWN_ERRORS = [{ attribute: 'none' }];
const WRONG_DATE = { kind: 'date', message: 'payment.expiry_date_invalid' };
const EXPIRED = { kind: 'expired', message: 'kiosk.code.43.message', atOnce: true };
const NO_CARD = { card_holder: '', exp_month: '', exp_year: '' };

/** Deposits by card. The user enters the card into the gateway's fields, or uses one that is saved there. */
@Component({
  selector: 'qz-allsecure-payment-page',
  imports: [
    CardAmount,
    CardChoice,
    CardNotes,
    CurrencyFormatPipe,
    FORM_IMPORTS,
    Footer,
    GatewayFailure,
    LoadingSpinner,
    SkinElements,
    Page,
    SendButton,
    TermsConsent,
    TranslatePipe,
    FormattedInput,
  ],
  templateUrl: './allsecure-payment-page.html',
  styleUrls: ['../../../payment-page.css', './allsecure-payment-page.css'],
  host: { '(pointerdown)': 'isAmountSeen = true', '(keydown)': 'isAmountSeen = true' },
})
export class AllsecurePaymentPage {
  private readonly alerts = inject(AllSecureHandlerService);
  private readonly browser = inject(InAppBrowserService);
  private readonly device = inject(PlatformService);
  private readonly gateway = inject(AllSecureService);
  private readonly parameters = inject(ParameterUtils);
  private readonly translate = inject(TranslateService);
  private readonly userRequests = inject(UserRequests);

  protected readonly NEW = NEW;
  protected readonly terms = 'externalLinks.allSecurePaymentGeneralConditions';
  protected readonly menu = `/${AppNavigationRoutes.USER_PAYMENTS}`;
  protected readonly viewType = inject(ViewTypeService).viewType;
  protected readonly limits = cardLimits({
    minimum: 'VUDO_ALLSECURE_MIN_DEPOSIT_AMOUNT',
    maximum: 'VUDO_ALLSECURE_MAX_DEPOSIT_AMOUNT',
    fallback: 0,
  });
  protected readonly typed = perUserSignal(() => ({
    amount: this.limits.minimum as number | null,
    card: null as string | null,
    newCard: NO_CARD,
    saveCard: false,
    hasConsent: false,
  }));
  protected readonly form = form(
    this.typed,
    (path) => {
      this.limits.rule(path.amount);
      validate(path.amount, ({ value }) =>
        value() === 0 ? { kind: 'none', message: 'withdrawal.dialog_insert_amount' } : null,
      );
      validate(path.card, ({ value }) =>
        this.options().some((option) => option.value === value())
          ? null
          : { kind: 'none', message: 'card_payment.payment_option' },
      );
      hidden(path.newCard, { when: ({ valueOf }) => valueOf(path.card) !== NEW });
      required(path.newCard.card_holder, { message: 'moto.request.card.name.field.error' });
      validate(path.newCard.exp_month, ({ value }) => (isMonth(value()) ? null : WRONG_DATE));
      validate(path.newCard.exp_year, ({ value, valueOf }) => {
        if (value().length !== 2) return WRONG_DATE;
        return isExpired(valueOf(path.newCard.exp_month), value(), new Date()) ? EXPIRED : null;
      });
      required(path.hasConsent, { message: 'registration.dialog_header.termsAndConditions.label' });
    },
    { submission: { action: () => this.pay() } },
  );

  protected readonly cards = userResource(() => this.gateway.getAllCardForUser());
  private readonly savedCards = computed(() => this.cards.value() ?? []);
  protected readonly options = computed(() => [
    { value: NEW, text: this.translate.instant('card_payment.new_card'), icon: 'icon-payin-card' },
    ...this.savedCards().map(({ externalId, cardNumber, cardBrand }) => ({
      value: externalId,
      text: cardNumber,
      icon: `icon-payin-card icon-${cardBrand}`,
      isRemovable: true,
    })),
  ]);

  protected readonly chosen = computed(() => this.typed().card);
  /** The gateway's fields for the chosen card. */
  protected readonly fields = resource({
    params: () => this.chosen() ?? undefined,
    loader: ({ params: card }) => drawFields(this.gateway, (script, ready) => this.draw(script, card, ready)),
  });
  protected readonly isNumberWrong = signal(false);
  /** `true` if the amount was reduced to the maximum. */
  protected readonly isAmountReduced = signal(false);
  /**
   * `false` if the amount was corrected when the user left the field. A tap on the pay button also leaves the
   * field, and must not pay an amount that the user hasn't seen. The next tap or key press sets it to `true`.
   */
  protected isAmountSeen = true;
  protected readonly twoDigits = (text: string) => text.replace(/\D/g, '').slice(0, 2);
  protected readonly yearDigits = (text: string) => this.twoDigits(shortYear(text));

  protected correctAmount(): void {
    const { minimum, maximum } = this.limits;
    const { amount } = this.typed();
    const corrected = amount === null ? minimum! : Math.min(amount, maximum!);
    this.isAmountReduced.set(amount !== null && corrected < amount);
    this.isAmountSeen = corrected === amount;
    this.form.amount().value.set(corrected);
  }

  protected focusYearAfterMonth(month: string, year: HTMLInputElement): void {
    if (month.length === 2 && isMonth(month)) year.focus();
  }

  protected focusCvvAfterYear(year: string): void {
    const isWhole = year.length === 2 && !isExpired(this.typed().newCard.exp_month, year, new Date());
    if (isWhole && this.fields.hasValue()) this.fields.value().focusCvv();
  }

  protected async remove(externalId: string): Promise<void> {
    const card = this.savedCards().find((saved) => saved.externalId === externalId);
    if (!card) return;
    if (this.typed().card === externalId) this.form.card().reset(null);
    const request = this.gateway.removeSavedCard(card.cardNumber, externalId, card.paymentId);
    const response = await this.userRequests.responseFor(request);
    if (response === undefined) return;
    this.cards.reload();
    const isRemoved = response?.vudoResponseStatus === 'OK';
    const header = isRemoved
      ? this.translate.instant('payment.delete_card.success')
      : this.translate.instant('global.error');
    await this.alerts.presentAlert(header, this.translate.instant('payment.card_deletion'));
  }

  private draw(script: PaymentScript, card: string, ready: (script: PaymentScript) => void): void {
    const key = this.parameters.getIcParameterValue('allSecure.publicIntegrationKey') ?? '';
    this.isNumberWrong.set(false);
    if (card !== NEW) return script.initCvvRefresh(key, card, 'cvv_div1', ready);
    script.init(key, 'number_div', 'cvv_div2', (drawn) => {
      drawn.numberOn('input', ({ validNumber }) => this.isNumberWrong.set(!validNumber));
      ready(drawn);
    });
  }

  private async pay(): Promise<void> {
    if (!this.isAmountSeen) {
      this.isAmountSeen = true;
      return this.form.amount().focusBoundControl();
    }
    const { amount, card, newCard, saveCard } = this.typed();
    const { card_holder, exp_month: month, exp_year: year } = newCard;
    const saved = this.savedCards().find(({ externalId }) => externalId === card);
    if (!this.fields.hasValue() || (card !== NEW && !saved)) return;
    const script = this.fields.value();
    const token = await this.submitFields(
      saved ? sendCvv(script) : tokenizeCard(script, { card_holder, month, year, email: '' }),
    );
    if (token === null) return;

    const sum = amount!.toFixed(2);
    const response = await this.userRequests.responseFor(
      saved
        ? this.gateway.createDepositWithSavedCard(sum, saved.externalId, false, saved.cardNumber)
        : this.gateway.createDeposit(sum, token, saveCard, NEW),
    );
    if (response === undefined) return;
    if (response?.vudoResponseStatus === 'ERROR')
      return this.alerts.presentAlert(response.message || this.translate.instant('global.error'));
    if (response?.vudoResponseStatus !== 'OK')
      return this.alerts.presentAlert(null, this.translate.instant('payment.no_answer'));
    this.form().reset({ ...this.typed(), card: null, newCard: NO_CARD, saveCard: false, hasConsent: false });
    this.cards.reload();
    await this.openNextStep(response.data);
  }

  /**
   * Waits until the gateway has checked its fields. Returns the token of a new card, an empty string for a saved
   * card, or `null` if the payment can't continue.
   */
  private async submitFields(submission: Promise<FieldsResult>): Promise<string | null> {
    const result = await this.userRequests.responseFor(from(submission));
    if (result === undefined) return null;
    if (result && !result.errors) return result.token ?? '';
    // Nothing is paid yet, so a missing response from the gateway is simply an error.
    await this.alerts.processErrorMessages(result?.errors?.length ? result.errors : UNKNOWN_ERRORS);
    return null;
  }

  /** Opens the bank's page, where the user confirms the payment, or the gateway's page with the result. */
  private async openNextStep(step: NextStep | null | undefined): Promise<void> {
    if (step?.actionType === 'FINISHED') return this.browser.openExternalLinkInModal(step.actionUrl);
    if (step?.actionType !== 'REDIRECT') return;
    if (this.device.isNative()) return this.browser.openExternalLinkInApp(step.actionUrl);
    this.browser.openExternalLinkInCurrentTab(step.actionUrl);
    await waitForUserReturn();
  }
}

export const AllsecurePaymentPageModule: Routes = [{ path: '', component: AllsecurePaymentPage }];
