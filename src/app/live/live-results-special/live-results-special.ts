import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { ViewTypeService } from '../../core/view-type/view-type-service';
import type { LiveHeader, LiveResult } from '../../offer-data/live/live-records';
import { SkinElements } from '../../shared-ui/skin-elements';
import { scoreBoard } from './score-board';

/** Score board of a running match in the layout of its sport: halves, periods, sets or maps. */
@Component({
  selector: 'qz-live-results-special',
  imports: [SkinElements, NgTemplateOutlet, TranslatePipe],
  templateUrl: './live-results-special.html',
  styleUrl: './live-results-special.css',
})
export class LiveResultsSpecial {
  readonly liveMatch = input.required<LiveHeader>();
  readonly liveResults = input<LiveResult | null>();
  readonly sport = input.required<string>();

  protected readonly viewType = inject(ViewTypeService).viewType;
  protected readonly board = computed(() => {
    const result = this.liveResults();
    return result ? scoreBoard(this.sport(), result) : null;
  });
  protected readonly sides = ['home', 'away'] as const;
}
