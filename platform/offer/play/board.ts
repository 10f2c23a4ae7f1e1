export type Side = 'HOME' | 'AWAY';
export type Score = readonly [home: number, away: number];

/** State of a match until the next board. Times are in milliseconds from kick-off. */
export interface Board {
  readonly at: number;
  /** Name of the phase, as spelled on the operator's scoreboard. */
  readonly phase: string;
  readonly phaseAt: number;
  /** Index of the part that is played or was played last: a half, a quarter, a set. */
  readonly part: number;
  /** Goals, points or games in each part that has begun. */
  readonly parts: readonly Score[];
  /** Points of the current game, if parts consist of games. */
  readonly game?: Score;
  readonly serving?: Side;
  /** Cards, corners and penalties. */
  readonly counts?: Readonly<Record<Count, Score>>;
  readonly firstGoal?: Side;
  readonly lastGoal?: Side;
  /** Betting is suspended until then, because a goal has just been scored. */
  readonly suspendedUntil?: number;
  /** The referee has interrupted the match. */
  readonly stopped?: boolean;
  /** The side that takes a penalty when the match goes on. */
  readonly penaltyFor?: Side;
}

export type Count = 'YC' | 'RC' | 'CORNERS' | 'PENALTY';

export const NOT_STARTED = 'NOT_STARTED';
export const END = 'END';

/** How long before kick-off a match appears in the live offer. */
export const WARM_UP = 5 * 60_000;

export const FIRST_BOARD: Board = { at: -WARM_UP, phase: NOT_STARTED, phaseAt: -WARM_UP, part: 0, parts: [] };

export function sum(scores: readonly Score[]): Score {
  return scores.reduce<Score>(([home, away], [h, a]) => [home + h, away + a], [0, 0]);
}

export function addPoints([home, away]: Score, side: Side, points = 1): Score {
  return side === 'HOME' ? [home + points, away] : [home, away + points];
}
