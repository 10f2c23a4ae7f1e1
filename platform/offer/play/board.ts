export type Score = readonly [home: number, away: number];

/** What a match stands at, from one moment until the next board. Times are milliseconds from kick-off. */
export interface Board {
  readonly at: number;
  /** The name of the phase, as the score board of the operator writes it. */
  readonly phase: string;
  readonly phaseAt: number;
  /** Which part is played or was played last, counted from 0: a half, a quarter, a set. */
  readonly part: number;
  /** Goals, points or games of every part that has begun. */
  readonly parts: readonly Score[];
  /** Points of the running game, where parts are made of games. */
  readonly game?: Score;
  readonly serving?: 'HOME' | 'AWAY';
  /** What is counted beside the score: cards, corners, penalties. */
  readonly counts?: Readonly<Record<Count, Score>>;
  readonly firstGoal?: 'HOME' | 'AWAY';
  readonly lastGoal?: 'HOME' | 'AWAY';
  /** Nobody may bet until then: a goal has just been scored. */
  readonly shutUntil?: number;
  /** The referee has stopped the match. */
  readonly stopped?: boolean;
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

/** The parts with the last of them at another score. */
export function withScore(parts: readonly Score[], part: number, score: Score): readonly Score[] {
  return parts.map((old, i) => (i === part ? score : old));
}
