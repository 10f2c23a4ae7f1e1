import { clockOf } from '../live/score-board.ts';
import { seededRandom } from '../offer/seeded-random.ts';
import type { Fixture } from '../offer/fixture.ts';
import { EVERY_LINE } from '../offer/markets/lines.ts';
import { specifiersOf } from '../offer/markets/market.ts';
import { probabilitiesOf, scorersOf } from '../offer/odds/match-probabilities.ts';
import type { MatchProbabilities } from '../offer/odds/probabilities.ts';
import { joint } from '../offer/odds/scores.ts';
import { type Board, type Score, sum } from '../offer/play/board.ts';
import { scoreOf } from '../offer/play/course.ts';
import { SPORT_RULES } from '../offer/play/sport-rules.ts';
import { RESULTS, type TicketTip, type TipResult } from './ticket.ts';

const TOLERANCE = 1e-9;

/**
 * Returns the result of a tip that was placed at the board `played`. There are far more markets than ways to ask
 * for their probabilities, so no market has its own rule for settling: it calculates the probabilities of its
 * tips once more after the match, when everything that has happened has the probability 1.
 */
export function resultOf(match: Fixture, course: readonly Board[], played: Board, tip: TicketTip): TipResult {
  const { market, tipIndex, specialValue } = tip;
  const goalNumber = Number(specifiersOf(specialValue).get('goal'));
  const probabilities = probabilitiesAfterMatch(match, course, played, goalNumber);
  const chances = new Map(market.chances(probabilities, EVERY_LINE)).get(specialValue);
  if (!chances) return RESULTS.CANCELLED;
  const chance = chances[tipIndex]!;
  if (chance < TOLERANCE) return RESULTS.LOST;
  if (chance > 1 - TOLERANCE) return RESULTS.WON;
  // Boards don't contain who scored or how a fight ended. It is drawn at random, with the same result for all
  // lines of a market.
  const dice = seededRandom(
    'result',
    match.id,
    market.tips[0]!.code,
    specialValue.replace(/total=[^,]+/, ''),
  );
  const before = chances.slice(0, tipIndex).reduce((all, other) => all + other, 0);
  const roll = dice();
  return roll >= before && roll < before + chance ? RESULTS.WON : RESULTS.LOST;
}

/** Returns probabilities of 1 for the actual results. `goalNumber` is the goal whose scorer is asked for. */
function probabilitiesAfterMatch(
  match: Fixture,
  course: readonly Board[],
  played: Board,
  goalNumber: number,
): MatchProbabilities {
  const rules = SPORT_RULES[match.sport]!;
  if (rules.kind === 'race') return probabilitiesOf(match, match.kickOff);
  const end = course.at(-1)!;
  const { parts, counts } = end;
  const regularPartCount =
    rules.kind === 'timed' ? rules.phases.filter(({ pause }) => !pause).length : Infinity;
  const scoreAt = (board: Board): Score =>
    rules.kind === 'timed' ? sum(board.parts.slice(0, regularPartCount)) : scoreOf(match.sport, board);
  const final = scoreAt(end);
  const before = scoreAt(played);
  const goals = goalsOf(match.sport, course, scoreAt);
  const scorer = goals[goalNumber - 1]?.side;
  return {
    whole: exactly(final),
    winner: winnerOf(scoreOf(match.sport, end)),
    part: (part) => (parts[part - 1] ? exactly(parts[part - 1]!) : null),
    points: exactly(sum(parts)),
    rest: exactly([final[0] - before[0], final[1] - before[1]]),
    next: {
      number: goalNumber,
      chances: [Number(scorer === 0), Number(scorer === undefined), Number(scorer === 1)],
    },
    goalBetween: (from, to) => Number(goals.some(({ minute }) => minute >= from && minute <= to)),
    ...(counts && { corners: exactly(counts.CORNERS), cards: exactly(counts.YC) }),
    ...(match.sport === 'S' && { players: scorersOf(match, final) }),
  };
}

function winnerOf([home, away]: Score): MatchProbabilities['winner'] {
  if (home === away) return [0.5, 0.5];
  return home > away ? [1, 0] : [0, 1];
}

const exactly = ([home, away]: Score) => joint([[home, away, 1]]);

interface Goal {
  readonly side: 0 | 1;
  readonly minute: number;
}

/** Returns the goals in the order in which they were scored. */
function goalsOf(sport: string, course: readonly Board[], scoreAt: (board: Board) => Score): readonly Goal[] {
  return course.flatMap((board, i) => {
    const [before, after] = [scoreAt(course[i - 1] ?? board), scoreAt(board)];
    const minute = clockOf(sport, board, board.at).cm ?? 0;
    return ([0, 1] as const).flatMap((side) =>
      Array.from({ length: Math.max(0, after[side] - before[side]) }, (): Goal => ({ side, minute })),
    );
  });
}
