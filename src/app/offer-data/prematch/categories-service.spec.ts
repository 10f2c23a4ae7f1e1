/*
 * Checks the address that `CategoriesService` requests for a given call. A row pairs the expected
 * address, without its common prefix, with the operation that should cause it. The order of the
 * query parameters matters, since whole addresses are compared as text.
 */
import { TestBed } from '@angular/core/testing';
import type { Observable } from 'rxjs';
import { describe, expect, it } from 'vitest';
import { offerBackend } from '../../../testing/offer-providers';
import type { OfferFilter } from '../../core/offer/filter-parameters';
import { CategoriesService } from './categories-service';

const hours: OfferFilter = { type: 'hour', child: 3 };

describe('CategoriesService', () => {
  // The tag "a/b" is escaped in the path but keeps its slash in the query, where Angular leaves
  // that character as it is. For "ODDRANGE", the filter is the second argument, so the hours are 3
  // and not 9, and `toOdd` is sent even if it is empty.
  it.each<[string, (categories: CategoriesService) => Observable<unknown>]>([
    ['/categoryFilter', (categories) => categories.getCategoriesFilter()],
    ['/categories/s?annex=RS&hours=3', (categories) => categories.getFilteredCategories(hours)],
    ['/categories/sport/S/l?annex=RS', (categories) => categories.getCategoryTreeForLeague('S', null)],
    [
      '/categories/tag/a%2Fb/gl?annex=RS&hours=3&tag=a/b',
      (categories) => categories.getCategoriesForPromoTag('a/b', hours),
    ],
    ['/categories/s?annex=RS', (categories) => categories.getCategories('SPORT', 'ignored')],
    ['/categories/sport/S/g?annex=RS', (categories) => categories.getCategories('GROUP', 'S')],
    ['/categories/sport/S/l?annex=RS', (categories) => categories.getCategories('LEAGUE', null, 'S')],
    [
      '/categories/ext/sport/S/group/7/l?annex=RS&hours=3',
      (categories) => categories.getExtendedCategories('LEAGUE', 7, 'S', hours),
    ],
    [
      '/categories/oddrange/s?annex=RS&hours=3&fromOdd=1.5&toOdd=',
      (categories) => categories.getCategories('ODDRANGE', hours, null, { type: 'hour', child: 9 }, 1.5),
    ],
  ])('requests %s', (address, operation) => {
    const http = offerBackend();
    // Angular sends a request only on subscription.
    operation(TestBed.inject(CategoriesService)).subscribe();
    // `expectOne` with a condition that is true for any request also fails if there are several
    // requests or none.
    expect(http.expectOne(() => true).request.urlWithParams).toBe(`/rest/offer/sr${address}`);
  });
});
