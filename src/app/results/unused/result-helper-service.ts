/*
 * Turns maps of matches or live headers by sport into the filtered, sorted and grouped lists of a
 * results page, and keeps the user's choice of sports and league groups. The choice is an
 * immutable array of records, one per sport: the toggle methods build a new array and pass it to
 * updateSelectedSports, which stores and publishes it. Filtering doesn't read that state; callers
 * hand the selection to getResultsForSelectedSports. Favourites take a separate path:
 * getFavoriteMatchesForDay picks them by date, and getFavoriteFilteredResults merges them into one
 * list per sport.
 */
import { Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { TranslationsService } from '../../core/texts/translations-service';
import { PERIOD_KEYS, getPeriodNumberByPhase } from '../../live/period-number';
import { isListed } from '../../offer-data/live/live-listing';
import { LiveMessageProcessorService } from '../../offer-data/live/live-message-processor-service';
import type { LiveHeader } from '../../offer-data/live/live-records';
import { ResultsUtilsService } from '../../offer-data/search/match-search';
import { type LiveResultsSource, type ResultMatch, getUnformattedDay, markIfLive } from '../result-match';
import {
  type FavoriteResults,
  type GroupedMatch,
  type LeagueEntry,
  type LeagueGroupEntry,
  type SelectedSport,
  type SportEntry,
  getLeagueGroupName,
  getLeagueGroupsForSport,
  getLeaguesFromMatches,
  getSportsArrayFromMap,
  sortBySortValue,
  sortLiveHeaders,
} from './result-groups';
import { ResultsObservablesService } from './results-observables-service';

/**
 * Ids of favourites by date, with keys such as '2026-12-23'. The ids are strings, so numeric match
 * ids must be converted before a lookup.
 */
type ByDay = ReadonlyMap<string, ReadonlySet<string>>;
type BySport<T extends GroupedMatch> = ReadonlyMap<string, readonly T[]>;

/** Matches or leagues of one sport. */
export interface SportResults {
  readonly id: string;
  readonly results: readonly (GroupedMatch | LeagueEntry)[];
}

const NUMBERS_OF_PERIODS: Readonly<Record<string, number>> = {
  TwoHalfTimes: 2,
  ThreePeriods: 3,
  ThreeSets: 3,
  FourQuarters: 4,
  FiveSets: 5,
  FiveMaps: 5,
  SevenSets: 7,
  SevenMaps: 7,
  NineInnings: 9,
  ThirtyFiveFrames: 35,
};

/** Groups results by sport, league group and league, and stores which of them are selected. */
@Service()
export class ResultHelperService {
  readonly getPeriodNumberByPhase = getPeriodNumberByPhase;
  readonly getSportsArrayFromMap = getSportsArrayFromMap;
  readonly getLeaguesFromMatches = getLeaguesFromMatches;
  readonly sortBySortValue = sortBySortValue;
  readonly getUnformattedDay = getUnformattedDay;

  private readonly live = inject(LiveMessageProcessorService);
  private readonly utils = inject(ResultsUtilsService);
  private readonly translations = inject(TranslationsService);
  private readonly streams = inject(ResultsObservablesService);
  /** Name of league groups without a name. */
  private readonly extras: string = inject(TranslateService).instant('header.extras');
  /**
   * Never changed in place: updates install a new array, so a reference handed out earlier keeps
   * its old content.
   */
  private selectedSports: readonly SelectedSport[] = [];
  /**
   * Held here only for the getter and setter below. Setting it publishes nothing through
   * ResultsObservablesService.
   */
  private previousResultsTypeFilter: string | null | undefined;

  /**
   * A scheme without an entry in the table gives undefined, so callers must handle an unknown
   * number of periods.
   */
  getNumberOfPeriod(scheme: string): number | undefined {
    return NUMBERS_OF_PERIODS[scheme];
  }

  getTotalArrayPeriod(): readonly string[] {
    return PERIOD_KEYS;
  }

  populateAllResultsSports(map: BySport<ResultMatch> | null | undefined): SportEntry[] {
    return getSportsArrayFromMap(map, false);
  }

  populateLiveResultsSports(map: BySport<LiveHeader> | null | undefined): SportEntry[] {
    return getSportsArrayFromMap(map, true);
  }

  getShortSportName(code: string): string {
    return this.translations.getShortName(code);
  }

  getLeagueGroupName(token: string | null | undefined): string | undefined {
    return getLeagueGroupName(token, this.extras);
  }

  getLeagueGroupsForSport(matches: readonly ResultMatch[]): LeagueGroupEntry[] {
    return getLeagueGroupsForSport(matches, this.extras);
  }

  /**
   * Distinct ids in the order in which they first occur. A sport that the map doesn't have gives
   * an empty array.
   */
  getLeagueGroupIdsForSport(map: BySport<ResultMatch> | null | undefined, sport: string): number[] {
    return [...new Set((map?.get(sport) ?? []).map(({ leagueGroupId }) => leagueGroupId!))];
  }

  /** Sorts live matches first, then by kick-off. */
  sortMatchesListByTime(matches: ResultMatch[], live: LiveResultsSource): ResultMatch[] {
    // The live state is determined once per match before sorting, so the comparator only looks it
    // up and stays consistent during the sort.
    const running = new Set(matches.filter((match) => markIfLive(match, live)));
    // Sorts the caller's array in place and returns that same array. If only the first match is
    // live, 0 - 1 = -1 puts it in front; if both or neither are, the difference is 0 and the
    // kick-off decides.
    return matches.sort(
      (one, other) =>
        Number(running.has(other)) - Number(running.has(one)) || one.kickOffTime - other.kickOffTime,
    );
  }

  getLiveHeadersFavSort(
    favoriteIds: ReadonlySet<string>,
    favoriteSports: ReadonlySet<string | number>,
    query: string | null | undefined,
    live: Pick<LiveMessageProcessorService, 'getLiveHeaders'>,
  ): Map<string, LiveHeader[]> {
    const headers = live
      .getLiveHeaders()
      .filter((header) => isListed(header) && this.utils.isHeaderContainsQuery(header, query));
    // Sorting must come before grouping: groupBy keeps the order of its input, so the sorted
    // headers determine both the order of the sports and the order within each sport.
    return Map.groupBy(sortLiveHeaders(headers, favoriteIds, favoriteSports), ({ sport }) => sport);
  }

  isResultsLive(id: string): boolean {
    return this.live.getLiveHeaders().some((header) => String(header.id) === id && isListed(header));
  }

  getSelectedSports(): readonly SelectedSport[] {
    return this.selectedSports;
  }

  /**
   * All changes of the selection pass through here. The field is set before publishing, so a
   * subscriber that calls getSelectedSports gets the array that it was just sent.
   */
  updateSelectedSports(selected: readonly SelectedSport[]): void {
    this.selectedSports = selected;
    this.streams.newSportSelectedValue(selected);
  }

  resetSelectedData(): void {
    this.updateSelectedSports([]);
  }

  getIndexOfSportSelected(id: string): number {
    return this.selectedSports.findIndex((sport) => sport.id === id);
  }

  isSportSelected(id: string): boolean {
    return !!this.selected(id);
  }

  isSportExpanded(id: string): boolean {
    return !!this.selected(id)?.expanded;
  }

  isSportAllSelected(id: string): boolean {
    return !!this.selected(id)?.allSelected;
  }

  /**
   * Compares counts, not ids: 2 selected of 3 gives false. A sport without a record also gives
   * false, as undefined equals no length.
   */
  isAllLeagueGroupsForSportSelected(leagueGroups: readonly number[], id: string): boolean {
    return this.selected(id)?.leagueGroups.length === leagueGroups.length;
  }

  /**
   * Removing a sport discards its league groups as well. Toggling it again adds it at the end,
   * expanded and with no groups.
   */
  toggleSport(id: string): void {
    this.updateSelectedSports(
      this.isSportSelected(id)
        ? this.selectedSports.filter((sport) => sport.id !== id)
        : [...this.selectedSports, { id, leagueGroups: [], expanded: true }],
    );
  }

  /**
   * Flips the expanded state and keeps the rest of the record. A sport without a record gets one,
   * expanded and with no groups, and from then on counts as selected for isSportSelected.
   */
  expandSport(id: string): void {
    const sport = this.selected(id);
    this.put({
      ...(sport ?? { id, leagueGroups: [], allSelected: false, favLG: [] }),
      expanded: !sport?.expanded,
    });
  }

  /** Selects all league groups of a sport, or none if all are already selected. */
  toggleAllLeagueGroupsForSport(id: string, leagueGroups: readonly number[]): void {
    const sport = this.selected(id) ?? { id, favLG: [] };
    // The flag alone isn't enough, since the list of groups may have grown: with the flag set and
    // 2 of 3 groups stored, this is true and all 3 get selected. The next call finds 3 of 3 and
    // clears them.
    const allSelected =
      !this.isSportAllSelected(id) || !this.isAllLeagueGroupsForSportSelected(leagueGroups, id);
    this.put({ ...sport, leagueGroups: allSelected ? leagueGroups : [], expanded: true, allSelected });
  }

  /**
   * LIVE keeps all matches whatever the league groups, ALL keeps those in a selected group, and
   * another type keeps none. With the grouping LEAGUE the result holds leagues instead of matches.
   */
  filterMatchesBySport(
    matches: readonly GroupedMatch[] | null | undefined,
    { leagueGroups }: SelectedSport,
    type: string,
    grouping?: string,
  ): SportResults['results'] {
    const isLive = type === 'LIVE';
    const isChosen = (match: GroupedMatch) =>
      type === 'ALL' && leagueGroups.includes((match as ResultMatch).leagueGroupId!);
    const chosen = (matches ?? []).filter((match) => isLive || isChosen(match));
    return grouping === 'LEAGUE' ? getLeaguesFromMatches(chosen, isLive) : chosen;
  }

  getResultsForSelectedSports(
    map: BySport<GroupedMatch> | null | undefined,
    selected: readonly SelectedSport[],
    type: string,
    grouping?: string,
  ): SportResults[] | undefined {
    // Undefined means that there is no map or no selection. A selected sport that the map lacks
    // still gets an entry, with empty results.
    if (!map || !selected.length) return undefined;
    return selected.map((sport) => ({
      id: sport.id,
      results: this.filterMatchesBySport(map.get(sport.id), sport, type, grouping),
    }));
  }

  getFavoriteMatchesForDay(
    day: string,
    results: BySport<ResultMatch>,
    live: BySport<LiveHeader>,
    favoriteResults: ByDay,
    favoriteLive: ByDay,
  ): Map<string, FavoriteResults> {
    const date = getUnformattedDay(day);
    const all = favoritesIn(results, favoriteResults.get(date));
    const running = favoritesIn(live, favoriteLive.get(date));
    // Sports found in the results come first, followed by those with running favourites only. Each
    // entry gets both lists, with an empty one where a sport has no favourites of that kind.
    return new Map(
      [...new Set([...all.keys(), ...running.keys()])].map((sport) => [
        sport,
        { all: all.get(sport) ?? [], live: running.get(sport) ?? [] },
      ]),
    );
  }

  /** Returns running favourites first. */
  getFavoriteFilteredResults(
    favorites: ReadonlyMap<string, FavoriteResults> | null | undefined,
    grouping?: string,
  ): SportResults[] {
    // Absent favourites give an empty array. Within a sport the running matches are placed before
    // the others, and neither part is sorted here.
    return [...(favorites ?? [])].map(([id, { all, live }]) => {
      const matches: GroupedMatch[] = [...(live ?? []), ...all];
      return { id, results: grouping === 'LEAGUE' ? getLeaguesFromMatches(matches, true) : matches };
    });
  }

  getPreviousResultsTypeFilter(): string | null | undefined {
    return this.previousResultsTypeFilter;
  }

  setPreviousResultsTypeFilter(filter: string | null | undefined): void {
    this.previousResultsTypeFilter = filter;
  }

  private selected(id: string): SelectedSport | undefined {
    return this.selectedSports.find((sport) => sport.id === id);
  }

  /** Replaces the record of the sport, or adds it at the end. */
  private put(sport: SelectedSport): void {
    const index = this.getIndexOfSportSelected(sport.id);
    // The check for a negative index is needed because with(-1, sport) counts from the end and
    // would overwrite the last sport's record.
    this.updateSelectedSports(
      index < 0 ? [...this.selectedSports, sport] : this.selectedSports.with(index, sport),
    );
  }
}

function favoritesIn<T extends GroupedMatch>(
  map: BySport<T>,
  favorites: ReadonlySet<string> | undefined,
): Map<string, T[]> {
  // With no favourites for the date, the optional call gives undefined for each match, so nothing
  // is kept.
  const found = [...map].map(
    ([sport, matches]) => [sport, matches.filter(({ id }) => favorites?.has(String(id)))] as const,
  );
  // Drops sports without favourites, so that the keys of the result are just the sports that have
  // something to show.
  return new Map(found.filter(([, matches]) => matches.length));
}
