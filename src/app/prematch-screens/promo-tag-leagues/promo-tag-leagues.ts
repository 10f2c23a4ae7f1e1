/*
 * Shows the leagues of the tag in the route, under a title built from the tag's name and the
 * current time filter. The title follows the names and the filter as they change, while the list
 * is tied to visits: each entry puts a single new visit in the signal, and the template builds one
 * list for it.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute, type Routes } from '@angular/router';
import { GoogleAnalyticsHelperService } from '../../analytics/google-analytics-helper-service';
import { Page } from '../../chrome/page/page';
import { TranslationsService } from '../../core/texts/translations-service';
import { FilterParamsService } from '../../offer-data/filters/filter-params-service';
import { LeaguesList } from '../leagues-list/leagues-list';
import { titleWithTime } from '../title-with-time';

/** Leagues of all sports that the operator promotes under one tag. */
@Component({
  selector: 'qz-promo-tag-leagues',
  imports: [LeaguesList, Page],
  template: `
    <qz-page showBack [title]="title()" (scrollEnd)="analytics.setScrollEventSubject()">
      @for (visit of visits(); track visit) {
        <qz-leagues-list [tagId]="tagId" />
      }
    </qz-page>
  `,
})
export class PromoTagLeagues {
  protected readonly tagId = inject(ActivatedRoute).snapshot.params['tag'] as string;
  protected readonly title = computed(() => {
    // The value is not used. Reading it makes the title compute again when the names arrive; a tag
    // without a name is shown as it is.
    this.names();
    return titleWithTime(this.translations.promoTagMap[this.tagId] ?? this.tagId, this.filter());
  });
  /** Every visit creates a new list, which uses the current time filter. */
  protected readonly visits = signal<readonly Date[]>([]);

  private readonly translations = inject(TranslationsService);
  protected readonly analytics = inject(GoogleAnalyticsHelperService);
  /**
   * With this comparison, even a repeated equal value counts as a change and refreshes the title.
   */
  private readonly names = toSignal(this.translations.isPromoDataReady(), { equal: () => false });
  /**
   * Throws on creation unless the filter emits at once on subscription, so the title never sees an
   * undefined filter.
   */
  private readonly filter = toSignal(inject(FilterParamsService).currentFilter, { requireSync: true });

  ionViewWillEnter(): void {
    // The template tracks visits by identity, so a new Date object discards the old list even
    // within the same millisecond.
    this.visits.set([new Date()]);
  }
}

export const PromoTagLeaguesPageModule: Routes = [{ path: '', component: PromoTagLeagues }];
