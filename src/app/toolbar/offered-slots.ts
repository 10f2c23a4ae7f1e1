import { type ToolbarSlots, paramsOfType } from './toolbar-slot';

/** Sports and leagues: those that a toolbar names, or those of them that are in today's offer. */
export interface SportsAndLeagues {
  readonly sportTypes?: readonly unknown[] | null;
  readonly leagueIds?: readonly unknown[] | null;
}

/** Returns each sport and league once, or `null` if the toolbar has none. */
export function sportsAndLeaguesOf(slots: ToolbarSlots): SportsAndLeagues | null {
  const sportTypes = distinct(paramsOfType(slots, 'SPORT').map((params) => params['SPORT_ID']));
  const leagueIds = distinct(paramsOfType(slots, 'LEAGUE').map((params) => params['LEAGUE_ID']));
  return sportTypes.length || leagueIds.length ? { leagueIds, sportTypes } : null;
}

function distinct(values: readonly unknown[]): unknown[] {
  return [...new Set(values)];
}
