import { Component, computed, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { LiveMessageProcessorService } from '../../offer-data/live/live-message-processor-service';
import { phaseLabel, remainingTime } from '../../offer-data/live/live-phase';

/** Feeds that continue to count the minutes of football matches in extra time. */
const COUNTS_EXTRA_TIME = /^(BG|BR)/;

/**
 * Shows the minute or phase of a running match and the remaining time, or the kick-off time if it hasn't
 * started.
 */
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
