/*
 * Prepares one match of a pre-match list for display and handles what the user does with it. The
 * market positions of the match's sport are narrowed to those the view has room for, and each one
 * with a known bet pick group becomes a row of odds. The rows then determine whether the cells
 * move below the names on a phone, and which tips on the slip have to be shown separately.
 * Favourites are read and changed under the same pair of day and match id.
 */
import { DatePipe } from '@angular/common';
import { Component, computed, inject, input, signal, untracked } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { GoogleAnalyticsHelperService } from '../../analytics/google-analytics-helper-service';
import { InAppBrowserService } from '../../core/device/in-app-browser-service';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { dayOf } from '../../core/texts/day-of';
import { ViewTypeService } from '../../core/view-type/view-type-service';
import { BetPickService } from '../../offer-data/catalogue/bet-pick-service';
import { FavoriteService } from '../../offer-data/favourites/favorite-service';
import { PrematchBetService } from '../../offer-data/odds/prematch-bet-service';
import type { EsMatch } from '../../offer-data/prematch/es-match';
import { NavService } from '../../routing/nav-service';
import { OfferNavService } from '../../routing/offer-nav-service';
import { TicketService } from '../../tickets/ticket-service';
import { FavoriteStar } from '../favorite-star/favorite-star';
import { ListImpression } from '../list-impression';
import { MarketOdds } from '../market-odds/market-odds';
import { marketRow } from '../market-row';
import { Odd } from '../odd/odd';
import { statisticsAddress } from '../statistics-address';

/** Number of markets that fit into a desktop row if the list fills the page. */
export const DESKTOP_MARKETS = 3;

/** A match in a pre-match list: the teams, the time and the odds of the selected market. */
@Component({
  selector: 'qz-es-match-top',
  imports: [DatePipe, FavoriteStar, ListImpression, MarketOdds, Odd, TranslatePipe],
  templateUrl: './es-match-top.html',
  styleUrl: './es-match-top.css',
  host: { '[class.below]': 'isBelow()' },
})
export class EsMatchTop {
  readonly esMatch = input.required<EsMatch>();
  /** The layout column whose market is shown on a phone. */
  readonly column = input<number | string>(1);
  /** Number of markets that are shown on the desktop. */
  readonly markets = input(DESKTOP_MARKETS);
  /**
   * Only passed to analytics when the match is opened; null is reported as undefined.
   */
  readonly category = input<string | null>(null);
  readonly matchIndexFromList = input(0);

  protected readonly showsInfo = signal(false);
  /**
   * Number of further matches that the conditions require: 3 gives 2. For 1, 0, a missing value or
   * text that is no number the result is null, since NaN > 1 is false.
   */
  protected readonly extraMatches = computed(() => {
    const conditions = Number(this.esMatch().conditions);
    return conditions > 1 ? conditions - 1 : null;
  });
  /**
   * Checks only that one of the two exists, so an empty object counts as odds too.
   */
  protected readonly hasOdds = computed(() => !!this.esMatch().odds || !!this.esMatch().betMap);
  /**
   * Reading the version makes the rows recompute when it changes, even if the match and the
   * positions stay the same. Positions whose group isn't found are left out, so there can be fewer
   * rows than positions.
   */
  protected readonly rows = computed(() => {
    this.betPicks.version();
    const match = this.esMatch();
    return this.shownPositions().flatMap((position) => {
      const group = this.betPicks.getBetPickGroupByKey(position.betPickGroupId);
      if (!group) return [];
      // A copy, because the same group may be used by other matches and positions, and the
      // algorithm type belongs to this position.
      const groupWithAlgType = { ...group, algType: position.specialBetValueAlgType };
      return [marketRow(match, groupWithAlgType, position, { betPicks: this.betPicks, odds: this.odds })];
    });
  });
  /** Up to three cells fit next to the names; more are shown below them. */
  protected readonly isBelow = computed(
    () =>
      !this.isDesktop() && this.rows().some(({ cells, cellCount }) => Math.max(cells.length, cellCount) > 3),
  );
  /**
   * Tips on the slip from markets that are not shown here. They stay until the user leaves the page, so that a
   * removed tip can be added again.
   */
  protected readonly slipTips = computed(() => {
    // Read only for the dependency: a navigation recomputes the tips, which drops those that were
    // removed from the slip in the meantime.
    this.route();
    // Without positions no market counts as shown, and every tip on the slip would appear here.
    if (!this.positions().length) return [];
    // With the codes 1, 2 and 3 in the rows and 2 and 7 on the slip, only 7 is left. On a phone
    // the rows hold just the selected column, so another column can change the result.
    const shownTipTypes = new Set(this.rows().flatMap(({ group }) => group.tipTypes ?? []));
    // Untracked, so that a change of the slip alone doesn't recompute the list and a removed tip
    // stays in place.
    const match = untracked(() => this.tickets.getMatchFromTicket(this.esMatch().matchCode));
    return (match?.getTipTypesAsArray() ?? [])
      .filter(({ code }) => code !== undefined && !shownTipTypes.has(code))
      .map((tip) => ({
        ...tip,
        code: tip.code!,
        group: this.betPicks.getBetPickGroupByKey(tip.betPickGroupId),
      }));
  });
  protected readonly isFavorite = computed(() =>
    this.favorites.isMatchFavorite(this.day(), this.esMatch().id),
  );
  protected readonly isDesktop = computed(() => this.viewType() === 'DESKTOP');

  private readonly betPicks = inject(BetPickService);
  private readonly odds = inject(PrematchBetService);
  private readonly tickets = inject(TicketService);
  private readonly favorites = inject(FavoriteService);
  private readonly analytics = inject(GoogleAnalyticsHelperService);
  private readonly offerNav = inject(OfferNavService);
  private readonly nav = inject(NavController);
  private readonly browser = inject(InAppBrowserService);
  private readonly parameters = inject(ParameterUtils);
  private readonly translate = inject(TranslateService);
  private readonly viewType = inject(ViewTypeService).viewType;
  private readonly route = inject(NavService).currentRoute;
  /**
   * First half of the key for favourites. Reading and toggling must use the same day, or the star
   * would not match what is stored.
   */
  private readonly day = computed(() => dayOf(this.esMatch().kickOffTime));
  private readonly positions = computed(() => {
    this.betPicks.version();
    return this.betPicks.getPMTopBetPickGroupPositionList(this.esMatch().sport, 'DEFAULT') ?? [];
  });
  /**
   * On a phone these are the positions of the selected column, and on the desktop the first ones
   * in list order: 3 of 5 by default. The column has no effect on the desktop, nor the number of
   * markets on a phone.
   */
  private readonly shownPositions = computed(() => {
    const positions = this.positions();
    if (!this.isDesktop()) {
      // The column may arrive as a string, and "2" would never be strictly equal to 2.
      return positions.filter(({ columnPosition }) => columnPosition === Number(this.column()));
    }
    return positions.slice(0, this.markets());
  });

  protected open(): void {
    const match = this.esMatch();
    this.analytics.reportChosenMatch(match, this.matchIndexFromList(), this.category() ?? undefined);
    // The match travels with the navigation, so the opened page can use it from there.
    void this.nav.navigateForward(this.offerNav.getPrematchSpecialRoute(match), { info: match });
  }

  /**
   * This and the next method each ignore the other's view type, so the template can bind both
   * without one undoing the other.
   */
  protected toggleInfoOnPhone(): void {
    if (!this.isDesktop()) this.showsInfo.update((isShown) => !isShown);
  }

  protected showInfoOnDesktop(isShown: boolean): void {
    if (this.isDesktop()) this.showsInfo.set(isShown);
  }

  protected openStatistics(): void {
    const link = (key: string) => this.parameters.getIcParameterValue(`externalLinks.${key}`);
    const language = this.translate.getCurrentLang() ?? '';
    const address = statisticsAddress(link('statisticsType'), link('statistics'), language, this.esMatch());
    void this.browser.openExternalLinkInModal(address ?? '');
  }

  /**
   * Goes back when no favourite match is left. This is meant for the list of favourites, which would be empty, but
   * happens in every list.
   */
  protected toggleFavorite(): void {
    // Has to come before the size check, which is about the favourites left after this change.
    this.favorites.addOrRemoveMatchFavorite(this.day(), this.esMatch().id);
    if (!this.favorites.matchFavoriteMap.size) void this.nav.pop();
  }
}
