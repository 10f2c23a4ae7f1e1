/*
 * Turns a board into the scores and the clock fields that clients get in live results. The rules
 * of the sport decide which scores are added to the current one: sets and games, or halves,
 * periods and overtime. Scores stay pairs of home and away until the end, when they are split into
 * one record for each side. Only timed sports have a clock.
 */
import { type Board, END, NOT_STARTED, type Score, sum } from '../offer/play/board.ts';
import { scoreOf } from '../offer/play/course.ts';
import { isSetOver, isTieBreak } from '../offer/play/set-play.ts';
import { SPORT_RULES, type SetRules, type TimedRules } from '../offer/play/sport-rules.ts';
import { phaseOf } from '../offer/play/timed-play.ts';

/** Scores of a side by type, as clients expect them. */
export type Stats = Readonly<Record<string, number | null>>;

/**
 * The index is that of the part in `board.parts`, so the names suffice for nine parts.
 */
const PARTS = 'FIRST SECOND THIRD FOURTH FIFTH SIXTH SEVENTH EIGHTH NINTH'
  .split(' ')
  .map((part) => `${part}_PERIOD`);
/** Tennis scores for 0 to 4 points. 50 stands for advantage. */
const GAME_POINTS = [0, 15, 30, 40, 50];
const MINUTE = 60_000;

export function statsOf(sport: string, board: Board): readonly [home: Stats, away: Stats] {
  const rules = SPORT_RULES[sport]!;
  // `FIRST_HALF` is there for every sport, as null, until `timedStats` replaces it.
  const scores: Record<string, Score | null> = { CURRENT_SCORE: scoreOf(sport, board), FIRST_HALF: null };
  if (board.phase === END) scores['FULLTIME'] = scores['CURRENT_SCORE']!;
  if (rules.kind === 'sets') Object.assign(scores, setStats(rules, board));
  if (rules.kind === 'timed') Object.assign(scores, timedStats(rules, board));
  // A missing score becomes null, not undefined, because JSON would drop the key. A score of 0
  // stays 0.
  const side = (i: 0 | 1) =>
    Object.fromEntries(Object.entries(scores).map(([kind, score]) => [kind, score?.[i] ?? null]));
  return [side(0), side(1)];
}

/** Match clock, `time` milliseconds after kick-off. */
export function clockOf(sport: string, board: Board, time: number) {
  const rules = SPORT_RULES[sport]!;
  if (rules.kind !== 'timed') return {};
  const phase = phaseOf(rules, board.phase);
  if (!phase || phase.pause || rules.clock === 'none') return {};
  // The clock stands still at the end of a phase that overruns. With a pace of 2, three real
  // minutes count as six.
  const elapsed = Math.min(phase.minutes * MINUTE, (time - board.phaseAt) * (rules.pace ?? 1));
  // Rounds up to five seconds: with 12 seconds left it gives 15, and 0 only when the phase is
  // over.
  if (rules.clock === 'left') return { rpt: 5 * Math.ceil((phase.minutes * MINUTE - elapsed) / 5000) };
  const isExtraTime = phase === rules.extra;
  const played = isExtraTime ? rules.phases : rules.phases.slice(0, rules.phases.indexOf(phase));
  // Pauses don't count: after a half of 45 minutes and a pause, minute 12 of the second half is
  // match minute 57.
  const before = played.reduce((all, { minutes, pause }) => all + (pause ? 0 : minutes), 0);
  const minute = Math.max(1, Math.ceil(elapsed / MINUTE));
  return { cpm: minute, cm: before + minute };
}

function timedStats({ phases, counts }: TimedRules, board: Board): Record<string, Score | null> {
  const parts = phases.filter(({ pause }) => !pause);
  const isInHalves = parts[0]!.name === 'FIRST_HALF';
  const stats: Record<string, Score | null> = {};
  if (isInHalves) {
    // The score of the first half stays null while that half is being played.
    const isFirstOver = board.part > 0 || board.phase === 'PAUSE' || board.phase === END;
    stats['FIRST_HALF'] = isFirstOver ? (board.parts[0] ?? null) : null;
  } else {
    board.parts.slice(0, parts.length).forEach((score, i) => (stats[PARTS[i]!] = score));
  }
  // Parts beyond the regular ones are overtime, added up to one score. Without any, the key is
  // left out.
  const extra = board.parts.slice(parts.length);
  if (extra.length) stats['OVERTIME'] = sum(extra);
  if (counts) {
    for (const count of ['YC', 'RC', 'CORNERS', 'PENALTY'] as const) {
      stats[`FULLTIME_${count}`] = board.counts?.[count] ?? [0, 0];
    }
  }
  return stats;
}

function setStats(rules: SetRules, board: Board): Record<string, Score | null> {
  if (board.phase === NOT_STARTED) return {};
  const stats: Record<string, Score | null> = { CURRENT_PERIOD_SCORE: board.parts[board.part]! };
  // Frames and legs have no points of their own.
  if (rules.pointsToWin > 1) board.parts.forEach((score, i) => (stats[PARTS[i]!] = score));
  // Once the set is over, there's no game score. Tie-breaks show plain points, not 15, 30 and 40.
  if (board.game && !isSetOver(rules, board.parts, board.part)) {
    stats['GAME_SCORE'] = isTieBreak(rules, board.parts[board.part]!) ? board.game : gamePoints(board.game);
  }
  return stats;
}

/** From 40:40 on, a side with one more point has the advantage. */
function gamePoints([home, away]: Score): Score {
  // Takes the same number off both sides, so that the lower one has at most 3 points: 5:4 becomes
  // 4:3, shown as 50:40, and 4:4 becomes 3:3, shown as 40:40.
  const over = Math.max(0, Math.min(home, away) - 3);
  return [GAME_POINTS[home - over]!, GAME_POINTS[away - over]!];
}
