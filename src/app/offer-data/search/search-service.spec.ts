import type { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { offerBackend } from '../../../testing/offer-providers';
import { SearchService } from './search-service';

describe('SearchService', () => {
  let http: HttpTestingController;
  let search: SearchService;
  let published: unknown[];

  beforeEach(() => {
    http = offerBackend();
    search = TestBed.inject(SearchService);
    published = [];
    search.getSearchResultAsObservable().subscribe((matches) => published.push(matches));
    search.getLoadingAsObservable().subscribe((loading) => published.push(loading));
  });

  const request = (term: string) => http.expectOne(`/rest/offer/sr/search/${term}/mob`);

  it.each([
    ['12', '12'],
    [' 7 ', '%207%20'],
    ['abc', 'abc'],
    ['a/b?c', 'a%2Fb%3Fc'],
  ])('searches "%s"', (term, segment) => {
    search.onSearchTermChange(term);
    request(segment).flush({ esMatches: [] });
    expect(published).toEqual([true, [], false]);
  });

  it.each(['ab', '', ' ', null])('clears the results for "%s"', (term) => {
    search.onSearchTermChange(term);
    expect(published).toEqual([null, false]);
  });

  it('publishes only the results of the latest term, and none after the search is cleared', () => {
    search.onSearchTermChange('par');
    const first = request('par');
    search.onSearchTermChange('part');
    const second = request('part');
    search.clearSearch();
    expect([first.cancelled, second.cancelled]).toEqual([true, true]);
    expect(published).toEqual([true, true, null, false]);
  });

  it('publishes the failed term and no results if a search fails, and can search again', () => {
    vi.spyOn(console, 'warn').mockReturnValue();
    const failed: unknown[] = [];
    search.getFailedTermAsObservable().subscribe((term) => failed.push(term));
    search.onSearchTermChange('par');
    request('par').flush('', { status: 500, statusText: 'broken' });
    search.onSearchTermChange('part');
    request('part').flush({ esMatches: [{ id: 1 }] });
    expect(published).toEqual([true, null, false, true, [{ id: 1 }], false]);
    expect(failed).toEqual([null, 'par', null]);
  });
});
