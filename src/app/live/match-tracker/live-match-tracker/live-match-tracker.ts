import { Component, input } from '@angular/core';
import type { LiveHeader } from '../../../offer-data/live/live-records';
import { ExeLmt } from '../exe-lmt/exe-lmt';
import type { LmtProvider } from '../lmt-facade-service';

/** The place of a match's tracker: one provider's widgets are put into it, the other's frames stand in it. */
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
