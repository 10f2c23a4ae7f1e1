/*
 * Holds the selected time filter, publishes its changes and translates a filter into query
 * parameters. `changeFilter` updates the plain fields and the observable together, so callers can
 * read either.
 */
import type { HttpParams } from '@angular/common/http';
import { Service } from '@angular/core';
import { BehaviorSubject, type Observable } from 'rxjs';
import type { FilterParameters, OfferFilter } from '../../core/offer/filter-parameters';
import { queryOf } from '../prematch/offer-query';
import { withYear } from './day-with-year';

/** Time filter of the pre-match offer, shared by the menus that set it and the lists that apply it. */
@Service()
export class FilterParamsService implements FilterParameters {
  /**
   * Stays null until the first `changeFilter`, whereas the observable starts with the type "all".
   */
  selectedFilter: OfferFilter | null = null;
  selectedLeagueId: string | number | null = null;

  private readonly filter = new BehaviorSubject<OfferFilter>({ type: 'all', child: null });

  get currentFilter(): Observable<OfferFilter> {
    return this.filter.asObservable();
  }

  changeFilter(filter: OfferFilter): void {
    // The fields are set before `next`, because subscribers run synchronously and may read them.
    this.selectedLeagueId = null;
    this.selectedFilter = filter;
    this.filter.next(filter);
  }

  getSelectedFilter(): OfferFilter | null {
    return this.selectedFilter;
  }

  getSelectedFilterAsObservable(): Observable<OfferFilter> {
    return this.currentFilter;
  }

  /**
   * Uses the filter passed in, not the selected one. Without a filter, both `date` and `hours` are
   * null.
   */
  generateFilterParams(annex: string | null | undefined, filter?: OfferFilter | null): HttpParams {
    return queryOf({
      annex,
      date: filter?.type === 'date' ? withYear(filter.child, new Date()) : null,
      hours: filter?.type === 'hour' ? filter.child : null,
    });
  }
}
