import { DatePipe } from '@angular/common';
import { Component, computed, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { ContestTicket } from '../contest-ticket/contest-ticket';
import type { Contest, RankList } from '../contest-service';

/** Shows the ranking of the current round. */
@Component({
  selector: 'qz-contest-rank-list',
  imports: [ContestTicket, DatePipe, TranslatePipe],
  template: `
    @if (rankList().contestRound; as round) {
      <h2>
        {{
          'contest.promo_title_info'
            | translate
              : {
                  round: round.contestRound,
                  fromDate: round.roundStartTime | date: 'dd.MM. HH:mm',
                  toDate: round.roundEndTime | date: 'dd.MM. HH:mm',
                }
        }}
      </h2>
    }
    @for (entry of rows(); track entry.ticketCode) {
      <qz-contest-ticket [entry]="entry">
        <span class="rank" [class.first]="entry.rank <= 3">{{ entry.rank }}</span>
      </qz-contest-ticket>
    }
  `,
  styleUrl: './contest-rank-list.css',
})
export class ContestRankList {
  readonly contest = input.required<Contest>();
  readonly rankList = input.required<RankList>();

  protected readonly rows = computed(() =>
    this.rankList().rankListItems.slice(0, this.contest().maxRankCount),
  );
}
