/*
 * Checks how the live filters reset each other and which matches they let through. Names and
 * values of all observables go into one list, `published`, so the order across them can be
 * compared too.
 */
import { TestBed } from '@angular/core/testing';
import { beforeEach, describe, expect, it } from 'vitest';
import { offerBackend } from '../../../testing/offer-providers';
import { LiveFilter, LiveFilterService } from './live-filter-service';

describe('LiveFilterService', () => {
  let filters: LiveFilterService;
  let published: string[];

  beforeEach(() => {
    // The bet builder rows of the last test need a builder that is switched on.
    offerBackend({ exeBetBuilderEnabledMobile: 'true' });
    filters = TestBed.inject(LiveFilterService);
    published = [];
    const note = (name: string) => (value: unknown) => void published.push(`${name} ${value}`);
    filters.getSelectedLiveFilterAsObservable().subscribe(note('filter'));
    filters.getSelectedSportAsObservable().subscribe(note('sport'));
    filters.getFavoriteOnAsObservable().subscribe(note('favourites'));
    filters.getSearchTermAsObservable().subscribe(note('term'));
    // Each subscription has just delivered its current value; these entries are dropped.
    published = [];
  });

  it('resets the other filters before it publishes a new one', () => {
    filters.searchTerm('part');
    filters.updateSelectedSport('S');
    // Selecting the same sport again returns early and leaves no entry.
    filters.updateSelectedSport('S');
    filters.setFavoriteOn(true);
    filters.updateFilter(LiveFilter.STREAM);
    // Searching for "part" first clears the old term, hence the empty entry before it. Later
    // resets that change nothing, such as a sport that is already null, are swallowed by
    // `distinctUntilChanged`.
    expect(published).toEqual([
      'term ',
      'term part',
      'term ',
      'sport S',
      'sport null',
      'favourites true',
      'favourites false',
      'filter 2',
    ]);
  });

  it('keeps the selected sport for a blank search term, and clears it for any other', () => {
    filters.updateSelectedSport('S');
    filters.searchTerm(' ');
    expect(filters.getSelectedSportAsValue()).toBe('S');
    filters.searchTerm('a');
    expect([filters.getSelectedSportAsValue(), filters.getSerchTermAsValue()]).toEqual([null, 'a']);
  });

  // The last three rows show that the bet builder filter needs both football ("S") and a supported
  // prefix: "BA_12" passes, "BR_12" doesn't.
  it.each([
    [LiveFilter.ALL, { sport: 'T' }, true],
    [LiveFilter.LMT, { sport: 'S', hasLmt: true }, true],
    [LiveFilter.LMT, { sport: 'S', hasLmt: false }, false],
    [LiveFilter.STREAM, { sport: 'S', streamSource: 'BRS' }, true],
    [LiveFilter.STREAM, { sport: 'S' }, false],
    [LiveFilter.BET_BUILDER, { sport: 'S', externalId: 'BA_12' }, true],
    [LiveFilter.BET_BUILDER, { sport: 'T', externalId: 'BA_12' }, false],
    [LiveFilter.BET_BUILDER, { sport: 'S', externalId: 'BR_12' }, false],
  ])('filter %d shows %o: %s', (filter, match, shown) => {
    filters.updateFilter(filter);
    expect(filters.displayLiveMatch(match)).toBe(shown);
  });
});
