import { Service, inject } from '@angular/core';
import { NotificationService } from '../account/notifications/notification-service';
import { GameplayService } from '../casino/gameplay-service';
import type { AnalyticsSources } from '../analytics/analytics-sources';
import { LiveMessageProcessorService } from '../offer-data/live/live-message-processor-service';

/** What the analytics follow in the subjects; a new one adds its streams here. */
@Service()
export class AnalyticsSubjects implements AnalyticsSources {
  readonly deposits = inject(NotificationService).getDepositMessageAsObservable();
  readonly gameStarts = inject(GameplayService).openGameSubject();

  private readonly live = inject(LiveMessageProcessorService);

  hasLiveResults(matchCode: string): boolean {
    return !!this.live.getLiveResults(Number(matchCode));
  }

  firstLiveOdds(matchCode: string) {
    const bets = this.live.getLiveBetMap(Number(matchCode))?.values() ?? [];
    return [...bets].flatMap((odds) => [...odds.values()].slice(0, 1));
  }
}
