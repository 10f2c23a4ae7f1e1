import { seededRandom } from '../seeded-random.ts';
import { type Board, END, NOT_STARTED, type Score, withScore } from './board.ts';
import type { SetRules } from './sport-rules.ts';

const POINTS_OF_A_GAME = 4;
const POINTS_OF_A_TIE_BREAK = 7;

/** Probability that each side wins a point on its own serve. */
export type ServeChances = readonly [home: number, away: number];

/** Simulates the match from any board, point by point, until one side has won enough sets. */
export function* playSets(rules: SetRules, serve: ServeChances, seed: number, from: Board): Generator<Board> {
  const dice = seededRandom('play', seed, from.at);
  let board = from;
  while (board.phase !== END) {
    board = next(board);
    yield board;
  }

  function next(current: Board): Board {
    if (current.phase === NOT_STARTED)
      return beginSet(rules, { ...current, serving: dice() < 0.5 ? 'HOME' : 'AWAY' }, 0);
    const [home, away] = setsWon(rules, current);
    if (isSetOver(rules, current.parts, current.part)) {
      if (Math.max(home, away) === rules.setsToWin)
        return { ...current, phase: END, phaseAt: current.at, game: undefined };
      const isPaused = current.phase === rules.pause;
      if (rules.pause && !isPaused) return { ...current, phase: rules.pause, phaseAt: current.at };
      return beginSet(rules, current, current.at + rules.breakMinutes * 60_000);
    }
    const at = current.at + rules.secondsPerPoint * 1000 * (0.5 + dice());
    return point(rules, { ...current, at }, dice() < (current.serving === 'AWAY' ? 1 - serve[1] : serve[0]));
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
  return (
    winsSet(home, away, targetOf(rules, part), rules) || winsSet(away, home, targetOf(rules, part), rules)
  );
}

/** Whether `own` points (or games) against `other` win a set. */
export function winsSet(own: number, other: number, to: number, { lead, games }: SetRules): boolean {
  return (own >= to && own - other >= lead) || (!!games && own === to + 1 && other === to);
}

export function targetOf({ setsToWin, pointsToWin, pointsToWinLastSet }: SetRules, part: number): number {
  return part === 2 * (setsToWin - 1) ? (pointsToWinLastSet ?? pointsToWin) : pointsToWin;
}

/** If both sides have won `to` games, a tie-break decides the set. */
export function isTieBreak(rules: SetRules, [home, away]: Score): boolean {
  return !!rules.games && home === rules.pointsToWin && away === rules.pointsToWin;
}

function beginSet(rules: SetRules, current: Board, at: number): Board {
  const parts: readonly Score[] = [...current.parts, [0, 0]];
  const part = parts.length - 1;
  const game = rules.games ? ([0, 0] as const) : undefined;
  return { ...current, at, phase: rules.phases[part]!, phaseAt: at, part, parts, game };
}

function point(rules: SetRules, current: Board, isHome: boolean): Board {
  const set = current.parts[current.part]!;
  if (rules.games) {
    const game = add(current.game ?? [0, 0], isHome);
    const needed = isTieBreak(rules, set) ? POINTS_OF_A_TIE_BREAK : POINTS_OF_A_GAME;
    if (Math.max(...game) < needed || Math.abs(game[0] - game[1]) < 2) return { ...current, game };
  }
  const passes = rules.games || rules.pointsToWin === 1;
  const other = current.serving === 'HOME' ? 'AWAY' : 'HOME';
  return {
    ...current,
    parts: withScore(current.parts, current.part, add(set, isHome)),
    game: rules.games ? [0, 0] : undefined,
    serving: passes ? other : isHome ? 'HOME' : 'AWAY',
  };
}

function add([home, away]: Score, isHome: boolean): Score {
  return isHome ? [home + 1, away] : [home, away + 1];
}
