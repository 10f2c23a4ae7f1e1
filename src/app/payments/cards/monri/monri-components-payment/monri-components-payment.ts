import { Component, inject } from '@angular/core';
import { form } from '@angular/forms/signals';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { InfoPages } from '../../../../core/device/info-pages';
import { UtilsService } from '../../../../core/device/utils-service';
import { responseOrNull } from '../../../../core/session/response-of';
import { UserRequests } from '../../../../core/session/user-requests';
import { AppSettings } from '../../../../core/settings/app-settings';
import { ParameterUtils } from '../../../../core/settings/parameter-utils';
import { perUserSignal } from '../../../../core/user/per-user-signal';
import { UserInfoService } from '../../../../core/user/user-info-service';
import { FORM_IMPORTS } from '../../../../shared-ui/forms/form-imports';
import { UserDialogs } from '../../../../shared-ui/user-dialogs';
import { TermsConsent } from '../../../terms-consent/terms-consent';
import { CardAmount } from '../../card-amount/card-amount';
import { cardLimits } from '../../card-limits';
import { CardPaymentHelperService } from '../card-payment-helper-service';
import { MonriNotes } from '../monri-notes/monri-notes';
import {
  type FirstStepPaymentData,
  MonriPaymentFirstStep,
} from '../monri-payment-first-step/monri-payment-first-step';
import { MonriPaymentSecondStep } from '../monri-payment-second-step/monri-payment-second-step';
import { MonriPaymentService, type MonriRequest, type PaymentResult } from '../monri-payment-service';
import {
  PaymentTransactionDetails,
  type TransactionDetails,
} from '../payment-transaction-details/payment-transaction-details';
import { transactionParams } from '../transaction-params';

const ORIGIN = 'monri';
const TERMS = 'monri.termsAndConditions';
/** Status of a payment in the list. */
const PAID = 0;
const NOT_PAID = 2;

interface OpenPayment {
  /** The amount that was requested from the platform. */
  readonly amount: number;
  readonly clientSecret: string;
  readonly transactionParams: object;
  /** The payment in the list of last payments, if it can be identified. */
  readonly request: Promise<MonriRequest | undefined>;
}

/** Deposits by card in three steps: the amount, the card in the gateway's fields, and the outcome. */
@Component({
  selector: 'qz-monri-components-payment',
  imports: [
    CardAmount,
    FORM_IMPORTS,
    MonriNotes,
    MonriPaymentFirstStep,
    MonriPaymentSecondStep,
    PaymentTransactionDetails,
    TermsConsent,
    TranslatePipe,
  ],
  templateUrl: './monri-components-payment.html',
  styleUrl: '../../../payment-page.css',
})
export class MonriComponentsPayment {
  private readonly dialogs = inject(UserDialogs);
  private readonly helper = inject(CardPaymentHelperService);
  private readonly monri = inject(MonriPaymentService);
  private readonly parameters = inject(ParameterUtils);
  private readonly translate = inject(TranslateService);
  private readonly userInfo = inject(UserInfoService).iUserInfoData;
  private readonly userRequests = inject(UserRequests);

  protected readonly origin = ORIGIN;
  protected readonly terms = TERMS;
  protected readonly utils = inject(UtilsService);
  protected readonly currency = inject(AppSettings).ccyForDisplay;
  protected readonly hasPromoCode = this.parameters.isIcParameterOn('enableCardPromoCode');
  protected readonly hasTerms = inject(InfoPages).has(TERMS);
  protected readonly limits = cardLimits();
  protected readonly typed = perUserSignal(() => ({
    amount: null as number | null,
    promoCode: '',
    termsAndConditions: false,
  }));
  protected readonly form = form(this.typed, (path) => this.limits.rule(path.amount));

  protected readonly payment = perUserSignal<OpenPayment | null>(() => null);
  protected readonly details = perUserSignal<TransactionDetails | null>(() => null);

  protected async open({ amount: typed, saveCard }: FirstStepPaymentData): Promise<void> {
    const amount = Math.trunc(typed);
    this.helper.publishLoading(ORIGIN, true);
    const start = performance.now();
    const request = this.monri.getClientSecret(amount, saveCard, this.typed().promoCode.trim());
    const response = await this.userRequests.responseFor(request);
    this.helper.publishLoading(ORIGIN, false);
    if (response === undefined) return;
    if (response?.vudoResponseStatus !== 'OK' || !response.data) return this.showError(response?.message);
    const { data } = response;
    const isMasked = this.parameters.isIcParameterOn('monriComponentsUseMaskedDataForUser');
    const mask = isMasked ? this.parameters.getIcParameterValue('monriComponentsUserInfoDataToken') : null;
    this.payment.set({
      amount,
      clientSecret: data.clientSecret,
      transactionParams: transactionParams(data, mask, this.userInfo.value?.code),
      request: this.findOpened(amount, start),
    });
  }

  protected async finish(result: PaymentResult): Promise<void> {
    const { status, amount, currency, order_number: uuid, created_at: requestDate } = result;
    if (status !== 'approved') void this.userRequests.responseFor(this.monri.cancelTransaction(uuid, result));
    await this.show({
      amount: (amount / 100).toFixed(2),
      currency,
      uuid,
      transId: uuid,
      replyDesc: status,
      requestDate,
      status,
    });
  }

  /** Asks the platform for the outcome, because the gateway also reports it there. */
  protected async checkOutcome(): Promise<void> {
    const payment = this.payment();
    const opened = await payment?.request;
    const requests = opened ? await responseOrNull(this.monri.getAll()) : null;
    const request = requests?.find(({ uuid }) => uuid === opened?.uuid);
    if (this.payment() !== payment) return;
    if (!request || !isOver(request)) {
      await this.dialogs.ask({ message: this.translate.instant('payment.no_answer') });
      return;
    }
    await this.show({
      amount: request.amount.toFixed(2),
      currency: this.currency ?? '',
      uuid: request.uuid,
      replyDesc: request.additionalInfo ?? undefined,
      requestDate: request.requestDate,
      status: request.status === PAID ? 'approved' : 'declined',
    });
  }

  protected reset(): void {
    this.payment.set(null);
    this.details.set(null);
    this.form().reset({ ...this.typed(), amount: null });
  }

  private async show(details: TransactionDetails): Promise<void> {
    this.details.set(details);
    const text =
      details.status === 'approved' ? 'payment.transaction_successful' : 'payment.transaction_unsuccessful';
    await this.dialogs.ask({
      header: this.translate.instant('profile.deposit'),
      message: this.translate.instant(text),
    });
  }

  /** Only for errors before the payment is opened, when nothing can have been paid. */
  private async showError(message: string | null | undefined): Promise<void> {
    await this.dialogs.ask({
      header: this.translate.instant('global.error'),
      message: message || this.translate.instant('l_help.contact.dialog_server_error'),
    });
  }

  /**
   * Finds the payment that was opened after `start`, which is the newest one. Returns `undefined` if another tab
   * may have opened one with the same amount in that time, because the two can't be told apart.
   */
  private async findOpened(amount: number, start: number): Promise<MonriRequest | undefined> {
    const requests = (await responseOrNull(this.monri.getAll())) ?? [];
    const [newest, previous] = requests.filter((request) => request.amount === amount && !isOver(request));
    const elapsed = performance.now() - start;
    const isAmbiguous = previous && newest!.requestDate - previous.requestDate <= elapsed;
    return isAmbiguous ? undefined : newest;
  }
}

const isOver = ({ status }: MonriRequest) => status === PAID || status === NOT_PAID;
