import { Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { TranslationsService } from '../core/texts/translations-service';
import { BetPickService } from '../offer-data/catalogue/bet-pick-service';
import { OdFeedService } from '../offer-data/feeds/od-feed-service';
import { LiveEventsService } from '../offer-data/live/live-events-service';
import { startSteps } from './run-steps';

/** The layouts of the bet pages are the same for every device. */
export const BET_PAGES = 'mob';

/** Everything without which no odd can stand on the screen: it goes before the other feeds. */
@Service()
export class OfferStart {
  private readonly catalogue = inject(BetPickService);
  private readonly liveEvents = inject(LiveEventsService);
  private readonly odFeeds = inject(OdFeedService);
  private readonly translate = inject(TranslateService);
  private readonly translations = inject(TranslationsService);

  /** Tells whether the platform has answered everything; screens wait for the catalogue before they show an odd. */
  async reload(): Promise<boolean> {
    startSteps([() => this.liveEvents.initializeLiveEventsConnection()]);
    const answers = await Promise.all([
      this.catalogue.initializeBetPick(),
      this.catalogue.initializeBetPages(BET_PAGES),
      this.translations.initializeSports(),
    ]);
    startSteps([() => this.odFeeds.reload(this.translate.getCurrentLang() ?? '')]);
    return answers.every(Boolean);
  }
}
