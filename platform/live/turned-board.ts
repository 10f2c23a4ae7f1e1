import { type Board, END, type Score, sum, withScore } from '../offer/play/board.ts';
import { SPORT_RULES, type SetRules, type TimedRules } from '../offer/play/sport-rules.ts';

/** How a test wants a match to stand. What it leaves out stays as it is. */
export interface Turn {
  readonly phase?: string;
  /** Minutes that have gone in the phase. */
  readonly minute?: number;
  /** The score of the whole match: goals, points or sets. */
  readonly score?: Score;
  /** The score of every part, when the whole is not enough. */
  readonly parts?: readonly Score[];
}

/** The board with its turn taken, `time` milliseconds after kick-off. */
export function turnedBoard(sport: string, board: Board, turn: Turn, time: number): Board {
  const rules = SPORT_RULES[sport]!;
  const phase = turn.phase ?? board.phase;
  const played = rules.kind === 'race' || phase === END ? [] : partsUntil(rules, phase);
  const begun = played.length ? played.map((_, i) => board.parts[i] ?? ([0, 0] as const)) : board.parts;
  const pace = rules.kind === 'timed' ? (rules.pace ?? 1) : 1;
  const phaseAt =
    turn.minute === undefined ? (turn.phase ? time : board.phaseAt) : time - (turn.minute * 60_000) / pace;
  const parts =
    turn.parts ?? (turn.score ? partsFor(rules as TimedRules | SetRules, begun, turn.score) : begun);
  return {
    ...board,
    at: time,
    phase,
    phaseAt,
    parts,
    part: Math.max(0, parts.length - 1),
    game: board.game && [0, 0],
    shutUntil: undefined,
    stopped: false,
  };
}

/** The names of the parts that have begun once a phase has. */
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
    const close = Math.max(0, rules.to - 2);
    return [...won(home, [rules.to, close]), ...won(away, [close, rules.to]), [0, 0]];
  }
  const last = parts.length - 1;
  if (last < 0) return [[home, away]];
  const [h, a] = sum(parts.slice(0, last));
  // What the parts before already exceed moves into the last one.
  if (h > home || a > away) return parts.map((_, i) => (i === last ? [home, away] : [0, 0]));
  return withScore(parts, last, [home - h, away - a]);
}
