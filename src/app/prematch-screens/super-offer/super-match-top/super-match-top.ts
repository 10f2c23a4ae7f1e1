/*
 * Draws one super match as a button that covers the whole row. The match and the category go to
 * the impression directive when the row is shown and to the analytics when it is tapped, so both
 * reports name the same list. A tap is reported first and then opens the page of the match.
 */
import { DatePipe } from '@angular/common';
import { Component, inject, input } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { Ga4ListCategory } from '../../../analytics/ga4-item';
import { GoogleAnalyticsHelperService } from '../../../analytics/google-analytics-helper-service';
import type { EsMatch } from '../../../offer-data/prematch/es-match';
import { ListImpression } from '../../../offer-view/list-impression';
import { fillRoute } from '../../../routing/fill-route';
import { AppNavigationRoutes } from '../../../routing/named-routes';

/** Row of a super match with its teams, league and time. The odds are on its own page. */
@Component({
  selector: 'qz-super-match-top',
  imports: [DatePipe, ListImpression],
  template: `
    <button type="button" [qzListImpression]="esMatch()" [category]="category()" (click)="open()">
      <span class="line">
        <span [class]="'icon-default-s sport-' + esMatch().sport" aria-hidden="true"></span>
        <span class="league">{{ esMatch().leagueName }}</span>
        <time>{{ esMatch().kickOffTime | date: 'dd.MM HH:mm' }}</time>
      </span>
      <strong>{{ esMatch().home }} - {{ esMatch().away }}</strong>
      <span class="icon-arrow-right" aria-hidden="true"></span>
    </button>
  `,
  styleUrl: './super-match-top.css',
})
export class SuperMatchTop {
  readonly esMatch = input.required<EsMatch>();
  /**
   * A list other than the super offer can pass its own category; otherwise this default applies.
   */
  readonly category = input<string>(Ga4ListCategory.SUPER_OFFER);
  /**
   * Counts from 0, as the super offer passes the loop's index: the third row reports 2.
   */
  readonly matchIndexFromList = input.required<number>();

  private readonly analytics = inject(GoogleAnalyticsHelperService);
  private readonly nav = inject(NavController);

  protected open(): void {
    // Read once, so that the report and the address concern the same match.
    const match = this.esMatch();
    this.analytics.reportChosenMatch(match, this.matchIndexFromList(), this.category());
    // The filled route has no leading slash. The one added below makes the address absolute,
    // whichever page the row is on.
    const address = fillRoute(AppNavigationRoutes.SUPER_MATCH_TOP, { esMatchId: match.id });
    void this.nav.navigateForward(`/${address}`);
  }
}
