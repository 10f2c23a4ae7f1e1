import { pickWeighted, seededRandom } from '../seeded-random.ts';
import { type Board, type Count, END, type Score, type Side, addPoints, sum } from './board.ts';
import type { Phase, TimedRules } from './sport-rules.ts';

const MINUTE = 60_000;
/** Average number per match, for both sides together. */
const AVERAGE_COUNTS: readonly (readonly [Count, number])[] = [
  ['CORNERS', 10],
  ['YC', 4.2],
  ['RC', 0.18],
  ['PENALTY', 0.28],
];
const NOTHING_COUNTED = { CORNERS: [0, 0], YC: [0, 0], RC: [0, 0], PENALTY: [0, 0] } as const;
const PENALTY_SCORED = 0.76;

/** How often each side scores in ordinary time. */
export type Rates = readonly [home: number, away: number];

/** Simulates the match from any board until the end. The same seed always gives the same match. */
export function* playTimed(rules: TimedRules, rates: Rates, seed: number, from: Board): Generator<Board> {
  const dice = seededRandom('play', seed, from.at);
  const matchTime = ordinaryTime(rules);
  /** Goals of both sides and, in some sports, the events that are counted; with their average number. */
  const events: readonly (readonly [Side | Count, number])[] = [
    ['HOME', rates[0]],
    ['AWAY', rates[1]],
    ...(rules.counts ? AVERAGE_COUNTS : []),
  ];
  const eventRate = events.reduce((all, [, average]) => all + average, 0);
  // Matches start up to a minute late, or a large number of them would change at the same moment.
  const startDelay = Math.round(seededRandom('whistle', seed)() * MINUTE);
  let board = from;
  while (board.phase !== END) {
    board = next(board);
    yield board;
  }

  function next(current: Board): Board {
    if (current.stopped) return resume(current);
    const phase = phaseOf(rules, current.phase);
    if (!phase) return nextPhase(rules, current, startDelay);
    // An interruption just before the end of a phase extends the phase.
    const end = Math.max(current.at, current.phaseAt + lengthOf(rules, phase, seed));
    if (phase.pause) return nextPhase(rules, current, end);
    const at = current.at + (-Math.log(1 - dice()) * matchTime) / eventRate;
    if (at >= end) return nextPhase(rules, current, end);
    const [event] = pickWeighted(events, ([, average]) => average, dice);
    const board = { ...current, at };
    return event === 'HOME' || event === 'AWAY' ? score(board, event) : count(board, event);
  }

  function count(current: Board, event: Count): Board {
    const side = dice() < 0.5 ? 'HOME' : 'AWAY';
    const counts = current.counts ?? NOTHING_COUNTED;
    return {
      ...current,
      counts: { ...counts, [event]: addPoints(counts[event], side) },
      stopped: event === 'RC' || event === 'PENALTY',
      penaltyFor: event === 'PENALTY' ? side : undefined,
    };
  }

  /** Continues after a red card or a penalty. Most penalties end in a goal. */
  function resume({ penaltyFor, ...current }: Board): Board {
    const on: Board = { ...current, at: current.at + MINUTE * (0.5 + dice() / 2), stopped: false };
    return penaltyFor && dice() < PENALTY_SCORED ? score(on, penaltyFor) : on;
  }

  function score(current: Board, side: Side): Board {
    const points = pickWeighted(rules.points, ([, share]) => share, dice)[0];
    const before = current.parts[current.part]!;
    return {
      ...current,
      parts: current.parts.with(current.part, addPoints(before, side, points)),
      firstGoal: current.firstGoal ?? side,
      lastGoal: side,
      suspendedUntil: rules.suspensionSeconds ? current.at + rules.suspensionSeconds * 1000 : undefined,
    };
  }
}

/** Returns `undefined` before the match and after its end. */
export function phaseOf(rules: TimedRules, name: string): Phase | undefined {
  return [...rules.phases, rules.extra].find((phase) => phase?.name === name);
}

/** Real duration of the match in milliseconds, without breaks, added time and extra time. */
function ordinaryTime(rules: TimedRules): number {
  const minutes = rules.phases.reduce((all, phase) => all + (phase.pause ? 0 : phase.minutes), 0);
  return (minutes * MINUTE) / (rules.pace ?? 1);
}

/** Real duration of a phase in milliseconds. The added time depends only on the seed. */
function lengthOf({ pace = 1 }: TimedRules, { name, minutes, added = 0 }: Phase, seed: number): number {
  const extra = added && 1 + Math.round(seededRandom('added', seed, name)() * (added - 1));
  return ((minutes + extra) * MINUTE) / pace;
}

function nextPhase(rules: TimedRules, current: Board, at: number): Board {
  const { phases, extra } = rules;
  const isExtraTime = current.phase === extra?.name;
  // Before the match the index is -1, so the first phase follows.
  const index = phases.findIndex(({ name }) => name === current.phase);
  const next = isExtraTime ? undefined : phases[index + 1];
  const [home, away] = sum(current.parts);
  const phase = next ?? (home === away ? extra : undefined);
  if (!phase) return { ...current, at, phase: END, phaseAt: at };
  const begun = { ...current, at, phase: phase.name, phaseAt: at };
  if (phase.pause) return begun;
  const parts: readonly Score[] = [...current.parts, [0, 0]];
  return { ...begun, parts, part: parts.length - 1 };
}
