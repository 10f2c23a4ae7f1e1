import { Component, computed, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { CurrencyFormatPipe } from '../../../core/pipes/currency-format-pipe';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import { PrepayoutHelperService } from '../../cash-out/prepayout-helper-service';
import type { ITicket } from '../played-ticket';

/** Offers to cash out an open ticket: for a proposed amount, or by asking an operator for an offer. */
@Component({
  selector: 'qz-cash-out-card',
  imports: [CurrencyFormatPipe, TranslatePipe],
  template: `
    @let offer = kind();
    @if (offer) {
      <div
        [class]="
          offer === 'proposed' ? 'played-ticket--cashout-proposed-wrapper' : 'played-ticket--cashout-wrapper'
        "
      >
        <span class="cashout-icon icon-withdrawal" aria-hidden="true"></span>
        <p>
          <b>{{ 'ticket.prepayout.take' | translate }}</b>
          <small>
            {{ (offer === 'proposed' ? 'prepayout.until_odds_change' : 'prepayout.on_request') | translate }}
          </small>
        </p>
        <button type="button" class="qz-button qz-main-button" (click)="submitPrePayoutAlert()">
          @if (offer === 'proposed') {
            <span class="said">{{ 'ticket.prepayout.take' | translate }}</span>
            {{ ticket().proposedCashout | currencyFormat }}
          } @else {
            {{ 'prepayout.ask' | translate }}
          }
        </button>
      </div>
    }
  `,
  styleUrl: './cash-out-card.css',
})
export class CashOutCard {
  readonly ticket = input.required<ITicket>();

  protected readonly kind = computed(() => {
    const { betBuilder, prepayment, prepaymentAllowed, proposedCashout } = this.ticket();
    if (betBuilder || prepayment || !prepaymentAllowed || !this.cashOut.showPrePayout()) return null;
    const needsOperator = this.cashOut.useAuthForAutoPrePayout(proposedCashout);
    const isAutomatic = this.parameters.getParameterValue('B_USE_AUTOMATIC_PREPAYMENT');
    if (needsOperator || (isAutomatic !== null && Number(isAutomatic) === 0)) return 'plain';
    return Number(isAutomatic) === 1 && (proposedCashout ?? 0) > 0 ? 'proposed' : null;
  });
  private readonly cashOut = inject(PrepayoutHelperService);
  private readonly parameters = inject(ParameterUtils);

  protected submitPrePayoutAlert(): void {
    const { uuid, proposedCashout, prepaymentToken } = this.ticket();
    if (uuid) this.cashOut.submitPrePayoutAlert(uuid, proposedCashout ?? 0, null, prepaymentToken ?? null);
  }
}
