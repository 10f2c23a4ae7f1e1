import { Component, computed, inject, input } from '@angular/core';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { OverlayService } from '../../../core/overlays/overlay-service';
import { CurrencyFormatPipe } from '../../../core/pipes/currency-format-pipe';
import { NumberFormatPipe } from '../../../core/pipes/number-format-pipe';
import { AppSettings } from '../../../core/settings/app-settings';
import type { ITicket } from '../played-ticket';
import { type AmountRow, stakeRows, winRows } from '../amount-rows';

const HIGHEST_ODD = 1_000_000;
const TAXED_EDITION = 'kormk';

/** The amounts of a played ticket: the stake, and the win or the possible win. */
@Component({
  selector: 'qz-ticket-amounts',
  imports: [TranslatePipe],
  template: `
    <dl>
      @for (row of stake(); track $index) {
        <div>
          <dt>
            @if (row.label === 'profile_t_history.payin_bonus') {
              <button type="button" class="qz-link-button" (click)="explainPayinBonus()">
                {{ row.label | translate }}:
              </button>
            } @else if (row.label) {
              {{ row.label | translate }}:
            } @else {
              Bonus{{ row.percent === undefined ? '' : '(' + row.percent + '%)' }}:
            }
          </dt>
          <dd [class.auth-ticket-value-changed]="row.isStake && isStakeChanged()">{{ textOf(row) }}</dd>
        </div>
      }
    </dl>
    <dl class="wins">
      @for (row of win(); track $index) {
        <div class="played-ticket-win">
          <dt>{{ row.label! | translate }}{{ row.label!.startsWith('profile_t_history.win') ? ':' : '' }}</dt>
          <dd>{{ textOf(row) }}</dd>
        </div>
      }
    </dl>
  `,
  styleUrl: './ticket-amounts.css',
})
export class TicketAmounts {
  readonly ticket = input.required<ITicket>();
  readonly isAuth = input(false);
  readonly isStakeChanged = input(false);

  protected readonly stake = computed(() => stakeRows(this.ticket(), this.withWinTax));
  protected readonly win = computed(() => winRows(this.ticket(), this.withWinTax, this.isAuth()));
  private readonly withWinTax = inject(AppSettings).properties?.instanceCode === TAXED_EDITION;
  private readonly money = inject(CurrencyFormatPipe);
  private readonly number = inject(NumberFormatPipe);
  private readonly overlays = inject(OverlayService);
  private readonly translate = inject(TranslateService);

  protected textOf({ unit, value }: AmountRow): string {
    if (unit === 'money') return this.money.transform(value);
    if (unit === 'plain') return String(value ?? '');
    const isTooLong = Number(value) > HIGHEST_ODD;
    return isTooLong ? `> ${this.number.transform(HIGHEST_ODD)}` : this.number.transform(value);
  }

  protected explainPayinBonus(): void {
    void this.overlays.alert({
      header: this.translate.instant('global.info'),
      message: this.translate.instant('app_bonus.info'),
    });
  }
}
