import { Component, inject, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { debounceTime, filter } from 'rxjs';
import { SearchService } from '../../../offer-data/search/search-service';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import { NavService } from '../../../routing/nav-service';
import { LeftMenuTopPrematch } from '../left-menu-top-prematch/left-menu-top-prematch';
import { OfferTree } from '../offer-tree/offer-tree';
import { SearchField } from '../search-field/search-field';

/** In ms. Waits for the page transition to the search page. */
const FOCUS_DELAY = 500;

/** Left menu of the pre-match pages: search, special offers and all sports. */
@Component({
  selector: 'qz-left-menu-prematch',
  imports: [LeftMenuTopPrematch, OfferTree, SearchField],
  template: `
    <qz-search-field [(text)]="text" (click)="openSearch()" (typed)="find($event)" />
    <nav>
      <qz-left-menu-top-prematch [currentUrl]="currentUrl()" />
      <qz-offer-tree />
    </nav>
  `,
  styles: `
    qz-offer-tree {
      display: block;
      margin-top: var(--qz-space-2);
      border-top: 1px solid var(--qz-line);
    }
  `,
})
export class LeftMenuPrematch {
  protected readonly text = signal('');
  protected readonly currentUrl = signal('');
  private readonly search = inject(SearchService);
  private readonly navigation = inject(NavService);
  private readonly nav = inject(NavController);
  private readonly router = inject(Router);
  private readonly field = viewChild.required(SearchField);
  private lastSearchText = '';

  constructor() {
    const routeChanges = this.navigation.getCurrentRouteUrlAsObservable();
    routeChanges.pipe(takeUntilDestroyed()).subscribe(({ currentRoute }) => {
      this.currentUrl.set(currentRoute);
      if (this.isSearchPage()) return this.repeatSearch();
      this.text.set('');
      this.search.clearSearch();
    });
    routeChanges
      .pipe(
        debounceTime(FOCUS_DELAY),
        filter(() => this.isSearchPage()),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.field().focus());
  }

  protected openSearch(): void {
    if (!this.isSearchPage()) void this.nav.navigateForward(`/${AppNavigationRoutes.SEARCH}`);
  }

  /** Opens the search page here too, because users who reach the field with the keyboard never click it. */
  protected find(text: string): void {
    if (text) this.openSearch();
    this.lastSearchText = text;
    this.search.onSearchTermChange(text);
  }

  /** The page misses results that arrive before it has opened, and has discarded its old ones when it closed. */
  private repeatSearch(): void {
    const isBackNavigation = this.router.lastSuccessfulNavigation()?.trigger === 'popstate';
    const text = this.text() || (isBackNavigation ? this.lastSearchText : '');
    if (text) this.search.onSearchTermChange(text);
  }

  private isSearchPage(): boolean {
    return this.navigation.isCurrentRoute(AppNavigationRoutes.SEARCH);
  }
}
