/*
 * Loads the super matches once the page is created and draws a row for each. Without rows, the
 * template chooses between three states in a fixed order: placeholders while loading, then a
 * failure with a retry, and only then the message that there are no matches. Scrolling to the end
 * is passed to the analytics.
 */
import { Component, inject } from '@angular/core';
import type { Routes } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { GoogleAnalyticsHelperService } from '../../analytics/google-analytics-helper-service';
import { Page } from '../../chrome/page/page';
import { PrematchService } from '../../offer-data/prematch/prematch-service';
import { offerList } from '../../offer-view/offer-list';
import { EmptyState } from '../../shared-ui/empty-state/empty-state';
import { Failure } from '../../shared-ui/failure/failure';
import { SkinElements } from '../../shared-ui/skin-elements';
import { SkeletonRows } from '../../shared-ui/skeleton-rows/skeleton-rows';
import { SuperMatchTop } from './super-match-top/super-match-top';

/** List of super matches, which have duels between their players. Each has its own page. */
@Component({
  selector: 'qz-super-offer',
  imports: [EmptyState, Failure, SkinElements, Page, SkeletonRows, SuperMatchTop, TranslatePipe],
  template: `
    <qz-page
      showBack
      [title]="'l_title.super_match' | translate"
      (scrollEnd)="analytics.setScrollEventSubject()"
    >
      <qz-super-container>
        @for (match of offer.value()?.esMatches; track match.id) {
          <qz-super-match-top [esMatch]="match" [matchIndexFromList]="$index" />
        } @empty {
          @if (offer.isLoading()) {
            <qz-skeleton-rows />
          } @else if (offer.hasFailed()) {
            <qz-failure message="offer.failed" (retry)="offer.reload()" />
          } @else {
            <qz-empty-state [message]="'message.no_matches' | translate" />
          }
        }
      </qz-super-container>
    </qz-page>
  `,
})
export class SuperOffer {
  /**
   * Declared before the list, whose loader uses it.
   */
  private readonly prematch = inject(PrematchService);
  protected readonly analytics = inject(GoogleAnalyticsHelperService);
  /**
   * Its value can be undefined before the first answer, and the template then falls into the same
   * branch as for an empty list. The loading and failure checks must therefore come before the
   * empty message, or the page would claim that there are no matches while they still load. The
   * retry runs through the same object.
   */
  protected readonly offer = offerList('super', () => this.prematch.getOfferSuperMatches());
}

export const SuperOfferPageModule: Routes = [{ path: '', component: SuperOffer }];
