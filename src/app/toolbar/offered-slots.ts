import { type ToolbarSlots, paramsOfType } from './toolbar-slot';

/** Sports and leagues: those a toolbar names, or those of them that the offer holds today. */
export interface SportsAndLeagues {
  readonly sportTypes?: readonly unknown[] | null;
  readonly leagueIds?: readonly unknown[] | null;
}

/** Each once; null when the toolbar names none. */
export function sportsAndLeaguesOf(slots: ToolbarSlots): SportsAndLeagues | null {
  const sportTypes = distinct(paramsOfType(slots, 'SPORT').map((params) => params['SPORT_ID']));
  const leagueIds = distinct(paramsOfType(slots, 'LEAGUE').map((params) => params['LEAGUE_ID']));
  return sportTypes.length || leagueIds.length ? { leagueIds, sportTypes } : null;
}

function distinct(values: readonly unknown[]): unknown[] {
  return [...new Set(values)];
}
