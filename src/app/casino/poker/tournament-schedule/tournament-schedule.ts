import { DatePipe } from '@angular/common';
import { Component, inject, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { UserDialogs } from '../../../shared-ui/user-dialogs';
import type { PinPokerTournament } from '../poker-details';

/** Lists the tournaments that the user can still enter. A tap opens the details. */
@Component({
  selector: 'qz-poker-tournament-schedule',
  imports: [DatePipe, TranslatePipe],
  templateUrl: './tournament-schedule.html',
  styleUrl: './tournament-schedule.css',
})
export class TournamentSchedule {
  readonly tournaments = input<readonly PinPokerTournament[] | null>();
  readonly playNow = output<void>();

  private readonly dialogs = inject(UserDialogs);

  protected async openTournamentDetails(tournament: PinPokerTournament): Promise<void> {
    await this.dialogs.open('pokerTournament', async () => {
      const { TournamentDetails } = await import('bundles/casino');
      const componentProps = { tournament, playNow: () => this.playNow.emit() };
      return { component: TournamentDetails, componentProps };
    });
  }
}
