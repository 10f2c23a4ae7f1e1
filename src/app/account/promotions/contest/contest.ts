import { Component, computed, inject, input } from '@angular/core';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { InAppBrowserService } from '../../../core/device/in-app-browser-service';
import { addressInLanguage } from '../../../core/texts/address-in-language';
import { ContestTicket } from '../contest-ticket/contest-ticket';
import type { Contest as ContestRecord, WinnersList } from '../contest-service';
import { sortContest } from '../sort-contest';

/** Shows a contest with its rules and latest winners. */
@Component({
  selector: 'qz-contest',
  imports: [ContestTicket, TranslatePipe],
  template: `
    <img alt="" [src]="contest().imageExternalUrl" />
    <button type="button" class="qz-button" (click)="openRules()">
      {{ 'header.submenu_rules' | translate }}
    </button>
    <section>
      <h2>{{ 'contest.winners_info' | translate }}</h2>
      @for (winner of winners(); track $index) {
        <qz-contest-ticket [entry]="winner">
          <small>{{ 'contest_round' | translate }} {{ winner.contestRound }}</small>
        </qz-contest-ticket>
      } @empty {
        <p>{{ 'global.no_data' | translate }}</p>
      }
    </section>
  `,
  styleUrl: './contest.css',
})
export class Contest {
  readonly contest = input.required<ContestRecord>();
  readonly winnersList = input<WinnersList>();

  private readonly browser = inject(InAppBrowserService);
  private readonly translate = inject(TranslateService);

  /** The first winners of the platform's list, sorted with the latest round on top. */
  protected readonly winners = computed(() => {
    const shown = (this.winnersList()?.rankListItems ?? []).slice(0, this.contest().maxWinningCount);
    return sortContest(shown, 'contestRound', 'rank');
  });

  protected openRules(): void {
    const language = this.translate.getCurrentLang() ?? '';
    const address = addressInLanguage(this.contest().templateExternalUrl, language);
    void this.browser.openExternalLinkInModal(address);
  }
}
