import type { Scores } from './scores.ts';

/**
 * Probabilities of everything that can still happen in a match. All odds are calculated from them, so they never
 * contradict each other.
 */
export interface MatchProbabilities {
  /** Final score without extra time: goals, points, or sets won. */
  readonly whole: Scores;
  /** Probability of winning, extra time included. */
  readonly winner: readonly [home: number, away: number];
  /** Score of a part, numbered from 1. `null` if the part is over or might not be played. */
  part(number: number): Scores | null;
  /** Points or games of all sets together. */
  readonly points?: Pick<Scores, 'total' | 'margin'>;
  /** Goals or points still to be scored. */
  readonly rest?: Scores;
  /** Number of the next goal in the match, and who scores it, if there is one. */
  readonly next?: {
    readonly number: number;
    readonly chances: readonly [home: number, nobody: number, away: number];
  };
  /** Probability of a goal in these minutes, both included. `null` if the first of them has been played. */
  goalBetween?(from: number, to: number): number | null;
  readonly corners?: Scores;
  readonly cards?: Scores;
  readonly players?: readonly PlayerForecast[];
}

export interface PlayerForecast {
  readonly name: string;
  /** Expected number of goals. In a race, the probability of winning. */
  readonly expected: number;
}
