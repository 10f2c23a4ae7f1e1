/*
 * Connects the search service with the result page: results, the loading state and the last failed
 * term arrive as signals, and retrying, scanning and closing go back to the service as calls. The
 * term itself is not kept here. The scanner is offered on phones only while there is no result and
 * its script has loaded.
 */
import { Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { UpperCasePipe } from '@angular/common';
import type { Routes } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslatePipe } from '@ngx-translate/core';
import { Ga4ListCategory } from '../../analytics/ga4-item';
import { GoogleAnalyticsHelperService } from '../../analytics/google-analytics-helper-service';
import { Page } from '../../chrome/page/page';
import { ViewTypeService } from '../../core/view-type/view-type-service';
import { SearchService } from '../../offer-data/search/search-service';
import { MatchList } from '../../offer-view/match-list/match-list';
import { AppNavigationRoutes } from '../../routing/named-routes';
import { SkinElements } from '../../shared-ui/skin-elements';
import { SearchBar } from '../search-bar/search-bar';
import { SnapOddsService } from '../snap-odds-service';

/** Finds matches by name or by match code. On a desktop, the search field is in the left menu. */
@Component({
  selector: 'qz-search',
  imports: [MatchList, SkinElements, Page, SearchBar, TranslatePipe, UpperCasePipe],
  templateUrl: './search.html',
  styleUrl: './search.css',
})
export class Search {
  protected readonly category = Ga4ListCategory.SEARCH;
  protected readonly viewType = inject(ViewTypeService).viewType;
  /**
   * Must stay above the three signals below, because their initializers already use it.
   */
  private readonly search = inject(SearchService);
  /**
   * Undefined until the service first emits, which the scanner's condition treats like having no
   * result.
   */
  protected readonly searchResult = toSignal(this.search.getSearchResultAsObservable());
  protected readonly loading = toSignal(this.search.getLoadingAsObservable(), { initialValue: false });
  protected readonly failedTerm = toSignal(this.search.getFailedTermAsObservable());
  /** The page of the scanner exists only for phones. */
  protected readonly isScannerOffered = computed(
    () =>
      this.viewType() === 'MOBILE' &&
      this.scanner.isEnabled() &&
      !!this.isScannerReady() &&
      !this.searchResult(),
  );

  private readonly scanner = inject(SnapOddsService);
  /**
   * Undefined until the script has loaded. The service replays its signal, so a page opened later
   * gets true at once.
   */
  private readonly isScannerReady = toSignal(this.scanner.isReadyAsObservable());
  protected readonly analytics = inject(GoogleAnalyticsHelperService);
  private readonly nav = inject(NavController);

  protected retrySearch(): void {
    // Takes the same way as typing in the search field, with the term that failed.
    this.search.onSearchTermChange(this.failedTerm());
  }

  protected openScanner(): void {
    // The search is cleared before the page changes, here and on closing, so that the old search
    // is not left in the service.
    this.search.clearSearch();
    void this.nav.navigateForward(`/${AppNavigationRoutes.SNAP_ODDS}`);
  }

  protected close(): void {
    this.search.clearSearch();
    // Returns to the previous page in the history, unlike the close button of the search bar,
    // which leads home.
    this.nav.back();
  }
}

export const SearchPageModule: Routes = [{ path: '', component: Search }];
