import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import type { Routes } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { Ga4ProductList } from '../../analytics/analytics-events';
import { Ga4ListCategory } from '../../analytics/ga4-item';
import { GoogleAnalyticsHelperService } from '../../analytics/google-analytics-helper-service';
import { Page } from '../../chrome/page/page';
import { FavoriteService } from '../../offer-data/favourites/favorite-service';
import { PrematchService } from '../../offer-data/prematch/prematch-service';
import { FavoriteSwitch } from '../../offer-view/favorite-switch/favorite-switch';
import { ListFilter } from '../../offer-view/list-filter/list-filter';
import { MatchList } from '../../offer-view/match-list/match-list';
import { offerList } from '../../offer-view/offer-list';
import { SkinElements } from '../../shared-ui/skin-elements';

const MAX_MATCHES = 50;

/** Matches that raise the bonus of a ticket, with an explanation. */
@Component({
  selector: 'qz-bonus-offer',
  imports: [FavoriteSwitch, ListFilter, MatchList, SkinElements, Page, TranslatePipe],
  templateUrl: './bonus-offer.html',
  styleUrl: './bonus-offer.css',
})
export class BonusOffer {
  protected readonly category = Ga4ListCategory.BONUS_OFFER;
  protected readonly selectedSport = signal<string | null>(null);
  /** The list of all sports has no market filter, so the first column is shown again. */
  protected readonly column = linkedSignal({ source: this.selectedSport, computation: () => 1 });
  protected readonly favStarOn = signal(false);
  protected readonly sports = offerList('bonus-sports', () => this.prematch.getSportsForBonusMatches());
  protected readonly bonus = offerList(
    () => `bonus-${this.selectedSport()}`,
    () => this.prematch.getBonusMatches(this.selectedSport(), MAX_MATCHES),
  );
  protected readonly matches = computed(() => {
    const all = this.bonus.value()?.esMatches ?? [];
    const favorites = this.favStarOn() ? this.favorites.getFavoritePMIds() : null;
    return favorites ? all.filter(({ id }) => favorites.has(id)) : all;
  });

  private readonly prematch = inject(PrematchService);
  private readonly favorites = inject(FavoriteService);
  protected readonly analytics = inject(GoogleAnalyticsHelperService);

  protected updateSelectedSport(sport: string | null): void {
    this.analytics.reportFilteredList(Ga4ProductList.BONUS, sport);
    if (sport === this.selectedSport()) this.bonus.reload();
    this.selectedSport.set(sport);
    this.sports.reload();
  }

  protected updateShowFavorite(on: boolean): void {
    this.favStarOn.set(on);
    if (on) return;
    this.bonus.reload();
    this.sports.reload();
  }
}

export const BonusOfferPageModule: Routes = [{ path: '', component: BonusOffer }];
