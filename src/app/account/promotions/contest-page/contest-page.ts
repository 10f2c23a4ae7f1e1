import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import type { Routes } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { Page } from '../../../chrome/page/page';
import { EmptyState } from '../../../shared-ui/empty-state/empty-state';
import { Failure } from '../../../shared-ui/failure/failure';
import { SkeletonRows } from '../../../shared-ui/skeleton-rows/skeleton-rows';
import { Contest } from '../contest/contest';
import { ContestRankList } from '../contest-rank-list/contest-rank-list';
import { ContestService } from '../contest-service';

/** Shows the operator's contests, in which the best tickets of a round win. */
@Component({
  selector: 'qz-contest-page',
  imports: [Contest, ContestRankList, EmptyState, Failure, Page, SkeletonRows, TranslatePipe],
  template: `
    <qz-page showBack [title]="'title.prize_contest' | translate">
      @for (contest of contests(); track contest.code) {
        <article>
          @if (winners()?.[contest.code]; as list) {
            <qz-contest [contest]="contest" [winnersList]="list" />
          }
          @if (rankLists()?.[contest.code]; as list) {
            <qz-contest-rank-list [contest]="contest" [rankList]="list" />
          }
        </article>
      }
      @if (!(contests() && winners() && rankLists())) {
        @if (service.state() === 'failed') {
          <qz-failure (retry)="service.pollContestDataLegacy()" />
        } @else if (service.state() === 'loaded' && !contests()) {
          <qz-empty-state [message]="'global.no_data' | translate" />
        } @else {
          <qz-skeleton-rows />
        }
      }
    </qz-page>
  `,
  styleUrl: './contest-page.css',
})
export class ContestPage {
  protected readonly service = inject(ContestService);
  protected readonly contests = toSignal(this.service.getContestListObservable());
  protected readonly winners = toSignal(this.service.getContestWinnersMapObservableLegacy());
  protected readonly rankLists = toSignal(this.service.getContestRankListMapObservableLegacy());

  constructor() {
    this.service.pollContestDataLegacy();
  }
}

export const ContestPageModule: Routes = [{ path: '', component: ContestPage }];
