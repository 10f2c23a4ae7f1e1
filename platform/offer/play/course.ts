import type { Fixture } from '../fixture.ts';
import { type Board, FIRST_BOARD, type Score, sum } from './board.ts';
import { type ServeChances, playSets, setsWon } from './set-play.ts';
import { SPORT_RULES, type SetRules, type TimedRules } from './sport-rules.ts';
import { type Rates, playTimed } from './timed-play.ts';

/** Returns all boards of a match from the warm-up, or from another board, until the end. */
export function courseOf(match: Fixture, from: Board = FIRST_BOARD): readonly Board[] {
  const rules = SPORT_RULES[match.sport]!;
  if (rules.kind === 'race') return [from];
  const play =
    rules.kind === 'sets'
      ? playSets(rules, serveChancesOf(rules, match.edge), match.id, from)
      : playTimed(rules, ratesOf(rules, match.edge, match.tempo), match.id, from);
  return [from, ...play];
}

/** Returns the board that applies `time` milliseconds after kick-off. */
export function boardAt(course: readonly Board[], time: number): Board {
  return course.findLast(({ at }) => at <= time) ?? course[0]!;
}

/** Current or final score of the whole match: goals, points or sets. */
export function scoreOf(sport: string, board: Board): Score {
  const rules = SPORT_RULES[sport]!;
  return rules.kind === 'sets' ? setsWon(rules, board) : sum(board.parts);
}

/** How often each side scores. A positive difference in strength favours the home side. */
export function ratesOf(
  { scoring: [home, away], strengthEffect }: TimedRules,
  strengthDifference: number,
  tempo: number,
): Rates {
  return [
    home * tempo * Math.exp((strengthEffect * strengthDifference) / 2),
    away * tempo * Math.exp((-strengthEffect * strengthDifference) / 2),
  ];
}

export function serveChancesOf(
  { serverWinChance, strengthEffect }: SetRules,
  strengthDifference: number,
): ServeChances {
  return [
    serverWinChance + (strengthEffect * strengthDifference) / 2,
    serverWinChance - (strengthEffect * strengthDifference) / 2,
  ];
}
