import { Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { pause } from '../core/start/pause';
import { TranslationsService } from '../core/texts/translations-service';
import { BetPickService } from '../offer-data/catalogue/bet-pick-service';
import { OdFeedService } from '../offer-data/feeds/od-feed-service';
import { LiveEventsService } from '../offer-data/live/live-events-service';
import { runStep } from './run-steps';

/** All devices use the same layouts of the bet pages. */
export const BET_PAGES = 'mob';
/** Milliseconds until a failed request is repeated. The delay doubles each time, up to a minute. */
const RETRY_DELAY = 1000;
const MAX_RETRY_DELAY = 60_000;

/** Loads everything that is needed to show odds. Starts before the other feeds. */
@Service()
export class OfferLoader {
  private readonly catalogue = inject(BetPickService);
  private readonly liveEvents = inject(LiveEventsService);
  private readonly odFeeds = inject(OdFeedService);
  private readonly translate = inject(TranslateService);
  private readonly translations = inject(TranslationsService);
  private latestReload = 0;

  /**
   * Returns whether all requests have succeeded. Failed ones are repeated in the background. Components show no
   * odds before the catalogue has loaded.
   */
  async reload(): Promise<boolean> {
    const reload = ++this.latestReload;
    const loadWithRetry = async (load: () => Promise<boolean>) => {
      const isLoaded = await load();
      if (!isLoaded) void this.retry(load, reload);
      return isLoaded;
    };
    void runStep(() => this.liveEvents.initializeLiveEventsConnection());
    const results = await Promise.all([
      loadWithRetry(() => this.catalogue.initializeBetPick()),
      loadWithRetry(() => this.catalogue.initializeBetPages(BET_PAGES)),
      loadWithRetry(() => this.translations.initializeSports()),
    ]);
    void runStep(() => this.odFeeds.reload(this.translate.getCurrentLang() ?? ''));
    return results.every(Boolean);
  }

  private async retry(load: () => Promise<boolean>, reload: number): Promise<void> {
    for (let delay = RETRY_DELAY; ; delay = Math.min(2 * delay, MAX_RETRY_DELAY)) {
      await pause(delay);
      if (reload !== this.latestReload || (await load())) return;
    }
  }
}
