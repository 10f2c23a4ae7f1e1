import { DatePipe } from '@angular/common';
import { CUSTOM_ELEMENTS_SCHEMA, Component, computed, inject, input, signal } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { EMPTY, catchError, switchMap } from 'rxjs';
import type { SwiperContainer } from 'swiper/element';
import { freshImages } from '../../../core/images/fresh-images';
import type { ImageEntry, ImageSet } from '../../../core/images/image-records';
import { ImageService } from '../../../core/images/image-service';
import { ViewTypeService } from '../../../core/view-type/view-type-service';
import { BetPickService } from '../../../offer-data/catalogue/bet-pick-service';
import { PrematchBetService } from '../../../offer-data/odds/prematch-bet-service';
import type { EsMatch } from '../../../offer-data/prematch/es-match';
import { PrematchService } from '../../../offer-data/prematch/prematch-service';
import { Odd } from '../../../offer-view/odd/odd';
import { PictureLinks } from '../../../offer-view/picture-links';
import { startCarousel } from '../../../shared-ui/start-carousel';
import { ViewInit } from '../../../shared-ui/view-init';
import { promotedOdds, promotedTips } from './promoted-matches';

/** Carousel with the operator's pictures. A picture that promotes a match also shows the match with its odds. */
@Component({
  selector: 'qz-home-banner',
  imports: [DatePipe, Odd, TranslatePipe, ViewInit],
  schemas: [CUSTOM_ELEMENTS_SCHEMA],
  templateUrl: './home-banner.html',
  styleUrl: './home-banner.css',
})
export class HomeBanner {
  /** If missing, the pictures of the home page are shown. */
  readonly pictures = input<ImageSet | null>();

  private readonly viewType = inject(ViewTypeService).viewType;
  /** On a phone's home page, the arrows would cover the match and its odds. */
  protected readonly hasArrows = computed(() => !!this.pictures() || this.viewType() === 'DESKTOP');
  protected readonly odds = inject(PrematchBetService);
  protected readonly links = inject(PictureLinks);
  /** Index of the visible picture. */
  protected readonly current = signal(0);
  protected readonly isRunning = signal(false);
  /** One carousel for each set, so that a new set starts with its first picture. */
  protected readonly sets = computed(() => (this.images().length ? [this.images()] : []));

  private readonly betPicks = inject(BetPickService);
  private readonly imageService = inject(ImageService);
  private readonly offer = inject(PrematchService);

  private readonly homePictures = toSignal(this.imageService.getHomeImages());
  private readonly set = computed(() => this.pictures() ?? this.homePictures());
  private readonly images = computed(() => freshImages(this.set(), Date.now()));
  private readonly promoted = computed(() =>
    this.set() && this.betPicks.version() ? promotedTips(this.images()) : null,
  );
  private readonly matches = toSignal(
    toObservable(this.promoted).pipe(
      switchMap((tips) =>
        tips ? this.offer.getMatchesForTipTypes(tips).pipe(catchError(() => EMPTY)) : EMPTY,
      ),
    ),
  );

  /**
   * Starts the carousel when its first picture has loaded. Until then, the page shows the same picture below it.
   */
  protected async start(carousel: SwiperContainer): Promise<void> {
    await carousel
      .querySelector('img')
      ?.decode()
      .catch(() => undefined);
    if (!(await startCarousel(carousel, { loop: true }))) return;
    this.current.set(0);
    this.isRunning.set(true);
  }

  protected updateCurrent(carousel: SwiperContainer): void {
    this.current.set(carousel.swiper?.realIndex ?? 0);
  }

  protected addressOf({ iImage }: ImageEntry): string {
    return this.imageService.getImageSrc(iImage.id, iImage.fileType);
  }

  protected matchOf({ iImage }: ImageEntry): EsMatch | undefined {
    return iImage.matchId ? this.matches()?.[iImage.matchId] : undefined;
  }

  protected oddsOf(match: EsMatch) {
    const { tipTypes = [], sport = match.sport } = this.promoted()?.[match.id] ?? {};
    const positions = this.betPicks.getPMSpecialBetPickGroupPositionList(sport, 'DEFAULT') ?? [];
    const markets = positions.flatMap(
      ({ betPickGroupId }) => this.betPicks.getBetPickGroupByKey(betPickGroupId) ?? [],
    );
    return promotedOdds(match, tipTypes, markets);
  }
}
