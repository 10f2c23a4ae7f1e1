import { type Board, END, NOT_STARTED, type Score, sum } from '../play/board.ts';
import type { TimedRules } from '../play/sport-rules.ts';
import { type Rates, ordinaryTime } from '../play/timed-play.ts';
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
  const names = rules.phases.filter(({ pause }) => !pause);
  const left = names.map((phase, i) => remainingShareOf(rules, phase.minutes, i, board, time));
  const remainingShare = left.reduce((all, part) => all + part, 0) / names.length;
  const regular = board.parts.slice(0, names.length);
  const known = new Map<string, Scores>();
  /** Returns the score after another `share` of the match. Cached: parts that haven't begun are all alike. */
  const rest = (share: number, [home, away]: Score) => {
    const key = `${share} ${home}:${away}`;
    const scores =
      known.get(key) ??
      independent(
        shifted(scoreDistribution(rates[0] * share, rules.points), home),
        shifted(scoreDistribution(rates[1] * share, rules.points), away),
      );
    known.set(key, scores);
    return scores;
  };
  const counted = (expected: Rates, current: Score) =>
    independent(
      shifted(scoreDistribution(expected[0] * remainingShare, ONE), current[0]),
      shifted(scoreDistribution(expected[1] * remainingShare, ONE), current[1]),
    );
  const whole = rest(remainingShare, sum(regular));
  const expected = (rates[0] + rates[1]) * remainingShare;
  const goals = sum(regular);
  const playedMinutes = (1 - remainingShare) * names.reduce((all, { minutes }) => all + minutes, 0);
  const goalsPerMinute = ((rates[0] + rates[1]) * 60_000) / ordinaryTime(rules) / (rules.pace ?? 1);

  return {
    whole,
    winner: winnerOf(rules, rates, whole, board),
    part: (number) => {
      const share = left[number - 1];
      if (!share) return null;
      return rest(share / names.length, regular[number - 1] ?? [0, 0]);
    },
    rest: rest(remainingShare, [0, 0]),
    next: {
      number: goals[0] + goals[1] + 1,
      chances: [
        (rates[0] / (rates[0] + rates[1])) * (1 - Math.exp(-expected)),
        Math.exp(-expected),
        (rates[1] / (rates[0] + rates[1])) * (1 - Math.exp(-expected)),
      ],
    },
    goalBetween: (from, to) =>
      from <= playedMinutes ? null : 1 - Math.exp(-goalsPerMinute * (to - from + 1)),
    ...(rules.counts && {
      corners: counted(CORNERS, board.counts?.CORNERS ?? [0, 0]),
      cards: counted(CARDS, board.counts?.YC ?? [0, 0]),
    }),
  };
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
  const isPlayed =
    board.phase !== END && rules.phases.some(({ name, pause }) => name === board.phase && !pause);
  if (part < board.part || !isPlayed) return 0;
  const elapsed = ((time - board.phaseAt) * (rules.pace ?? 1)) / (minutes * 60_000);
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
  if (!extra || level <= 0) return [home, away];
  const strength = rates[0] / (rates[0] + rates[1]);
  if (board.phase !== extra.name) return [home + level * strength, away + level * (1 - strength)];
  const [h, a] = board.parts[board.part] ?? [0, 0];
  const ahead = h === a ? strength : h > a ? 0.85 : 0.15;
  return [ahead, 1 - ahead];
}
