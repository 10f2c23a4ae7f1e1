import { Component, type OnDestroy, inject, viewChild } from '@angular/core';
import { ActivatedRoute, Router, type Routes } from '@angular/router';
import { Page } from '../../chrome/page/page';
import { LiveFilterService } from '../../offer-data/filters/live-filter-service';
import { isLeavingLiveOffer } from '../leaving-live-offer';
import { LiveMatchSpecialContainer } from './live-match-special-container/live-match-special-container';

/** Page of a running match. Resets the filters of the live list only if the user leaves the live offer. */
@Component({
  selector: 'qz-live-match-special',
  imports: [LiveMatchSpecialContainer, Page],
  template: `
    <qz-page showBack>
      <qz-live-match-special-container [matchCode]="matchCode" />
    </qz-page>
  `,
})
export class LiveMatchSpecialPage implements OnDestroy {
  protected readonly matchCode = inject(ActivatedRoute).snapshot.paramMap.get('matchCode') ?? '';

  private readonly container = viewChild.required(LiveMatchSpecialContainer);
  private readonly filters = inject(LiveFilterService);
  private readonly router = inject(Router);

  ionViewWillLeave(): void {
    this.container().cleanupResources();
  }

  ngOnDestroy(): void {
    if (isLeavingLiveOffer(this.router)) this.filters.resetAllFilters();
  }
}

export const LiveMatchSpecialModule: Routes = [{ path: '', component: LiveMatchSpecialPage }];
