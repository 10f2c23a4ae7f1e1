import { DatePipe } from '@angular/common';
import { Component, computed, inject, input } from '@angular/core';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { CurrencyFormatPipe } from '../../../core/pipes/currency-format-pipe';
import '../../../core/texts/locales';
import { ModalHeader } from '../../../shared-ui/modal-header/modal-header';
import { UserDialogs } from '../../../shared-ui/user-dialogs';
import { type PinPokerTournament, getGameType } from '../poker-details';

/** Dialog with the conditions of a tournament and a button that opens the poker room. */
@Component({
  selector: 'qz-poker-tournament-details',
  imports: [DatePipe, ModalHeader, TranslatePipe],
  templateUrl: './tournament-details.html',
  styleUrl: './tournament-details.css',
})
export class TournamentDetails {
  readonly tournament = input.required<PinPokerTournament>();
  /** Opens the poker room, like the button on its page. */
  readonly playNow = input.required<() => void>();

  private readonly currency = inject(CurrencyFormatPipe);
  private readonly dialogs = inject(UserDialogs);
  private readonly translate = inject(TranslateService);

  protected readonly language = this.translate.getCurrentLang() ?? undefined;
  protected readonly getGameType = getGameType;
  protected readonly payIn = computed(() => {
    const { buyin, entryfee } = this.tournament();
    return this.formatAmounts(buyin, entryfee) || ' - ';
  });
  protected readonly condition = computed(() => {
    const { minrake, minhandsplayed } = this.tournament();
    const conditions = [
      minrake > 0 &&
        `${this.translate.instant('poker_tournament_min_rake')}\u00a0${this.formatAmounts(minrake)}`,
      minhandsplayed > 0 &&
        `${this.translate.instant('poker_tournament_min_handplayed')}\u00a0${minhandsplayed}`,
    ];
    return conditions.filter(Boolean).join(',\u00a0') || ' - ';
  });

  /** Formats amounts in hundredths, joined by "+". Amounts of 0 are left out. */
  protected formatAmounts(...amounts: readonly number[]): string {
    const given = amounts.filter((amount) => amount > 0);
    return given.map((amount) => this.currency.transform(amount / 100)).join(' + ');
  }

  protected openPoker(): void {
    this.dismissModal();
    this.playNow()();
  }

  protected dismissModal(): void {
    void this.dialogs.close('pokerTournament');
  }
}
