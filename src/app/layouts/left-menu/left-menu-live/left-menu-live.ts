import { Component, inject, linkedSignal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { LiveFilterService } from '../../../offer-data/filters/live-filter-service';
import { LeftMenuTopLive } from '../left-menu-top-live/left-menu-top-live';
import { LiveOfferTree } from '../live-offer-tree/live-offer-tree';
import { SearchField } from '../search-field/search-field';

/** Left menu of the live pages: search, filters and sports. */
@Component({
  selector: 'qz-left-menu-live',
  imports: [LeftMenuTopLive, LiveOfferTree, SearchField],
  template: `
    <qz-search-field [(text)]="queryString" (typed)="filters.searchTerm($event.trim())" />
    <qz-left-menu-top-live />
    <nav><qz-live-offer-tree /></nav>
  `,
})
export class LeftMenuLive {
  protected readonly filters = inject(LiveFilterService);
  private readonly term = toSignal(this.filters.getSearchTermAsObservable());
  protected readonly queryString = linkedSignal(() => this.term() ?? '');
}
