import { Service, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { NotificationService } from '../account/notifications/notification-service';
import { GoogleMapsService } from '../account/shops/google-maps-service';
import { GameplayService } from '../casino/games/gameplay-service';
import type {
  AnalyticsSources,
  AnalyticsTicket,
  ChangedTip,
  PaidTicket,
} from '../analytics/analytics-sources';
import { LiveMessageProcessorService } from '../offer-data/live/live-message-processor-service';
import { ExpressTicketService } from '../tickets/express/express-ticket-service';
import { TicketService } from '../tickets/ticket-service';

/** The data that the analytics collect from the other features. Add the streams of a new feature here. */
@Service()
export class AnalyticsSubjects implements AnalyticsSources {
  readonly deposits = inject(NotificationService).getDepositMessageAsObservable();
  readonly bettingLocationClicks = inject(GoogleMapsService).getBettingLocationClickObservable();
  readonly gameStarts = inject(GameplayService).openGameSubject();

  private readonly live = inject(LiveMessageProcessorService);
  private readonly tickets = inject(TicketService);

  /** The bet slip passes on what was tapped unchanged: a match of the offer and its odd. */
  readonly changedTips = this.tickets.getChangedTipInfoObservable() as Observable<ChangedTip>;
  readonly copiedTickets = this.tickets.getTicketCopiedObservable();
  /** A ticket that was paid in always has its uuid and its stake. */
  readonly paidTickets = this.tickets.getTicketPayedInSuccessfully() as Observable<PaidTicket>;
  readonly currentRound = inject(ExpressTicketService).getCurrentRound();

  /** The matches and tips of the slip come from the offer, so they have all their names. */
  currentTicket(): AnalyticsTicket {
    return this.tickets.getTicket() as AnalyticsTicket;
  }

  hasLiveResults(matchCode: string): boolean {
    return !!this.live.getLiveResults(Number(matchCode));
  }

  firstLiveOdds(matchCode: string) {
    const bets = this.live.getLiveBetMap(Number(matchCode))?.values() ?? [];
    return [...bets].flatMap((odds) => [...odds.values()].slice(0, 1));
  }
}
