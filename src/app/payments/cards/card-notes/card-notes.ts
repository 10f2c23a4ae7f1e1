import { Component, computed, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { InfoPages } from '../../../core/device/info-pages';
import { CurrencyFormatPipe } from '../../../core/pipes/currency-format-pipe';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import { PaymentLogos } from '../../../shared-ui/payment-logos/payment-logos';
import { type CardMark, cardMarks } from '../card-marks';

/** Notes below a card payment: the accepted cards, the limits, information about the order, and help. */
@Component({
  selector: 'qz-card-notes',
  imports: [CurrencyFormatPipe, PaymentLogos, TranslatePipe],
  template: `
    <section class="notes">
      @if (heading()) {
        <h3>{{ heading() }}</h3>
      }
      <div class="marks"><qz-payment-logos [marks]="shownMarks()" /></div>
      @if (least(); as least) {
        <p>
          {{ 'profile.min_payin' | translate }}
          <b>{{ least | currencyFormat }}</b>
        </p>
      }
      @if (most(); as most) {
        <p>
          {{ 'profile.maximum_amount' | translate }}
          <b>{{ most | currencyFormat }}</b>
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
  readonly marks = input.required<readonly CardMark[]>();
  /** Limits of the amount. A missing limit is not mentioned. */
  readonly least = input<number>();
  readonly most = input<number>();
  /** Instance parameter with the address of the help page for this payment method. */
  readonly helpPage = input.required<string>();

  protected readonly info = inject(InfoPages);
  private readonly parameters = inject(ParameterUtils);
  protected readonly shownMarks = computed(() =>
    cardMarks(this.marks(), (parameter) => this.parameters.getIcParameterValue(parameter)),
  );
}
