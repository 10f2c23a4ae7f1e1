import { HttpErrorResponse } from '@angular/common/http';
import { Component, DestroyRef, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { form, required } from '@angular/forms/signals';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { type Observable, catchError, filter, of, tap, throwError } from 'rxjs';
import { NotificationService } from '../../../../account/notifications/notification-service';
import { GoogleAnalyticsService } from '../../../../analytics/google-analytics-service';
import { UtilsService } from '../../../../core/device/utils-service';
import { REQUEST_TIMEOUT } from '../../../../core/session/response-of';
import { UserRequests } from '../../../../core/session/user-requests';
import { AppSettings } from '../../../../core/settings/app-settings';
import { ParameterUtils } from '../../../../core/settings/parameter-utils';
import { perUserSignal } from '../../../../core/user/per-user-signal';
import { AppNavigationRoutes } from '../../../../routing/named-routes';
import { AmountSteps } from '../../../../shared-ui/amount-steps/amount-steps';
import { stepDown, stepUp, parseSteps } from '../../../../shared-ui/money-steps';
import { AmountInput } from '../../../../shared-ui/forms/amount-input';
import { FORM_IMPORTS } from '../../../../shared-ui/forms/form-imports';
import { SendButton } from '../../../../shared-ui/forms/send-button';
import { LoadingSpinner } from '../../../../shared-ui/loading-spinner/loading-spinner';
import { UserDialogs } from '../../../../shared-ui/user-dialogs';
import { Deposits } from '../../../deposits';
import { LastPayments } from '../../../last-payments/last-payments';
import { TermsConsent } from '../../../terms-consent/terms-consent';
import { userResource } from '../../../user-resource';
import { GatewayFailure } from '../../gateway-failure/gateway-failure';
import { cardLimits } from '../../card-limits';
import { MonriNotes } from '../monri-notes/monri-notes';
import {
  FORM_FIELDS,
  type HostedFormPaymentData,
  MonriPaymentService,
  type MonriRequest,
} from '../monri-payment-service';
import { postForm } from '../../post-form';
import { RemoveSavedCards } from '../remove-saved-cards/remove-saved-cards';

const FRAME = 'atlasBankForm';
/** Status of a paid deposit in the list. */
const PAID = 0;
/** Languages for which the gateway has its own codes. */
const GATEWAY_LANGUAGES: Readonly<Record<string, string>> = { sr_ME: 'me', ba: 'bs' };

/** Deposits by card on the gateway's own page, which is shown in an iframe. */
@Component({
  selector: 'qz-monri-payment',
  imports: [
    AmountInput,
    AmountSteps,
    FORM_IMPORTS,
    GatewayFailure,
    LastPayments,
    LoadingSpinner,
    MonriNotes,
    RemoveSavedCards,
    SendButton,
    TermsConsent,
    TranslatePipe,
  ],
  templateUrl: './monri-payment.html',
  styleUrls: ['../../../payment-page.css', './monri-payment.css'],
})
export class MonriPayment {
  private readonly analytics = inject(GoogleAnalyticsService);
  private readonly deposits = inject(Deposits);
  private readonly dialogs = inject(UserDialogs);
  private readonly monri = inject(MonriPaymentService);
  private readonly nav = inject(NavController);
  private readonly parameters = inject(ParameterUtils);
  private readonly translate = inject(TranslateService);
  private readonly userRequests = inject(UserRequests);

  protected readonly utils = inject(UtilsService);
  protected readonly currency = inject(AppSettings).ccyForDisplay;
  protected readonly hasPromoCode = this.parameters.isIcParameterOn('enableCardPromoCode');
  protected readonly stepUp = stepUp;
  protected readonly stepDown = stepDown;
  protected readonly limits = cardLimits();
  protected readonly typed = perUserSignal(() => ({
    amount: this.steps()[0] ?? null,
    promoCode: '',
    termsAndConditions: true,
    useSavedCard: true,
  }));
  protected readonly form = form(
    this.typed,
    (path) => {
      this.limits.rule(path.amount);
      required(path.termsAndConditions, {
        message: 'registration.dialog_header.termsAndConditions.label',
      });
    },
    { submission: this.deposits.submission(() => this.payIn()) },
  );
  protected readonly requests = userResource(() =>
    this.monri.getAll().pipe(tap((requests) => this.showOutcome(requests))),
  );
  /** The order whose page was just closed. The next list shows whether it was paid. */
  private closedOrder: string | null = null;

  /** Data with which the page in the iframe was opened. */
  protected readonly payment = perUserSignal<HostedFormPaymentData | null>(() => null);
  protected readonly frameState = signal<'loading' | 'loaded' | 'late'>('loading');
  private lateTimer: ReturnType<typeof setTimeout> | undefined;

  constructor() {
    inject(DestroyRef).onDestroy(() => clearTimeout(this.lateTimer));
    inject(NotificationService)
      .getProcessedNotificationSubject()
      .pipe(
        filter(({ notificationType }) => notificationType === 'DEPOSIT'),
        filter(({ data }) => !!data?.['depositUuid'] && data['depositUuid'] === this.payment()?.order_number),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.refresh());
  }

  protected steps(): readonly number[] {
    return parseSteps(this.parameters.getParameterValue('VUDO_INCREASE_DEPOSIT_PAYIN'));
  }

  protected changeAmount(next: (steps: readonly number[], amount: number | null) => number | null): void {
    this.form.amount().value.update((amount) => next(this.steps(), amount));
  }

  /** Opens the page of the order. This can be repeated, because an order can be paid only once. */
  protected showPage(): void {
    const address = this.parameters.getIcParameterValue('monriFormUrl');
    const payment = this.payment();
    clearTimeout(this.lateTimer);
    if (!address || !payment) return this.frameState.set('late');
    this.frameState.set('loading');
    this.lateTimer = setTimeout(() => this.frameState.set('late'), REQUEST_TIMEOUT);
    postForm(address, payment, FRAME);
  }

  /** Ignores the event of the empty iframe, before anything is posted into it. */
  protected frameLoaded(): void {
    if (!this.payment()) return;
    clearTimeout(this.lateTimer);
    this.frameState.set('loaded');
  }

  /** Returns to the form and shows the outcome of the deposit. */
  protected refresh(): void {
    this.leavePage();
    this.requests.reload();
  }

  private leavePage(): void {
    this.closedOrder = (this.frameState() === 'loaded' && this.payment()?.order_number) || null;
    this.payment.set(null);
    this.frameState.set('loading');
    this.form().reset({ ...this.typed(), amount: null, termsAndConditions: false, useSavedCard: false });
  }

  private showOutcome(requests: readonly MonriRequest[]): void {
    const open = this.payment()?.order_number;
    // A phone that was asleep has missed the notification of a payment that was confirmed elsewhere.
    if (requests.some(({ uuid, status }) => uuid === open && status === PAID)) this.leavePage();
    const request = requests.find(({ uuid }) => uuid === this.closedOrder);
    this.closedOrder = null;
    if (request?.additionalInfo === 'Approved' && request.orderDetails) void this.showReceipt(request);
  }

  private async payIn(): Promise<void> {
    const { amount, promoCode, useSavedCard } = this.typed();
    const tokenizeParams = this.parameters.getIcParameterValue('monriTokenizeCards');
    const request = this.monri.payinDeposit(amount ?? 0, useSavedCard, tokenizeParams, promoCode.trim());
    const response = await this.userRequests.responseFor(request.pipe(catchError(refusal)));
    if (response === undefined) return;
    if (!response || 'reason' in response) return this.showError(response?.reason);
    const current = this.translate.getCurrentLang() ?? '';
    const data = { ...response, language: GATEWAY_LANGUAGES[current] ?? current };
    this.payment.set(
      Object.fromEntries(FORM_FIELDS.map((name) => [name, data[name] ?? ''])) as HostedFormPaymentData,
    );
    this.showPage();
  }

  /** Only for errors before the payment is opened, when nothing can have been paid. */
  private async showError(reason?: string): Promise<void> {
    this.analytics.sendDepositPaymentFailedEvent();
    if (!reason) {
      await this.dialogs.ask({
        header: this.translate.instant('global.error'),
        message: this.translate.instant('l_help.contact.dialog_server_error'),
      });
      this.requests.reload();
      return;
    }
    const toLimits = { text: this.translate.instant('profile_menu.limits'), role: 'limits' };
    const buttons = [toLimits, { text: 'Ok', role: 'cancel' }];
    const { role } = await this.dialogs.ask({ header: reason, buttons });
    if (role === 'limits') await this.nav.navigateForward(`/${AppNavigationRoutes.PROFILE_LIMITS}`);
  }

  private async showReceipt(transaction: MonriRequest): Promise<void> {
    await this.dialogs.open('card-receipt', async () => {
      const { MonriConfirmationModal } = await import('bundles/payments');
      return { component: MonriConfirmationModal, componentProps: { transaction } };
    });
  }
}

/** Reads the platform's reason for refusing a deposit: it comes with status 500, in `order_info`. */
function refusal(error: unknown): Observable<{ readonly reason: string }> {
  const reason = error instanceof HttpErrorResponse && error.status === 500 && error.error?.order_info;
  return reason ? of({ reason }) : throwError(() => error);
}
