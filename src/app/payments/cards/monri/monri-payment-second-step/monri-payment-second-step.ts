import {
  Component,
  DestroyRef,
  type ElementRef,
  computed,
  inject,
  input,
  output,
  signal,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { Subject, startWith, switchMap, timer } from 'rxjs';
import { CurrencyFormatPipe } from '../../../../core/pipes/currency-format-pipe';
import { DomainService } from '../../../../core/settings/domain-service';
import { ParameterUtils } from '../../../../core/settings/parameter-utils';
import { REQUEST_TIMEOUT } from '../../../../core/session/response-of';
import { ScriptLoaderService } from '../../../../third-party/script-loader-service';
import { GatewayFailure } from '../../gateway-failure/gateway-failure';
import { CardPaymentHelperService, ofOrigin } from '../card-payment-helper-service';
import {
  CARD_STYLE,
  type CardElement,
  type MonriConstructor,
  type MonriGateway,
  monriConstructor,
} from '../monri-gateway';
import type { PaymentResult } from '../monri-payment-service';

const ORIGIN = 'monri';
/** Delay in ms: the container must be in the page before the gateway draws its fields into it. */
const FIELDS_DELAY = 1000;
/** Timeout for loading the iframe with the card fields, in ms. */
const FIELDS_TIMEOUT = 15_000;
const FIELDS = ['card_number', 'cvv', 'expiry_date'] as const;
const FONT = { family: 'Roboto-Narrow-Regular', file: 'assets/fonts/RobotoCondensed-Regular.woff' };

/** The user enters the card into the gateway's fields and confirms the payment there. */
@Component({
  selector: 'qz-monri-payment-second-step',
  imports: [CurrencyFormatPipe, GatewayFailure, IonSpinner, TranslatePipe],
  templateUrl: './monri-payment-second-step.html',
  styleUrl: './monri-payment-second-step.css',
})
export class MonriPaymentSecondStep {
  readonly clientSecret = input.required<string>();
  readonly transactionParams = input.required<object>();
  readonly transactionAmount = input.required<number>();
  readonly currency = input.required<string | null | undefined>();
  readonly finishPaymentEventEmitter = output<PaymentResult>();
  readonly cancelPaymentEventEmitter = output<void>();
  /** The payment was sent to the gateway, but its outcome is unknown. */
  readonly responseLost = output<void>();

  private readonly destroyRef = inject(DestroyRef);
  private readonly domain = inject(DomainService);
  private readonly helper = inject(CardPaymentHelperService);
  private readonly scripts = inject(ScriptLoaderService);
  private readonly translate = inject(TranslateService);
  private readonly canSaveCards =
    inject(ParameterUtils).getParameterValue('VUDO_ENABLE_MONRI_FOR_SAVING_CARDS') === true;
  private readonly authenticityToken = inject(ParameterUtils).getIcParameterValue('monriComponentsAuthToken');

  private readonly valid = signal<Readonly<Partial<Record<(typeof FIELDS)[number], boolean>>>>({});
  protected readonly isComplete = computed(() => FIELDS.every((field) => this.valid()[field]));
  protected readonly isMissing = signal(false);
  protected readonly error = signal('');
  protected readonly isBusy = toSignal(this.helper.getLoading().pipe(ofOrigin(ORIGIN)), {
    initialValue: false,
  });
  /** `true` if the bank takes long. The user may still be confirming the payment, or the response is lost. */
  protected readonly isLate = signal(false);
  private readonly container = viewChild.required<ElementRef<HTMLElement>>('container');
  private readonly attempts = new Subject<void>();
  private gateway: MonriGateway | undefined;
  private card: CardElement | undefined;
  private missingTimer: ReturnType<typeof setTimeout> | undefined;

  constructor() {
    this.attempts
      .pipe(
        startWith(undefined),
        switchMap(() => timer(FIELDS_DELAY)),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.showFields());
    this.destroyRef.onDestroy(() => {
      clearTimeout(this.missingTimer);
      this.helper.publishLoading(ORIGIN, false);
    });
  }

  protected tryAgain(): void {
    this.scripts.loadMonriScript();
    this.attempts.next();
  }

  protected async pay(): Promise<void> {
    const { gateway, card } = this;
    if (!gateway || !card || !this.isComplete() || this.isBusy()) return;
    this.error.set('');
    this.helper.publishLoading(ORIGIN, true);
    const late = setTimeout(() => this.isLate.set(true), REQUEST_TIMEOUT);
    const response = await gateway.confirmPayment(card, this.transactionParams()).catch((error: unknown) => {
      console.warn('Could not confirm the payment with the gateway:', error);
      return undefined;
    });
    clearTimeout(late);
    // If the user has left, their last payments show the outcome.
    if (this.destroyRef.destroyed) return;
    this.isLate.set(false);
    this.helper.publishLoading(ORIGIN, false);
    if (response?.error) this.error.set(response.error.message);
    else if (response?.result) this.finishPaymentEventEmitter.emit(response.result);
    else this.responseLost.emit();
  }

  private showFields(): void {
    const Monri = monriConstructor();
    if (!Monri) return this.isMissing.set(true);
    if (this.isMissing()) {
      // The container is still hidden. Show it, and draw the fields after another delay.
      this.isMissing.set(false);
      return this.attempts.next();
    }
    try {
      this.gateway = this.createGateway(Monri);
      this.card = this.drawFields(this.gateway);
    } catch (error) {
      console.warn('Could not show the card fields:', error);
      this.isMissing.set(true);
    }
  }

  private createGateway(Monri: MonriConstructor): MonriGateway {
    const language = this.translate.getCurrentLang() ?? '';
    const site = new URL(this.domain.getVudo2Address() || '/', location.href);
    return new Monri(this.authenticityToken ?? '', {
      locale: language === 'sr_ME' ? 'sr' : language,
      fonts: [{ family: FONT.family, src: new URL(FONT.file, site).href }],
    });
  }

  private drawFields(gateway: MonriGateway): CardElement {
    const components = gateway.components({ clientSecret: this.clientSecret() });
    const offer = this.canSaveCards ? { tokenizePanOffered: true } : {};
    const card = components.create('card', { style: CARD_STYLE, ...offer });
    this.waitForFrame();
    card.mount('card-element');
    card.onChange((event) => this.error.set(event?.error?.message ?? ''));
    for (const field of FIELDS)
      card.addChangeListener(field, (event) => {
        const isValid = event?.valid;
        if (isValid !== undefined) this.valid.update((valid) => ({ ...valid, [field]: isValid }));
      });
    return card;
  }

  /**
   * The gateway doesn't report when its fields are loaded, so wait for the iframe. On a slow connection, it can
   * still load after the timeout.
   */
  private waitForFrame(): void {
    const container = this.container().nativeElement;
    const arrive = () => {
      clearTimeout(this.missingTimer);
      this.isMissing.set(false);
    };
    clearTimeout(this.missingTimer);
    this.missingTimer = setTimeout(() => this.isMissing.set(true), FIELDS_TIMEOUT);
    container.addEventListener('load', arrive, { capture: true, once: true });
  }
}
