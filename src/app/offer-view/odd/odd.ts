import { Component, computed, inject, input } from '@angular/core';
import { VibrationService } from '../../core/device/vibration-service';
import { OddPipe } from '../../core/pipes/odd-pipe';
import type { BetPickGroup } from '../../offer-data/catalogue/bet-pick-catalogue';
import { BetPickService } from '../../offer-data/catalogue/bet-pick-service';
import { PrematchBetService } from '../../offer-data/odds/prematch-bet-service';
import { NO_LINE } from '../../offer-data/odds/special-value';
import type { EsMatch } from '../../offer-data/prematch/es-match';
import { TicketService } from '../../tickets/ticket-service';

const TAP_VIBRATION = 30;
/** Captions with at least this many characters may be truncated. */
const LONG_CAPTION_LENGTH = 6;

/** Button for one outcome of a pre-match market. A tap adds it to the slip, a second tap removes it. */
@Component({
  selector: 'qz-odd',
  imports: [OddPipe],
  template: `
    <button
      type="button"
      class="odd-btn"
      [class.active-odd]="isActive()"
      [class.closed]="!(oddValue()! > 1)"
      [title]="label()"
      [attr.aria-pressed]="isActive()"
      (click)="tap($event)"
    >
      <small [class.short]="caption().length < LONG_CAPTION_LENGTH">{{ caption() }}</small>
      <b>{{ oddValue() | odd }}</b>
    </button>
  `,
  styles: ':host { display: flex; flex: 1; min-width: 0; }',
})
export class Odd {
  readonly oddValue = input<number | null>();
  readonly sport = input.required<string>();
  readonly matchCode = input.required<number>();
  readonly match = input.required<EsMatch>();
  readonly tipTypeCode = input.required<number>();
  /** Key of the line; missing or "NULL" if there is none. */
  readonly specValue = input<string | null>();
  readonly showSpecVal = input(true);
  readonly showCaption = input(true);
  readonly displaySpecifiers = input<string | null>();
  readonly betPickGroup = input<BetPickGroup | null>();
  readonly matchListCategory = input<string | null>();
  readonly matchIndexFromList = input<number | null>();

  protected readonly LONG_CAPTION_LENGTH = LONG_CAPTION_LENGTH;
  protected readonly isActive = computed(() =>
    this.tickets.hasTipTypeForMatch(this.matchCode(), this.tipTypeCode(), this.specValue()),
  );
  protected readonly label = computed(() => this.text(this.pick()?.label));
  protected readonly caption = computed(() => {
    // Don't show the line twice if both texts are the same.
    const isRedundant = !this.specValue() || this.specValue() === this.displaySpecifiers();
    const line = this.showSpecVal() && !isRedundant ? ` (${this.specValue()})` : '';
    const specifiers = this.displaySpecifiers() ? ` (${this.displaySpecifiers()}) ` : '';
    return this.text(this.pick()?.caption) + line + specifiers;
  });
  private readonly pick = computed(() => {
    this.betPicks.version();
    return this.betPicks.getBetPickByKey(`${this.tipTypeCode()}_${this.sport()}`, this.betPickGroup()?.id);
  });
  private readonly tickets = inject(TicketService);
  private readonly betPicks = inject(BetPickService);
  private readonly captions = inject(PrematchBetService);
  private readonly vibration = inject(VibrationService);

  /** Stops the event, because the button may be inside an element that opens another page. */
  protected tap(event: Event): void {
    event.stopPropagation();
    this.tickets.addPrematchTipToTicket(
      this.tipTypeCode(),
      this.oddValue() ?? null,
      this.specValue() || NO_LINE,
      this.match(),
      true,
      this.betPickGroup(),
      {
        matchListCategory: this.matchListCategory() ?? undefined,
        matchIndexFromList: this.matchIndexFromList() ?? 0,
      },
    );
    this.vibration.vibrateCustom(TAP_VIBRATION);
  }

  private text(template: string | undefined): string {
    const { home, away, leagueName } = this.match();
    const line = this.specValue() || '1';
    return this.captions.getBetPickOrGroupName(template, line, home, away, leagueName) ?? '';
  }
}
