import type { League } from './leagues.ts';

/** A scheduled match. */
export interface Fixture {
  readonly id: number;
  /** Short number by which users ask for the match in a betting shop. */
  readonly code: number;
  readonly sport: string;
  readonly league: League;
  readonly home: string;
  readonly away: string;
  readonly kickOff: number;
  /** Time at which the match appears in the offer. */
  readonly announced: number;
  /** Strength of the home side minus that of the away side. */
  readonly edge: number;
  /** Factor on the sport's usual scoring rate: 1 is average. */
  readonly tempo: number;
  readonly isTop: boolean;
  readonly hasBonusTip: boolean;
  /** Has duels of players and of statistics below it, each a match of its own. */
  readonly isSuper: boolean;
  /** For duels: the super match that they belong to. */
  readonly partOf?: Fixture;
}

export const DAY = 86_400_000;

/** Returns the id and code of match number `number` of a day. Codes are short and repeat after twelve days. */
export function idAndCodeOf(day: number, number: number): Pick<Fixture, 'id' | 'code'> {
  return { id: day * 10_000 + number, code: 10_000 + (day % 12) * 8000 + number };
}
