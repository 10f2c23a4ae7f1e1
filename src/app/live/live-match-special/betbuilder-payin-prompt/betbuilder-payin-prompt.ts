/*
 * Lets the user enter a stake and hands it to whoever opened the modal. The bet builder's odds
 * come from the current ticket and serve to show the highest payout while the user types. Closing
 * without a result means that no stake was chosen.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Modals } from '../../../core/overlays/modals';
import { CurrencyFormatPipe } from '../../../core/pipes/currency-format-pipe';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import { AmountInput } from '../../../shared-ui/forms/amount-input';
import { ModalHeader } from '../../../shared-ui/modal-header/modal-header';
import { TicketService } from '../../../tickets/ticket-service';

export interface BetBuilderPayinPromptResult {
  readonly amount: number | null;
}

/** Asks for the stake of a bet from a bet builder. */
@Component({
  selector: 'qz-betbuilder-payin-prompt',
  imports: [AmountInput, CurrencyFormatPipe, ModalHeader, TranslatePipe],
  templateUrl: './betbuilder-payin-prompt.html',
  styleUrl: './betbuilder-payin-prompt.css',
})
export class BetbuilderPayinPrompt {
  /**
   * Starts with the configured minimum stake.
   */
  protected readonly amount = signal(
    inject(ParameterUtils).getParameterValue<number>('BET_MINIMALNA_UPLATA'),
  );
  /**
   * An emptied field counts as 0. With a stake of 200 and odds of 1.5 the result is 300, and
   * without valid odds it is null.
   */
  protected readonly maxPayout = computed(() => (this.odd ? (this.amount() ?? 0) * this.odd : null));

  private readonly modals = inject(Modals);
  /**
   * Read once when the prompt is created, so the ticket must already hold the bet.
   */
  private readonly odd = decimalPriceOf(inject(TicketService).getTicket().betBuilder?.betBuilderData);

  protected close(result?: BetBuilderPayinPromptResult): void {
    void this.modals.dismiss(result);
  }
}

/** Returns the odds that the bet builder has sent, or `null` if they are missing or invalid. */
function decimalPriceOf(bet: unknown): number | null {
  // A missing price becomes NaN, which fails the comparison below just like 0 or a negative
  // number. A price sent as the text "2.5" is accepted.
  const price = Number((bet as { readonly decimalPrice?: unknown } | undefined)?.decimalPrice);
  return price > 0 ? price : null;
}
