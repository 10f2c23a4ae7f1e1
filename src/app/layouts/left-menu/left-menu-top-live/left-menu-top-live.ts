import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { LiveFilterBar } from '../../../live/live-filter/live-filter';
import { LiveFilter, LiveFilterService } from '../../../offer-data/filters/live-filter-service';
import { LiveMessageProcessorService } from '../../../offer-data/live/live-message-processor-service';

/** Filter of the live offer. Hidden until the offer is loaded. */
@Component({
  selector: 'qz-left-menu-top-live',
  imports: [LiveFilterBar],
  template: `
    @if (live.isLiveOfferReady()) {
      <qz-live-filter [selectedFilter]="filter()" />
    }
  `,
  styles: `
    :host {
      display: block;
      padding: 0 var(--qz-space-3) var(--qz-space-2);
    }
  `,
})
export class LeftMenuTopLive {
  protected readonly live = inject(LiveMessageProcessorService);
  protected readonly filter = toSignal(inject(LiveFilterService).getSelectedLiveFilterAsObservable(), {
    initialValue: LiveFilter.ALL,
  });
}
