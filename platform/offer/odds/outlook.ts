import type { Scores } from './scores.ts';

/** What may still come of a match. Every odd of the match follows from it, so that no two contradict each other. */
export interface Outlook {
  /** The final score, without extra time: goals, points, or sets won. */
  readonly whole: Scores;
  /** Who wins in the end, extra time included. */
  readonly winner: readonly [home: number, away: number];
  /** The score of a part, counted from 1; none once it is over, or while it may never be played. */
  part(number: number): Scores | null;
  /** Points or games of all sets together. */
  readonly points?: Pick<Scores, 'total' | 'margin'>;
  /** What is still going to be scored. */
  readonly rest?: Scores;
  /** Who scores next, if anybody does, and which goal of the match that is. */
  readonly next?: {
    readonly number: number;
    readonly chances: readonly [home: number, nobody: number, away: number];
  };
  /** Goals in a minute of play, and the minutes that have gone. */
  readonly tempo?: { readonly perMinute: number; readonly minute: number };
  readonly corners?: Scores;
  readonly cards?: Scores;
  readonly players?: readonly PlayerOutlook[];
}

export interface PlayerOutlook {
  readonly name: string;
  /** How many goals the player is expected to score; in a race, how likely the player is to win it. */
  readonly expected: number;
}
