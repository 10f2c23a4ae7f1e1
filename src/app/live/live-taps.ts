/*
 * Turns a tap on a live odd into a change of the ticket. It waits for the ticket service and only
 * then looks the odd up in the live bet map of the match, so the choice between removing and
 * adding rests on the odd's state after loading, not at the moment of the tap.
 */
import { Injector, Service, inject } from '@angular/core';
import type { BetPickGroup } from '../offer-data/catalogue/bet-pick-catalogue';
import { LiveHelperService } from '../offer-data/live/live-helper-service';
import { LiveMessageProcessorService } from '../offer-data/live/live-message-processor-service';
import { isUsableOdd } from '../offer-data/live/live-odds-map';
import type { LiveHeader } from '../offer-data/live/live-records';
import { NO_LINE } from '../offer-data/odds/special-value';
import type { TipListPosition } from '../tickets/ticket-events';
import { TicketServiceLoader } from '../tickets/ticket-service-loader';

const TAP_VIBRATION = 30;

/**
 * Handles taps on live odds: adds the odd to the bet slip, or removes it. An odd that has been closed meanwhile can
 * only be removed.
 */
@Service()
export class LiveTaps {
  private readonly live = inject(LiveMessageProcessorService);
  private readonly liveOdds = inject(LiveHelperService);
  private readonly tickets = inject(TicketServiceLoader);
  private readonly injector = inject(Injector);

  async tap(
    match: LiveHeader,
    tipType: number,
    specValue: string | null,
    group: BetPickGroup,
    position?: TipListPosition,
  ): Promise<void> {
    // Not awaited, so loading the vibration code can't delay the ticket.
    void this.vibrate();
    const tickets = await this.tickets.load();
    // The odd's lookup, the check of the ticket and the added tip must all use the same line, so
    // null is replaced once, here.
    const line = specValue ?? NO_LINE;
    const { matchCode } = match;
    const odd = this.liveOdds.getTipTypeData(tipType, line, this.live.getLiveBetMap(matchCode));
    if (!odd) return;
    const { betPickCode } = odd;
    const isOnTicket = tickets.hasLiveBetPickCodeForMatch(matchCode, betPickCode, line);
    // A usable odd goes to addLiveTipToTicket even if it is already on the ticket.
    if (!isUsableOdd(odd) && isOnTicket) tickets.removeTip(matchCode, betPickCode);
    else tickets.addLiveTipToTicket(tipType, line, match, true, group, position);
  }

  private async vibrate(): Promise<void> {
    // After an await, inject() no longer has an injection context, so the service comes from the
    // stored injector.
    const { VibrationService } = await import('bundles/every-visit');
    await this.injector.get(VibrationService).vibrateCustom(TAP_VIBRATION);
  }
}
