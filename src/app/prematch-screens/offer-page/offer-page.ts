import { Component, computed, inject, signal, viewChild } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import type { Routes } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { Page } from '../../chrome/page/page';
import type { OfferFilter } from '../../core/offer/filter-parameters';
import { ViewTypeService } from '../../core/view-type/view-type-service';
import { FilterParamsService } from '../../offer-data/filters/filter-params-service';
import { CategoriesFilter } from '../../offer-view/categories-filter/categories-filter';
import { CategoriesList } from '../../offer-view/categories-list/categories-list';
import { OfferSpecials } from '../../offer-view/offer-specials/offer-specials';

/** Start page of the pre-match offer: its sports and promoted leagues, with a time filter. */
@Component({
  selector: 'qz-offer-page',
  imports: [CategoriesFilter, CategoriesList, OfferSpecials, Page, TranslatePipe],
  template: `
    <qz-page showBack [title]="'menu.offer' | translate">
      @if (viewType() === 'MOBILE') {
        <qz-categories-filter pageFilter (filterSelected)="selectedFilter.set($event)" />
      }
      <qz-offer-specials [filterParams]="filter()" />
      <qz-categories-list [filterParams]="filter()" />
    </qz-page>
  `,
})
export class OfferPage {
  protected readonly viewType = inject(ViewTypeService).viewType;
  protected readonly selectedFilter = signal<OfferFilter | undefined>(undefined);
  /** On a desktop, the time filter is in the left menu. */
  protected readonly filter = computed(() =>
    this.viewType() === 'MOBILE' ? this.selectedFilter() : this.current(),
  );

  private readonly current = toSignal(inject(FilterParamsService).currentFilter);
  private readonly bar = viewChild(CategoriesFilter);
  private isFirstEntry = true;

  /** Resets the time filter on the first visit. Later visits keep the user's selection. */
  ionViewWillEnter(): void {
    this.bar()?.loadFilterData(this.isFirstEntry);
    this.isFirstEntry = false;
  }
}

export const OfferPageModule: Routes = [{ path: '', component: OfferPage }];
