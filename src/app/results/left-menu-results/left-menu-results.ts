/*
 * Turns the streams of the results handler into signals for the template, and sends a typed search
 * back to the handler. The handler owns the filters, while this class keeps only the text in the
 * search field. The signals are created from `handler`, and `text` starts with the value of
 * `query`, so the order of the fields matters.
 */
import { Component, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslationsService } from '../../core/texts/translations-service';
import { SearchField } from '../../layouts/left-menu/search-field/search-field';
import { FavoriteSwitch } from '../../offer-view/favorite-switch/favorite-switch';
import { LoadingSpinner } from '../../shared-ui/loading-spinner/loading-spinner';
import { favoritesOnly } from '../favorites-only';
import { ResultsDateFilter } from '../results-date-filter/results-date-filter';
import { ResultsHandlerService } from '../results-handler-service';

/** Left column of the results on a desktop, with all filters of the list. */
@Component({
  selector: 'qz-left-menu-results',
  imports: [FavoriteSwitch, LoadingSpinner, ResultsDateFilter, SearchField],
  templateUrl: './left-menu-results.html',
  styleUrl: './left-menu-results.css',
})
export class LeftMenuResults {
  protected readonly handler = inject(ResultsHandlerService);
  private readonly translations = inject(TranslationsService);

  protected readonly showFavorite = favoritesOnly();
  protected readonly showBusy = toSignal(this.handler.getShowBusyAsObservable());
  protected readonly dateFilter = toSignal(this.handler.getDateFilterAsObservable(), {
    initialValue: [],
    // Treats each emission as a change, so the view updates even if the same array is emitted
    // again.
    equal: () => false,
  });
  protected readonly sports = toSignal(this.handler.getSportsAsObservable(), { initialValue: [] });
  protected readonly selectedSport = toSignal(this.handler.getSelectedSportAsObservable());
  protected readonly resultsMap = toSignal(this.handler.getResultMapAsObservable());
  protected readonly query = toSignal(this.handler.getQueryStringAsObservable());
  /**
   * Text of the search field. It is cleared on focus, but the search stays active until the user types another
   * one.
   */
  protected readonly text = signal(this.query() ?? '');

  /**
   * Looks the name up at each call instead of storing it, so a name that loads later can still
   * appear.
   */
  protected getSportName(code: string): string {
    return this.translations.getSportName(code);
  }

  /**
   * Only trailing spaces are dropped: "home " searches for "home", and a text of nothing but
   * spaces becomes null, which stands for no search.
   */
  protected onSearchTermChange(text: string): void {
    this.handler.updateQueryString(text.trimEnd() || null);
  }

  /** Shows the active search again. */
  protected restoreSearchText(): void {
    this.text.set(this.query() ?? '');
  }
}
