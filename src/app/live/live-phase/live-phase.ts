import { Component, computed, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { LiveMessageProcessorService } from '../../offer-data/live/live-message-processor-service';
import { phaseLabel, remainingTime } from '../../offer-data/live/live-phase';

/** Feeds that go on counting the minutes of football through extra time. */
const COUNTS_EXTRA_TIME = /^(BG|BR)/;

/** Where a running match stands: its minute or phase and the time left, or else its kick-off. */
@Component({
  selector: 'qz-live-phase',
  imports: [TranslatePipe],
  template: `
    <!-- texts: match_live_status.* -->
    {{ label() | translate }} {{ remaining() }}
  `,
  styles: `
    :host {
      font-variant-numeric: tabular-nums;
      white-space: nowrap;
    }
  `,
})
export class LivePhase {
  readonly matchCode = input.required<number>();
  readonly sport = input.required<string>();
  readonly kickOffTime = input.required<number | string>();

  protected readonly label = computed(() => {
    const result = this.result();
    if (!result) return phaseLabel('NOT_STARTED', null, this.kickOffTime(), this.sport());
    const { phase, currentMinute: minute } = result;
    if (phase === 'EXTRATIME' && this.countsExtraTime()) return minute == null ? '' : `${minute}'`;
    return phaseLabel(phase, minute, this.kickOffTime(), this.sport());
  });
  protected readonly remaining = computed(() => {
    const result = this.result();
    return remainingTime(
      this.sport(),
      result?.phase,
      result?.remainingPeriodTime,
      result?.currentPhaseMinute,
    );
  });

  private readonly live = inject(LiveMessageProcessorService);
  private readonly result = computed(() => this.live.getLiveResults(this.matchCode()));
  private readonly countsExtraTime = computed(() => {
    const header = this.live.getLiveHeader(this.matchCode());
    return header?.sport === 'S' && COUNTS_EXTRA_TIME.test(header.externalId ?? '');
  });
}
