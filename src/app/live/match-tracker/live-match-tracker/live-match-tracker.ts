import { Component, input } from '@angular/core';
import type { LiveHeader } from '../../../offer-data/live/live-records';
import { ExeLmt } from '../exe-lmt/exe-lmt';
import type { LmtProvider } from '../lmt-facade-service';

/** Container of the match tracker. One provider adds its widgets to it, the other one is shown in iframes. */
@Component({
  selector: 'qz-live-match-tracker',
  imports: [ExeLmt],
  templateUrl: './live-match-tracker.html',
  styleUrl: './live-match-tracker.css',
})
export class LiveMatchTracker {
  readonly liveMatch = input.required<LiveHeader>();
  readonly showLmtByProvider = input<LmtProvider | null>();
}
