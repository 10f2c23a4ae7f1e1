/*
 * Exercises the grouping, sorting, selection and favourites logic of ResultHelperService with
 * small hand-made matches and live headers. The service and its observables come from Angular's
 * test injector, while texts and the live message source are stubs. Methods that take a live
 * source as an argument get a local stub, whereas isResultsLive reads the injected one, which
 * holds just header 1. Expected values are mostly lists of ids, so that a wrong order fails as
 * clearly as a wrong content.
 */
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { beforeEach, describe, expect, it } from 'vitest';
import { TranslationsService } from '../../core/texts/translations-service';
import { LiveMessageProcessorService } from '../../offer-data/live/live-message-processor-service';
import type { LiveHeader } from '../../offer-data/live/live-records';
import type { ResultMatch } from '../result-match';
import { ResultHelperService } from './result-helper-service';
import { ResultsObservablesService } from './results-observables-service';

/**
 * Kick-off time equals the id unless overridden, so sorting by kick-off gives ascending ids. The
 * cast lets a test leave out fields that it doesn't use.
 */
const match = (id: number, more: Partial<ResultMatch> = {}) =>
  ({ id, matchCode: id, sport: 'S', status: 1, kickOffTime: id, leagueName: 'A', ...more }) as ResultMatch;
/**
 * These defaults make a header that passes the listing filter. A test overrides one field to see
 * its effect, as bettingAllowed does for header 4 below.
 */
const header = (id: number, more: Partial<LiveHeader> = {}) =>
  ({
    ...{ id, matchCode: id, sport: 'S', kickOffTime: 0, leagueName: 'A', liveStatus: 'RUNNING' },
    ...{ showInLive: true, bettingAllowed: true, sportSortValue: 1 },
    ...more,
  }) as LiveHeader;
const idsOf = (matches: readonly { readonly id?: unknown }[]) => matches.map(({ id }) => id);

describe('ResultHelperService', () => {
  let helper: ResultHelperService;

  beforeEach(() => {
    TestBed.configureTestingModule({
      providers: [
        provideTranslateService(),
        { provide: TranslationsService, useValue: {} },
        { provide: LiveMessageProcessorService, useValue: { getLiveHeaders: () => [header(1)] } },
      ],
    });
    helper = TestBed.inject(ResultHelperService);
  });

  // No translations are loaded, so a missing text yields its key: the token '1#' has no name after
  // the # and gives 'header.extras'. League 7 has token 'b' and name 'A', league 8 has token 'A'
  // and name 'B', so the two orders are opposite and the flag's effect shows.
  it('groups a sport by league groups, named by their token, and by leagues', () => {
    const matches = [
      match(1, { leagueGroupId: 2, leagueGroupToken: '2#Spain', leagueId: 7, leagueToken: 'b' }),
      match(2, { leagueGroupId: 1, leagueGroupToken: '1#', leagueId: 8, leagueToken: 'A', leagueName: 'B' }),
      match(3, { leagueGroupId: 2, leagueGroupToken: '2#Spain', leagueId: 7, leagueToken: 'b' }),
    ];
    const groups = helper.getLeagueGroupsForSport(matches);
    expect(groups.map(({ leagueGroupName, count }) => [leagueGroupName, count])).toEqual([
      ['header.extras', 1],
      ['Spain', 2],
    ]);
    expect(helper.getLeagueGroupName(undefined)).toBe('header.extras');
    expect(helper.getLeaguesFromMatches(matches, false).map((league) => league.leagueId)).toEqual([8, 7]);
    expect(helper.getLeaguesFromMatches(matches, true).map((league) => idsOf(league.matches))).toEqual([
      [1, 3],
      [2],
    ]);
  });

  // Compared as upper-case text, a, b, C gives ids 3, 1, 2. A plain comparison would put 'C'
  // first. Each call gets its own copy, so the second doesn't depend on what the first did to its
  // array.
  it('sorts preferred values first, and the others by their upper-case text', () => {
    const list = [
      { id: 1, sortValue: 'b' },
      { id: 2, sortValue: 'C' },
      { id: 3, sortValue: 'a' },
    ];
    expect(idsOf(helper.sortBySortValue([...list]))).toEqual([3, 1, 2]);
    expect(idsOf(helper.sortBySortValue([...list], 'id', [2]))).toEqual([2, 3, 1]);
  });

  // Header 2 precedes header 1 because it is a favourite, despite its higher leagueSortValue.
  // Header 4 is dropped because betting is not allowed, and header 5 because 'Other' doesn't
  // contain 'a'.
  it('sorts running matches by favourite sports, then by favourite matches, and filters them by name', () => {
    const headers = [
      header(1, { leagueSortValue: 1 }),
      header(2, { leagueSortValue: 2 }),
      header(3, { sport: 'T', sportSortValue: 2 }),
      header(4, { bettingAllowed: false }),
      header(5, { leagueName: 'Other' }),
    ];
    const live = { getLiveHeaders: () => headers };
    const order = (sports: string[], query = 'a') =>
      [...helper.getLiveHeadersFavSort(new Set(['2']), new Set(sports), query, live)].map(
        ([sport, list]) => `${sport} ${idsOf(list)}`,
      );
    expect(order([])).toEqual(['S 2,1', 'T 3']);
    expect(order(['T'])).toEqual(['T 3', 'S 2,1']);
    expect(order([], 'other')).toEqual(['S 5']);
    // Checks the injected live source, so '2' is false here although the local stub has a header
    // 2.
    expect([helper.isResultsLive('1'), helper.isResultsLive('2')]).toEqual([true, false]);
  });

  // Matches 2 and 3 are expected in front: 2 through the live source, 3 through its status 6.
  // Within both halves the kick-off decides, giving 2, 3 and then 1, 4.
  it('sorts live matches first, then by kick-off', () => {
    const matches = [match(4), match(1), match(3, { status: 6 }), match(2, { status: 0 })];
    const live = { getLiveResults: (code: number) => code === 2 };
    expect(idsOf(helper.sortMatchesListByTime(matches, live))).toEqual([2, 3, 1, 4]);
  });

  it('selects or clears all league groups of a sport, and publishes the selection', () => {
    let published: unknown;
    TestBed.inject(ResultsObservablesService)
      .getSportSelectedObservable()
      .subscribe((selected) => (published = selected));
    // A function, because each update stores a new array and an earlier reference would show the
    // old selection.
    const selectedGroups = () => helper.getSelectedSports()[0]!.leagueGroups;
    helper.updateSelectedSports([{ id: 'S', leagueGroups: [1, 2], expanded: false, allSelected: true }]);
    // The record says allSelected but holds 2 of 3 groups, so the first toggle completes the
    // selection and the second clears it.
    helper.toggleAllLeagueGroupsForSport('S', [1, 2, 3]);
    expect([selectedGroups(), helper.isSportExpanded('S')]).toEqual([[1, 2, 3], true]);
    helper.toggleAllLeagueGroupsForSport('S', [1, 2, 3]);
    expect([selectedGroups(), helper.isSportAllSelected('S')]).toEqual([[], false]);
    helper.expandSport('S');
    helper.toggleSport('T');
    expect([helper.isSportExpanded('S'), published]).toEqual([false, helper.getSelectedSports()]);
    helper.toggleSport('S');
    expect(idsOf(helper.getSelectedSports())).toEqual(['T']);
  });

  // LIVE ignores the league groups, ALL with no groups gives an empty list, and an unknown type
  // such as 'X' matches nothing even with a group selected.
  it('returns the results of the selected league groups, or all live results of the selected sports', () => {
    const map = new Map([['S', [match(1, { leagueGroupId: 1 }), match(2, { leagueGroupId: 2 })]]]);
    const results = (type: string, ...leagueGroups: number[]) => {
      const selected = [{ id: 'S', leagueGroups, expanded: true }];
      return idsOf(helper.getResultsForSelectedSports(map, selected, type)![0]!.results as ResultMatch[]);
    };
    expect([results('ALL', 2), results('ALL'), results('LIVE'), results('X', 2)]).toEqual([
      [2],
      [],
      [1, 2],
      [],
    ]);
    expect(helper.getResultsForSelectedSports(map, [], 'ALL')).toBeUndefined();
  });

  // The day '23.12.2026.' has to find the key '2026-12-23'. Header 4 is a favourite of the day
  // before, so sport T gets no entry at all.
  it('returns the favourites of a day, running matches first', () => {
    const favorites = helper.getFavoriteMatchesForDay(
      '23.12.2026.',
      new Map([['S', [match(1), match(2)]]]),
      new Map([
        ['S', [header(3)]],
        ['T', [header(4)]],
      ]),
      new Map([['2026-12-23', new Set(['2'])]]),
      new Map([
        ['2026-12-23', new Set(['3'])],
        ['2026-12-22', new Set(['4'])],
      ]),
    );
    expect([...favorites.keys()]).toEqual(['S']);
    expect(idsOf(helper.getFavoriteFilteredResults(favorites)[0]!.results as ResultMatch[])).toEqual([3, 2]);
  });
});
