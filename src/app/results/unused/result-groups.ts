/*
 * Groups matches by sport, league group or league and puts groups and running matches in order.
 * Each group takes its name and sort value from its first match, which therefore stands for the
 * whole group. The grouping functions pass a new array to `sortBySortValue`, which sorts in place,
 * so the caller's matches keep their order.
 */
import { compareTexts } from '../../core/texts/compare-texts';
import type { LiveHeader } from '../../offer-data/live/live-records';
import type { ResultMatch } from '../result-match';

/** A match that can be grouped: finished or running. */
export type GroupedMatch = ResultMatch | LiveHeader;

export interface SportEntry {
  readonly sportId: string;
  readonly count: number;
  readonly sortValue?: string;
  /**
   * Left out by `getSportsArrayFromMap`. It is writable, so the groups can be added to an existing
   * entry.
   */
  leagueGroups?: readonly LeagueGroupEntry[];
}

export interface LeagueGroupEntry {
  readonly leagueGroupId?: number;
  readonly leagueGroupName?: string;
  readonly leagueGroupToken?: string;
  readonly count: number;
  readonly sortValue?: string;
  readonly matches: readonly ResultMatch[];
}

export interface LeagueEntry {
  /**
   * Missing if the leagues were grouped by name, since one name can then cover several ids.
   */
  readonly leagueId?: number;
  readonly leagueName: string;
  readonly sortValue?: string;
  readonly matches: readonly GroupedMatch[];
}

/** A selected sport with its selected league groups. */
export interface SelectedSport {
  readonly id: string;
  readonly leagueGroups: readonly number[];
  readonly expanded: boolean;
  readonly allSelected?: boolean;
  readonly favLG?: readonly number[];
}

/** Favourites of a sport: the results of the day, and the running matches. */
export interface FavoriteResults {
  readonly all: readonly ResultMatch[];
  readonly live: readonly LiveHeader[];
}

interface Sortable {
  readonly sortValue?: string | null;
}

/**
 * Keeps 0 as "0", which is a truthy text and so still counts as a sort value.
 */
const asText = (value: string | number | null | undefined) => (value == null ? undefined : String(value));

/** Sorts preferred values first. An item without a `sortValue` counts as equal to any other. */
export function sortBySortValue<T extends Sortable>(
  list: T[],
  field?: keyof T | null,
  preferred?: readonly unknown[] | null,
): T[] {
  // Gives 0 for all items if there is no field or no preferred list, so only `sortValue` decides
  // then.
  const isPreferred = (item: T) => Number(!!field && !!preferred?.includes(item[field]));
  // Changes and returns the given list. A preferred item compared with another one gives 0 - 1 =
  // -1 and comes first. An empty `sortValue` is treated like a missing one, and upper case makes
  // the order independent of case.
  return list.sort((one, other) => {
    const byPreference = isPreferred(other) - isPreferred(one);
    if (byPreference || !one.sortValue || !other.sortValue) return byPreference;
    return compareTexts(one.sortValue.toUpperCase(), other.sortValue.toUpperCase());
  });
}

export function getSportsArrayFromMap(
  map: ReadonlyMap<string, readonly GroupedMatch[]> | null | undefined,
  live: boolean,
): SportEntry[] {
  const sports = [...(map ?? [])].flatMap(([sportId, matches]): SportEntry[] => {
    // The two kinds of matches have different sort fields, hence the cast. A sport without matches
    // is left out.
    const [first] = matches as readonly { sportSortValue?: number; sportToken?: string }[];
    if (!first) return [];
    const sortValue = asText(live ? first.sportSortValue : first.sportToken);
    return [{ sportId, count: matches.length, sortValue }];
  });
  return sortBySortValue(sports);
}

/** Returns the part of the token after the first "#", or `fallbackName` for a group without a token. */
export function getLeagueGroupName(
  token: string | null | undefined,
  fallbackName: string,
): string | undefined {
  // "A1#Cup#X" gives "Cup", "A1#" gives an empty text, and "A1" gives undefined. The caller
  // replaces only the empty text by the fallback name.
  return token ? token.split('#')[1] : fallbackName;
}

export function getLeagueGroupsForSport(
  matches: readonly ResultMatch[],
  fallbackName: string,
): LeagueGroupEntry[] {
  // Matches without a `leagueGroupId` form one common group. The groups are sorted by the whole
  // token, including the part before the "#".
  const groups = [...Map.groupBy(matches, ({ leagueGroupId }) => leagueGroupId)];
  return sortBySortValue(
    groups.map(([leagueGroupId, group]): LeagueGroupEntry => {
      // A group from `groupBy` has at least one match, so the first one exists.
      const { leagueGroupToken } = group[0]!;
      const name = getLeagueGroupName(leagueGroupToken, fallbackName);
      return {
        leagueGroupId,
        leagueGroupName: name === '' ? fallbackName : name,
        leagueGroupToken,
        count: group.length,
        sortValue: leagueGroupToken,
        matches: group,
      };
    }),
  );
}

export function getLeaguesFromMatches(
  matches: readonly GroupedMatch[] | null | undefined,
  byName: boolean,
): LeagueEntry[] {
  const leagues = Map.groupBy(matches ?? [], ({ leagueName, leagueId }) => (byName ? leagueName : leagueId));
  return sortBySortValue(
    [...leagues.values()].map((group): LeagueEntry => {
      const { leagueName, leagueId, leagueSortValue, leagueToken } = group[0] as ResultMatch;
      // `||` also replaces an empty text by the league name, while a sort value of 0 has already
      // become "0" and is kept.
      const sortValue = asText(byName ? leagueSortValue : leagueToken) || leagueName;
      return { ...(!byName && { leagueId }), leagueName, sortValue, matches: group };
    }),
  );
}

/**
 * Sorts running matches: favourite sports first, favourite matches first within a sport, then in the order of
 * the offer.
 */
export function sortLiveHeaders(
  headers: readonly LiveHeader[],
  favoriteIds: ReadonlySet<string>,
  favoriteSports: ReadonlySet<string | number>,
): LiveHeader[] {
  // Sports are looked up as they are, so 1 and "1" differ here, whereas match ids are compared as
  // text.
  const favoriteSport = ({ sport }: LiveHeader) => Number(favoriteSports.has(sport));
  const favorite = ({ id }: LiveHeader) => Number(favoriteIds.has(String(id)));
  // Returns a new array. Each `||` moves on to the next criterion if the previous one gives 0, or
  // NaN for a time that is not a number. The match code settles the remaining ties.
  return headers.toSorted(
    (a, b) =>
      favoriteSport(b) - favoriteSport(a) ||
      compareSortValues(a.sportSortValue, b.sportSortValue) ||
      favorite(b) - favorite(a) ||
      compareSortValues(a.leagueSortValue, b.leagueSortValue) ||
      Number(a.kickOffTime) - Number(b.kickOffTime) ||
      a.matchCode - b.matchCode,
  );
}

/** Compares the values as text. Matches without a value come last. */
function compareSortValues(one: number | undefined, other: number | undefined): number {
  // A missing value against 5 gives 1 - 0 = 1 and comes later. Two missing values give 0, so the
  // next criterion decides.
  if (one == null || other == null) return Number(one == null) - Number(other == null);
  return compareTexts(String(one), String(other));
}
