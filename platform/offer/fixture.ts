import type { League } from './leagues.ts';

/** One match as the programme settles it, long before anybody bets on it. */
export interface Fixture {
  readonly id: number;
  /** The number by which players ask for the match at the counter. */
  readonly code: number;
  readonly sport: string;
  readonly league: League;
  readonly home: string;
  readonly away: string;
  readonly kickOff: number;
  /** When it joins the offer. */
  readonly announced: number;
  /** How many steps the home side is better. */
  readonly edge: number;
  /** How much is scored: 1 is usual for the sport. */
  readonly tempo: number;
  readonly isTop: boolean;
  readonly hasBonusTip: boolean;
  /** Has matches of its own beneath it: duels of players and of statistics. */
  readonly isSuper: boolean;
  /** The super match that it belongs to. */
  readonly partOf?: Fixture;
}

export const DAY = 86_400_000;
/** A match is known by its day and its place in it; codes are short and come round again after twelve days. */
export function numbersOf(day: number, number: number): Pick<Fixture, 'id' | 'code'> {
  return { id: day * 10_000 + number, code: 10_000 + (day % 12) * 8000 + number };
}
