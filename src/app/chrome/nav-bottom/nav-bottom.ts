import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { commaNumber } from '../../core/pipes/comma-number';
import { LocaleStateService } from '../../core/texts/locale-state-service';
import { KeroService } from '../../live/flash-bets/kero-service';
import { AppNavigationRoutes } from '../../routing/named-routes';
import { NavService } from '../../routing/nav-service';
import { TicketServiceLoader } from '../../tickets/ticket-service-loader';
import { TotalOddPipe } from '../../tickets/total-odd-pipe';
import { CasinoMenuEntries } from '../../casino/casino-menu-entries';
import { Drawers } from '../drawers';
import type { MenuLink } from '../../routing/menu-link';

/** Higher total odds are shown as ">1,000,000". */
const HIGHEST_ODD = 1_000_000;

/** The bar at the bottom of a phone's pages: menu, bet slip and shortcuts to the most used pages. */
@Component({
  selector: 'qz-nav-bottom',
  imports: [NgTemplateOutlet, TranslatePipe],
  templateUrl: './nav-bottom.html',
  styleUrl: './nav-bottom.css',
})
export class NavBottom {
  protected readonly drawers = inject(Drawers);
  private readonly totalOdd = new TotalOddPipe();
  private readonly nav = inject(NavController);
  private readonly translate = inject(TranslateService);
  private readonly casino = inject(CasinoMenuEntries);
  private readonly tickets = inject(TicketServiceLoader);
  private readonly language = toSignal(inject(LocaleStateService).localeState);
  private readonly current = toSignal(inject(NavService).getCurrentRouteUrlAsObservable());
  private readonly kero = inject(KeroService);
  private readonly keroSportsAvailable = toSignal(this.kero.areEventsAvailableObservable());

  private readonly shortcuts = computed<readonly MenuLink[]>(() => {
    const links = [...this.flashBets(), ...this.casino.shortcuts()];
    return this.casino.hasTimedOut() ? links.filter(({ isAwaited }) => !isAwaited) : links;
  });

  /** The slip counts as empty until its code is loaded. */
  private readonly ticket = () => this.tickets.loaded()?.getTicket();
  protected readonly matches = computed(() => this.ticket()?.getMatchesAsArray().length ?? 0);
  protected readonly odd = computed(() => {
    const maxOdd = this.ticket()?.maxOdd ?? NaN;
    return maxOdd > HIGHEST_ODD ? `>${commaNumber(HIGHEST_ODD, 0)}` : this.totalOdd.transform(maxOdd);
  });

  /** The pre-match offer is to the left of the slip, the live offer to the right. */
  protected readonly offer = computed(() => this.page('router.home.mainContent', 'icon-betting', 'OFFER'));
  protected readonly others = computed<readonly MenuLink[]>(() => [
    this.page('footer.main_menu_live', 'icon-live', 'LIVE_OFFER'),
    ...this.shortcuts(),
  ]);
  /** With up to two shortcuts all entries share the width of the bar; with more, the bar scrolls. */
  protected readonly rowClass = computed(() => {
    const count = this.shortcuts().length;
    return count > 2 ? '' : `footer-links-bottom--${count}`;
  });

  protected isSelected({ address, branch }: MenuLink): boolean {
    const current = this.current()?.currentRoute ?? '';
    return [address, branch].some((page) => page && `${current}/`.startsWith(`${page}/`));
  }

  protected follow(event: Event, { address, open }: MenuLink): void {
    event.preventDefault();
    if (address) void this.nav.navigateForward(address);
    else open?.();
  }

  private flashBets(): readonly MenuLink[] {
    const isAwaited = !this.keroSportsAvailable();
    if (isAwaited && !this.kero.areEventsPending()) return [];
    return [{ ...this.page('kero.menu_item', 'icon-kero', 'KERO_SPORTS'), isAwaited }];
  }

  /** Reads `language` so that the text is translated again when the language changes. */
  private page(
    text: 'footer.main_menu_live' | 'kero.menu_item' | 'router.home.mainContent',
    icon: string,
    page: 'KERO_SPORTS' | 'LIVE_OFFER' | 'OFFER',
  ): MenuLink {
    this.language();
    return { name: this.translate.instant(text), icon, address: `/${AppNavigationRoutes[page]}` };
  }
}
