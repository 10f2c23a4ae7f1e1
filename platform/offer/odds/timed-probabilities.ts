/*
 * Derives the probabilities of a timed match from the expected scores per side, the current score
 * and the share of the match still to be played. That share is worked out per part and then
 * averaged, and `scoresFrom` scales the rates with it. Whole match, single parts, next goal,
 * corners and cards all rest on these shares.
 */
import { type Board, NOT_STARTED, type Score, sum } from '../play/board.ts';
import type { TimedRules } from '../play/sport-rules.ts';
import type { Rates } from '../play/timed-play.ts';
import type { MatchProbabilities } from './probabilities.ts';
import { type Scores, independent } from './scores.ts';
import { chanceAbove, chanceBelow, scoreDistribution, shifted } from './distribution.ts';

const CORNERS: Rates = [5.4, 4.6];
const CARDS: Rates = [2, 2.4];
const ONE = [[1, 1]] as const;

/** Probabilities for a match against the clock, with the state `board`, `time` milliseconds after kick-off. */
export function timedProbabilities(
  rules: TimedRules,
  rates: Rates,
  board: Board,
  time: number,
): MatchProbabilities {
  const parts = rules.phases.filter(({ pause }) => !pause);
  const minutes = parts.reduce((all, part) => all + part.minutes, 0);
  const left = parts.map((part, i) => remainingShareOf(rules, part.minutes, i, board, time));
  const remainingShare = left.reduce((all, share) => all + share, 0) / parts.length;
  // Parts beyond the regular phases don't count for the score of the match. `winnerOf` looks at
  // them separately.
  const partScores = board.parts.slice(0, parts.length);
  const score = sum(partScores);

  const cache = new Map<string, Scores>();
  /** Returns the score after another `share` of the match. Cached: parts that haven't begun are all alike. */
  const scoreAfter = (share: number, current: Score) => {
    const key = `${share} ${current}`;
    const scores = cache.get(key) ?? scoresFrom(current, rates, share, rules.points);
    cache.set(key, scores);
    return scores;
  };
  const whole = scoreAfter(remainingShare, score);
  const rate = rates[0] + rates[1];
  // Chance that neither side scores again. With rates of 1.5 and 1.2 and half the match left, it
  // is exp(-1.35) = 0.26. The other 0.74 is split below by rate: 0.41 for the home side and 0.33
  // for the away side.
  const noGoal = Math.exp(-rate * remainingShare);

  return {
    whole,
    winner: winnerOf(rules, rates, whole, board),
    part: (number) => {
      const share = left[number - 1];
      // A finished part has a share of 0 and an unknown number has none, so both return null.
      if (!share) return null;
      return scoreAfter(share / parts.length, partScores[number - 1] ?? [0, 0]);
    },
    rest: scoreAfter(remainingShare, [0, 0]),
    next: {
      number: score[0] + score[1] + 1,
      chances: [(rates[0] / rate) * (1 - noGoal), noGoal, (rates[1] / rate) * (1 - noGoal)],
    },
    // Both minutes are included: 16 to 30 are 15 minutes. At 2.7 goals in 90 minutes, the chance
    // is 1 - exp(-0.45) = 0.36. Once the minutes played reach `from`, the result is null.
    goalBetween: (from, to) => {
      const playedMinutes = (1 - remainingShare) * minutes;
      return from <= playedMinutes ? null : 1 - Math.exp((-rate / minutes) * (to - from + 1));
    },
    ...(rules.counts && {
      corners: scoresFrom(board.counts?.CORNERS ?? [0, 0], CORNERS, remainingShare, ONE),
      cards: scoresFrom(board.counts?.YC ?? [0, 0], CARDS, remainingShare, ONE),
    }),
  };
}

/** Returns the possible scores after another `share` of the match. `rates` are for the whole match. */
function scoresFrom(current: Score, rates: Rates, share: number, points: TimedRules['points']): Scores {
  return independent(
    shifted(scoreDistribution(rates[0] * share, points), current[0]),
    shifted(scoreDistribution(rates[1] * share, points), current[1]),
  );
}

/** Returns the share of a part that is still to be played. In added time, a small rest remains. */
function remainingShareOf(
  rules: TimedRules,
  minutes: number,
  part: number,
  board: Board,
  time: number,
): number {
  if (board.phase === NOT_STARTED || part > board.part) return 1;
  const isPlaying = rules.phases.some(({ name, pause }) => name === board.phase && !pause);
  // During a pause the current part is already over, so nothing of it remains.
  if (part < board.part || !isPlaying) return 0;
  const elapsed = ((time - board.phaseAt) * (rules.pace ?? 1)) / (minutes * 60_000);
  // The lower limit keeps a part in added time apart from a finished one. At 0, `part` would
  // return null and another goal would count as impossible while play goes on.
  return Math.max(0.015, 1 - elapsed);
}

function winnerOf(
  { extra }: TimedRules,
  rates: Rates,
  whole: Scores,
  board: Board,
): MatchProbabilities['winner'] {
  const home = chanceAbove(whole.margin, 0);
  const away = chanceBelow(whole.margin, 0);
  const level = 1 - home - away;
  // Without extra time a draw is a result of its own, so the two chances may add up to less than
  // 1.
  if (!extra || level <= 0) return [home, away];
  // The chance of a draw is divided by strength. With 0.5, 0.25 and a draw at 0.25, rates of 1.8
  // and 1.2 give 0.65 and 0.35.
  const strength = rates[0] / (rates[0] + rates[1]);
  if (board.phase !== extra.name) return [home + level * strength, away + level * (1 - strength)];
  const [h, a] = board.parts[board.part] ?? [0, 0];
  if (h === a) return [strength, 1 - strength];
  return h > a ? [0.85, 0.15] : [0.15, 0.85];
}
