import { type Random, seededRandom } from '../seeded-random.ts';
import { type Board, type Count, END, NOT_STARTED, type Score, sum, withScore } from './board.ts';
import type { Phase, TimedRules } from './sport-rules.ts';

const MINUTE = 60_000;
/** Average count per match, for both sides together. */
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
  // Matches start up to a minute late, or a large number of them would change at the same moment.
  const startDelay = Math.round(seededRandom('whistle', seed)() * MINUTE);
  let board = from;
  while (board.phase !== END) {
    board = next(board);
    yield board;
  }

  function next(current: Board): Board {
    const phase = phaseOf(rules, current.phase);
    // An interruption just before the end of a phase extends the phase.
    const end = phase ? Math.max(current.at, current.phaseAt + lengthOf(rules, phase, seed)) : startDelay;
    if (current.stopped) return resume(current);
    if (!phase || phase.pause) return nextPhase(rules, current, end);
    const eventRate =
      rates[0] +
      rates[1] +
      (rules.counts ? AVERAGE_COUNTS.reduce((all, [, average]) => all + average, 0) : 0);
    const at = current.at + (-Math.log(1 - dice()) * matchTime) / eventRate;
    if (at >= end) return nextPhase(rules, current, end);
    return applyEvent({ ...current, at }, dice() * eventRate);
  }

  function applyEvent(current: Board, roll: number): Board {
    if (roll < rates[0] + rates[1]) return score(current, roll < rates[0]);
    let left = roll - rates[0] - rates[1];
    const [count] = AVERAGE_COUNTS.find(([, average]) => (left -= average) < 0) ?? AVERAGE_COUNTS[0]!;
    const counts = { ...(current.counts ?? NOTHING_COUNTED) };
    const [home, away] = counts[count];
    counts[count] = dice() < 0.5 ? [home + 1, away] : [home, away + 1];
    return { ...current, counts, stopped: count === 'RC' || count === 'PENALTY' };
  }

  /** Continues after a red card or a penalty. Most penalties end in a goal. */
  function resume(current: Board): Board {
    const on: Board = { ...current, at: current.at + MINUTE * (0.5 + dice() / 2), stopped: false };
    const isPenalty = dice() < 0.6;
    return isPenalty && dice() < PENALTY_SCORED ? score(on, dice() < 0.5) : on;
  }

  function score(current: Board, isHome: boolean): Board {
    const points = pointsOf(rules, dice);
    const [home, away] = current.parts[current.part]!;
    const side = isHome ? 'HOME' : 'AWAY';
    return {
      ...current,
      parts: withScore(current.parts, current.part, isHome ? [home + points, away] : [home, away + points]),
      firstGoal: current.firstGoal ?? side,
      lastGoal: side,
      suspendedUntil: rules.suspensionSeconds ? current.at + rules.suspensionSeconds * 1000 : undefined,
    };
  }
}

export function phaseOf(rules: TimedRules, name: string): Phase | undefined {
  return (
    rules.phases.find((phase) => phase.name === name) ??
    (rules.extra?.name === name ? rules.extra : undefined)
  );
}

/** Real duration of the match in milliseconds, without breaks, added time and extra time. */
export function ordinaryTime(rules: TimedRules): number {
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
  const index =
    current.phase === NOT_STARTED ? 0 : phases.findIndex(({ name }) => name === current.phase) + 1;
  const wasExtra = current.phase === extra?.name;
  const [home, away] = sum(current.parts);
  const next = wasExtra ? undefined : phases[index];
  const phase = next ?? (home === away ? extra : undefined);
  if (!phase) return { ...current, at, phase: END, phaseAt: at };
  const begun = { ...current, at, phase: phase.name, phaseAt: at };
  if (phase.pause) return begun;
  const parts: readonly Score[] = [...current.parts, [0, 0]];
  return { ...begun, parts, part: parts.length - 1 };
}

function pointsOf({ points }: TimedRules, dice: Random): number {
  let roll = dice();
  return (points.find(([, share]) => (roll -= share) < 0) ?? points.at(-1)!)[0];
}
