import { type Board, END, type Score, sum } from '../offer/play/board.ts';
import { SPORT_RULES, type SetRules, type TimedRules } from '../offer/play/sport-rules.ts';

/** State of a match that a test wants. Missing fields stay unchanged. */
export interface BoardChange {
  readonly phase?: string;
  /** Minutes since the start of the phase. */
  readonly minute?: number;
  /** Score of the whole match: goals, points or sets. */
  readonly score?: Score;
  /** Score of each part, if the total isn't enough. */
  readonly parts?: readonly Score[];
}

/** Returns the board with the changes of a test, `time` milliseconds after kick-off. */
export function changedBoard(sport: string, board: Board, change: BoardChange, time: number): Board {
  const rules = SPORT_RULES[sport]!;
  const phase = change.phase ?? board.phase;
  const played = rules.kind === 'race' || phase === END ? [] : partsUntil(rules, phase);
  const begun = played.length ? played.map((_, i) => board.parts[i] ?? ([0, 0] as const)) : board.parts;
  const pace = rules.kind === 'timed' ? (rules.pace ?? 1) : 1;
  const phaseAt =
    change.minute === undefined
      ? change.phase
        ? time
        : board.phaseAt
      : time - (change.minute * 60_000) / pace;
  const parts =
    change.parts ?? (change.score ? partsFor(rules as TimedRules | SetRules, begun, change.score) : begun);
  return {
    ...board,
    at: time,
    phase,
    phaseAt,
    parts,
    part: Math.max(0, parts.length - 1),
    game: board.game && [0, 0],
    suspendedUntil: undefined,
    stopped: false,
  };
}

/** Names of the parts that have begun by this phase. */
function partsUntil(rules: TimedRules | SetRules, phase: string): readonly string[] {
  if (rules.kind === 'sets') return rules.phases.slice(0, rules.phases.indexOf(phase) + 1);
  const place = rules.phases.findIndex(({ name }) => name === phase);
  return rules.phases.slice(0, place + 1).flatMap(({ name, pause }) => (pause ? [] : [name]));
}

function partsFor(
  rules: TimedRules | SetRules,
  parts: readonly Score[],
  [home, away]: Score,
): readonly Score[] {
  if (rules.kind === 'sets') {
    const won = (count: number, score: Score) => Array.from({ length: count }, () => score);
    const close = Math.max(0, rules.pointsToWin - 2);
    return [...won(home, [rules.pointsToWin, close]), ...won(away, [close, rules.pointsToWin]), [0, 0]];
  }
  const last = parts.length - 1;
  if (last < 0) return [[home, away]];
  const [h, a] = sum(parts.slice(0, last));
  // If earlier parts already have more goals than the new score, all goals go into the last part.
  if (h > home || a > away) return parts.map((_, i) => (i === last ? [home, away] : [0, 0]));
  return parts.with(last, [home - h, away - a]);
}
