import { type Board, type Score, sum } from '../offer/play/board.ts';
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
  // Races are not offered live.
  if (rules.kind === 'race') return board;
  const phase = change.phase ?? board.phase;
  // 0 before the match, in extra time and after the end. The parts then stay as they are.
  const count = partsBegunBy(rules, phase) || board.parts.length;
  const begun = Array.from({ length: count }, (_, i): Score => board.parts[i] ?? [0, 0]);
  const parts = change.parts ?? (change.score ? partsFor(rules, begun, change.score) : begun);
  return {
    ...board,
    at: time,
    phase,
    phaseAt: phaseStart(rules, board, change, time),
    parts,
    part: Math.max(0, parts.length - 1),
    game: board.game && [0, 0],
    suspendedUntil: undefined,
    stopped: false,
  };
}

function phaseStart(
  rules: TimedRules | SetRules,
  { phaseAt }: Board,
  { phase, minute }: BoardChange,
  time: number,
): number {
  const pace = rules.kind === 'timed' ? (rules.pace ?? 1) : 1;
  if (minute !== undefined) return time - (minute * 60_000) / pace;
  return phase ? time : phaseAt;
}

/** Returns how many parts have begun by this phase, or 0 if the phase belongs to no part. */
function partsBegunBy(rules: TimedRules | SetRules, phase: string): number {
  if (rules.kind === 'sets') return rules.phases.indexOf(phase) + 1;
  const index = rules.phases.findIndex(({ name }) => name === phase);
  return rules.phases.slice(0, index + 1).filter(({ pause }) => !pause).length;
}

function partsFor(
  rules: TimedRules | SetRules,
  parts: readonly Score[],
  [home, away]: Score,
): readonly Score[] {
  if (rules.kind === 'sets') {
    const { pointsToWin, setsToWin } = rules;
    const close = Math.max(0, pointsToWin - 2);
    const sets: readonly Score[] = [
      ...Array<Score>(home).fill([pointsToWin, close]),
      ...Array<Score>(away).fill([close, pointsToWin]),
    ];
    const isDecided = Math.max(home, away) >= setsToWin;
    return isDecided ? sets : [...sets, [0, 0]];
  }
  const last = parts.length - 1;
  if (last < 0) return [[home, away]];
  const [h, a] = sum(parts.slice(0, last));
  // If earlier parts already have more goals than the new score, all goals go into the last part.
  if (h > home || a > away) return parts.map((_, i) => (i === last ? [home, away] : [0, 0]));
  return parts.with(last, [home - h, away - a]);
}
