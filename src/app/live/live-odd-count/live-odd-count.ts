import { Component, computed, inject, input } from '@angular/core';
import { LiveMessageProcessorService } from '../../offer-data/live/live-message-processor-service';
import { isUsableOdd } from '../../offer-data/live/live-odds-map';

/** Shows how many more odds the match page has than the row, or a lock while the match is stopped. */
@Component({
  selector: 'qz-live-odd-count',
  template: `
    @if (liveStatus() === 'STOPPED') {
      <span class="icon-lock icon-default-s" aria-hidden="true"></span>
    } @else if (count() > 0) {
      +{{ count() }}
    }
  `,
  styles: ':host { color: var(--qz-link); font-weight: 700; }',
})
export class LiveOddCount {
  /** The tip types that the match page shows. */
  readonly tipTypesBP = input.required<ReadonlySet<number>>();
  readonly displayedOddCount = input(0);
  readonly matchCode = input.required<number>();
  readonly liveStatus = input<string>();

  protected readonly count = computed(() => {
    const odds = this.live.getLiveBetMap(this.matchCode());
    let open = -this.displayedOddCount();
    for (const tipType of this.tipTypesBP()) {
      for (const odd of odds?.get(String(tipType))?.values() ?? []) if (isUsableOdd(odd)) open++;
    }
    return open;
  });
  private readonly live = inject(LiveMessageProcessorService);
}
