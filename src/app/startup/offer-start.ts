import { Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { TranslationsService } from '../core/texts/translations-service';
import { BetPickService } from '../offer-data/catalogue/bet-pick-service';
import { OdFeedService } from '../offer-data/feeds/od-feed-service';
import { LiveEventsService } from '../offer-data/live/live-events-service';
import { runStep } from './run-steps';

/** All devices use the same layouts of the bet pages. */
export const BET_PAGES = 'mob';
/** Milliseconds until a failed request is repeated. The delay doubles each time, up to a minute. */
const FIRST_REPEAT = 1000;
const LONGEST_REPEAT = 60_000;

/** Loads everything that is needed to show odds. Starts before the other feeds. */
@Service()
export class OfferStart {
  private readonly catalogue = inject(BetPickService);
  private readonly liveEvents = inject(LiveEventsService);
  private readonly odFeeds = inject(OdFeedService);
  private readonly translate = inject(TranslateService);
  private readonly translations = inject(TranslationsService);
  private newestReload = 0;

  /**
   * Returns whether all requests have succeeded. Failed ones are repeated in the background. Components show no
   * odds before the catalogue has loaded.
   */
  async reload(): Promise<boolean> {
    const reload = ++this.newestReload;
    const ask = async (load: () => Promise<boolean>) => {
      const came = await load();
      if (!came) void this.askAgain(load, reload);
      return came;
    };
    void runStep(() => this.liveEvents.initializeLiveEventsConnection());
    const answers = await Promise.all([
      ask(() => this.catalogue.initializeBetPick()),
      ask(() => this.catalogue.initializeBetPages(BET_PAGES)),
      ask(() => this.translations.initializeSports()),
    ]);
    void runStep(() => this.odFeeds.reload(this.translate.getCurrentLang() ?? ''));
    return answers.every(Boolean);
  }

  private async askAgain(load: () => Promise<boolean>, reload: number): Promise<void> {
    for (let delay = FIRST_REPEAT; ; delay = Math.min(2 * delay, LONGEST_REPEAT)) {
      await new Promise((resolve) => setTimeout(resolve, delay));
      if (reload !== this.newestReload || (await load())) return;
    }
  }
}
