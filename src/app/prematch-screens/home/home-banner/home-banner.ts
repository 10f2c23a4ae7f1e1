import { DatePipe } from '@angular/common';
import { CUSTOM_ELEMENTS_SCHEMA, Component, computed, inject, input, signal } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { EMPTY, catchError, switchMap } from 'rxjs';
import type { SwiperContainer } from 'swiper/element';
import type { CasinoGame } from '../../../casino/games/casino-game';
import { GameplayService } from '../../../casino/games/gameplay-service';
import { InAppBrowserService } from '../../../core/device/in-app-browser-service';
import { freshImages } from '../../../core/images/fresh-images';
import type { ImageEntry, ImageSet } from '../../../core/images/image-records';
import { ImageService } from '../../../core/images/image-service';
import { answerOrNull } from '../../../core/session/answer-of';
import { AuthStateService } from '../../../core/session/auth-state-service';
import { ViewTypeService } from '../../../core/view-type/view-type-service';
import { BetPickService } from '../../../offer-data/catalogue/bet-pick-service';
import { PrematchBetService } from '../../../offer-data/odds/prematch-bet-service';
import type { EsMatch } from '../../../offer-data/prematch/es-match';
import { PrematchService } from '../../../offer-data/prematch/prematch-service';
import { Odd } from '../../../offer-view/odd/odd';
import { BannerNavigationService } from '../../../routing/banner-navigation-service';
import { OfferNavService } from '../../../routing/offer-nav-service';
import { startCarousel } from '../../../shared-ui/start-carousel';
import { ViewInit } from '../../../shared-ui/view-init';
import { promotedOdds, promotedTips } from './promoted-matches';

/** The operator's pictures in turn; one that promotes a match shows it with its odds. */
@Component({
  selector: 'qz-home-banner',
  imports: [DatePipe, Odd, TranslatePipe, ViewInit],
  schemas: [CUSTOM_ELEMENTS_SCHEMA],
  templateUrl: './home-banner.html',
  styleUrl: './home-banner.css',
})
export class HomeBanner {
  /** Those of the home page when left out. */
  readonly pictures = input<ImageSet | null>();

  protected readonly viewType = inject(ViewTypeService).viewType;
  protected readonly odds = inject(PrematchBetService);
  /** The place of the shown picture. */
  protected readonly current = signal(0);
  protected readonly isRunning = signal(false);
  /** One carousel for each set: a new set starts at its first picture. */
  protected readonly sets = computed(() => (this.images().length ? [this.images()] : []));

  private readonly auth = inject(AuthStateService);
  private readonly betPicks = inject(BetPickService);
  private readonly browser = inject(InAppBrowserService);
  private readonly games = inject(GameplayService);
  private readonly imageService = inject(ImageService);
  private readonly links = inject(BannerNavigationService);
  private readonly nav = inject(NavController);
  private readonly offer = inject(PrematchService);
  private readonly offerNav = inject(OfferNavService);
  private readonly translate = inject(TranslateService);

  private readonly homePictures = toSignal(this.imageService.getHomeImages());
  private readonly set = computed(() => this.pictures() ?? this.homePictures());
  private readonly images = computed(() => freshImages(this.set(), Date.now()));
  private readonly promoted = computed(() =>
    this.set() && this.betPicks.edition() ? promotedTips(this.images()) : null,
  );
  private readonly matches = toSignal(
    toObservable(this.promoted).pipe(
      switchMap((tips) =>
        tips ? this.offer.getMatchesForTipTypes(tips).pipe(catchError(() => EMPTY)) : EMPTY,
      ),
    ),
  );

  /** The picture of the first screen stays until its like has come to lie over it. */
  protected async start(carousel: SwiperContainer): Promise<void> {
    await carousel
      .querySelector('img')
      ?.decode()
      .catch(() => undefined);
    if (!(await startCarousel(carousel, { loop: true }))) return;
    this.current.set(0);
    this.isRunning.set(true);
  }

  protected follow(carousel: SwiperContainer): void {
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
    const places = this.betPicks.getPMSpecialBetPickGroupPositionList(sport, 'DEFAULT') ?? [];
    const markets = places.flatMap(
      ({ betPickGroupId }) => this.betPicks.getBetPickGroupByKey(betPickGroupId) ?? [],
    );
    return promotedOdds(match, tipTypes, markets);
  }

  protected async open({ iImage, casinoGame }: ImageEntry): Promise<void> {
    if (iImage.matchId) await this.openMatch(iImage.matchId);
    else if (iImage.externalLink) this.openLink(iImage.externalLink, iImage.target || 'EXTERNAL');
    else if (casinoGame) await this.openGame(casinoGame as CasinoGame);
  }

  private async openMatch(matchId: number): Promise<void> {
    const match = await answerOrNull(this.offer.getMatchSpecial(matchId));
    if (match) await this.nav.navigateForward(this.offerNav.getPrematchSpecialRoute(match));
  }

  private openLink(link: string, target: string): void {
    const address = link.replace('$lang$', () => this.translate.getCurrentLang() ?? '');
    if (target === 'EXTERNAL') this.browser.openExternalLinkInDefaultBrowser(address);
    if (target === 'POP_UP') void this.browser.openExternalLinkInModal(address);
    if (target === 'INTERNAL') void this.links.processPageNavigation(address);
  }

  /** A guest plays for nothing, where the game lets him. */
  private async openGame(casinoGame: CasinoGame): Promise<void> {
    const demo = !this.auth.isAuthenticated();
    if (demo && !casinoGame.demoAvailable) return;
    await this.games.startProvider(demo, true, { casinoGame, demo });
  }
}
