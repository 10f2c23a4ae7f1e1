import { diceOf } from '../dice.ts';
import { type Board, END, NOT_STARTED, type Score, withScore } from './board.ts';
import type { SetRules } from './sport-rules.ts';

const POINTS_OF_A_GAME = 4;
const POINTS_OF_A_TIE_BREAK = 7;

/** Probability that each side wins a point on its own serve. */
export type ServeChances = readonly [home: number, away: number];

/** Simulates the match from any board, point by point, until one side has won enough sets. */
export function* playSets(rules: SetRules, serve: ServeChances, seed: number, from: Board): Generator<Board> {
  const dice = diceOf('play', seed, from.at);
  let board = from;
  while (board.phase !== END) {
    board = next(board);
    yield board;
  }

  function next(now: Board): Board {
    if (now.phase === NOT_STARTED)
      return beginSet(rules, { ...now, serving: dice() < 0.5 ? 'HOME' : 'AWAY' }, 0);
    const [home, away] = setsWon(rules, now);
    if (isSetOver(rules, now.parts, now.part)) {
      if (Math.max(home, away) === rules.setsToWin)
        return { ...now, phase: END, phaseAt: now.at, game: undefined };
      const isPaused = now.phase === rules.pause;
      if (rules.pause && !isPaused) return { ...now, phase: rules.pause, phaseAt: now.at };
      return beginSet(rules, now, now.at + rules.rest * 60_000);
    }
    const at = now.at + rules.seconds * 1000 * (0.5 + dice());
    return point(rules, { ...now, at }, dice() < (now.serving === 'AWAY' ? 1 - serve[1] : serve[0]));
  }
}

export function setsWon(rules: SetRules, { parts }: Pick<Board, 'parts'>): Score {
  let [home, away] = [0, 0];
  parts.forEach(([h, a], i) => {
    if (!isSetOver(rules, parts, i)) return;
    if (h > a) home++;
    else away++;
  });
  return [home, away];
}

export function isSetOver(rules: SetRules, parts: readonly Score[], part: number): boolean {
  const [home, away] = parts[part] ?? [0, 0];
  return wins(home, away, targetOf(rules, part), rules) || wins(away, home, targetOf(rules, part), rules);
}

/** Whether `own` points (or games) against `other` win a set. */
export function wins(own: number, other: number, to: number, { lead, games }: SetRules): boolean {
  return (own >= to && own - other >= lead) || (!!games && own === to + 1 && other === to);
}

export function targetOf({ setsToWin, to, lastTo }: SetRules, part: number): number {
  return part === 2 * (setsToWin - 1) ? (lastTo ?? to) : to;
}

/** If both sides have won `to` games, a tie-break decides the set. */
export function isTieBreak(rules: SetRules, [home, away]: Score): boolean {
  return !!rules.games && home === rules.to && away === rules.to;
}

function beginSet(rules: SetRules, now: Board, at: number): Board {
  const parts: readonly Score[] = [...now.parts, [0, 0]];
  const part = parts.length - 1;
  const game = rules.games ? ([0, 0] as const) : undefined;
  return { ...now, at, phase: rules.phases[part]!, phaseAt: at, part, parts, game };
}

function point(rules: SetRules, now: Board, isHome: boolean): Board {
  const set = now.parts[now.part]!;
  if (rules.games) {
    const game = add(now.game ?? [0, 0], isHome);
    const needed = isTieBreak(rules, set) ? POINTS_OF_A_TIE_BREAK : POINTS_OF_A_GAME;
    if (Math.max(...game) < needed || Math.abs(game[0] - game[1]) < 2) return { ...now, game };
  }
  const passes = rules.games || rules.to === 1;
  const other = now.serving === 'HOME' ? 'AWAY' : 'HOME';
  return {
    ...now,
    parts: withScore(now.parts, now.part, add(set, isHome)),
    game: rules.games ? [0, 0] : undefined,
    serving: passes ? other : isHome ? 'HOME' : 'AWAY',
  };
}

function add([home, away]: Score, isHome: boolean): Score {
  return isHome ? [home + 1, away] : [home, away + 1];
}
