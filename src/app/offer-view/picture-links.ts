import { Service, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import type { CasinoGame } from '../casino/games/casino-game';
import { GameplayService } from '../casino/games/gameplay-service';
import { InAppBrowserService } from '../core/device/in-app-browser-service';
import type { ImageEntry } from '../core/images/image-records';
import { responseOrNull } from '../core/session/response-of';
import { LocaleStateService } from '../core/texts/locale-state-service';
import { PrematchService } from '../offer-data/prematch/prematch-service';
import { BannerNavigationService } from '../routing/banner-navigation-service';
import { OfferNavService } from '../routing/offer-nav-service';

/** Opens the targets of the operator's pictures: a match, a page or a game. */
@Service()
export class PictureLinks {
  private readonly browser = inject(InAppBrowserService);
  private readonly games = inject(GameplayService);
  private readonly links = inject(BannerNavigationService);
  private readonly locale = inject(LocaleStateService);
  private readonly nav = inject(NavController);
  private readonly offer = inject(PrematchService);
  private readonly offerNav = inject(OfferNavService);

  hasLink({ iImage, casinoGame }: ImageEntry): boolean {
    return !!(iImage.matchId || iImage.externalLink || casinoGame);
  }

  async open({ iImage, casinoGame }: ImageEntry): Promise<void> {
    if (iImage.matchId) await this.openMatch(iImage.matchId);
    else if (iImage.externalLink) this.openLink(iImage.externalLink, iImage.target);
    else if (casinoGame) await this.games.startGame(casinoGame as CasinoGame, 'nothing');
  }

  openLink(link: string, target: string | null | undefined): void {
    const address = link.replace('$lang$', () => this.locale.getLocale() ?? '');
    const linkTarget = target || 'EXTERNAL';
    if (linkTarget === 'EXTERNAL') this.browser.openExternalLinkInDefaultBrowser(address);
    if (linkTarget === 'POP_UP') void this.browser.openExternalLinkInModal(address);
    if (linkTarget === 'INTERNAL') void this.links.processPageNavigation(address);
  }

  private async openMatch(matchId: number): Promise<void> {
    const match = await responseOrNull(this.offer.getMatchSpecial(matchId));
    if (match) await this.nav.navigateForward(this.offerNav.getPrematchSpecialRoute(match));
  }
}
