import { Component, computed, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { InfoPages } from '../../../core/device/info-pages';
import { CurrencyFormatPipe } from '../../../core/pipes/currency-format-pipe';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import { PaymentLogos } from '../../../shared-ui/payment-logos/payment-logos';
import { type CardLogo, cardLogos } from '../card-logos';

/** Notes below a card payment: the accepted cards, the limits, information about the order, and help. */
@Component({
  selector: 'qz-card-notes',
  imports: [CurrencyFormatPipe, PaymentLogos, TranslatePipe],
  template: `
    <section class="notes">
      @if (heading()) {
        <h3>{{ heading() }}</h3>
      }
      <div class="logos"><qz-payment-logos [logos]="shownLogos()" /></div>
      @if (minimum(); as minimum) {
        <p>
          {{ 'profile.min_payin' | translate }}
          <b>{{ minimum | currencyFormat }}</b>
        </p>
      }
      @if (maximum(); as maximum) {
        <p>
          {{ 'profile.maximum_amount' | translate }}
          <b>{{ maximum | currencyFormat }}</b>
        </p>
      }
      <p>
        <b>{{ 'payment.order_data' | translate }}:</b>
        {{ 'online.payment.specification.rules' | translate }}
      </p>
      @if (info.has(helpPage())) {
        <button type="button" class="qz-link-button icon-info" (click)="info.open(helpPage())">
          {{ 'profile.way_of_payment_by_card_help' | translate }}
        </button>
      }
    </section>
  `,
  styleUrls: ['../../payment-page.css', './card-notes.css'],
})
export class CardNotes {
  readonly heading = input<string>();
  readonly logos = input.required<readonly CardLogo[]>();
  /** Limits of the amount. A missing limit is not mentioned. */
  readonly minimum = input<number>();
  readonly maximum = input<number>();
  /** Instance parameter with the address of the help page for this payment method. */
  readonly helpPage = input.required<string>();

  protected readonly info = inject(InfoPages);
  private readonly parameters = inject(ParameterUtils);
  protected readonly shownLogos = computed(() =>
    cardLogos(this.logos(), (parameter) => this.parameters.getIcParameterValue(parameter)),
  );
}
