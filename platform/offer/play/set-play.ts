import { seededRandom } from '../seeded-random.ts';
import { type Board, END, NOT_STARTED, type Score, type Side, addPoints } from './board.ts';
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
    if (isSetOver(rules, current.parts, current.part)) return afterSet(rules, current);
    const at = current.at + rules.secondsPerPoint * 1000 * (0.5 + dice());
    const homeChance = current.serving === 'AWAY' ? 1 - serve[1] : serve[0];
    return point(rules, { ...current, at }, dice() < homeChance ? 'HOME' : 'AWAY');
  }
}

export function setsWon(rules: SetRules, { parts }: Pick<Board, 'parts'>): Score {
  const finished = parts.filter((_, i) => isSetOver(rules, parts, i));
  const home = finished.filter(([h, a]) => h > a).length;
  return [home, finished.length - home];
}

export function isSetOver(rules: SetRules, parts: readonly Score[], part: number): boolean {
  const [home, away] = parts[part] ?? [0, 0];
  const to = targetOf(rules, part);
  return winsSet(home, away, to, rules) || winsSet(away, home, to, rules);
}

/** Whether `own` points (or games) against `other` win a set that is played to `to` points. */
export function winsSet(own: number, other: number, to: number, { lead, games }: SetRules): boolean {
  return (own >= to && own - other >= lead) || (!!games && own === to + 1 && other === to);
}

export function targetOf({ setsToWin, pointsToWin, pointsToWinLastSet }: SetRules, part: number): number {
  return part === 2 * (setsToWin - 1) ? (pointsToWinLastSet ?? pointsToWin) : pointsToWin;
}

/** If both sides have won `pointsToWin` games, a tie-break decides the set. */
export function isTieBreak(rules: SetRules, [home, away]: Score): boolean {
  return !!rules.games && home === rules.pointsToWin && away === rules.pointsToWin;
}

/** Ends the match if it is decided. Otherwise the next set begins, in some sports after a pause. */
function afterSet(rules: SetRules, current: Board): Board {
  const { at, phase } = current;
  if (Math.max(...setsWon(rules, current)) >= rules.setsToWin)
    return { ...current, phase: END, phaseAt: at, game: undefined };
  if (rules.pause && phase !== rules.pause) return { ...current, phase: rules.pause, phaseAt: at };
  return beginSet(rules, current, at + rules.breakMinutes * 60_000);
}

function beginSet(rules: SetRules, current: Board, at: number): Board {
  const parts: readonly Score[] = [...current.parts, [0, 0]];
  const part = parts.length - 1;
  const game = rules.games ? ([0, 0] as const) : undefined;
  return { ...current, at, phase: rules.phases[part]!, phaseAt: at, part, parts, game };
}

function point(rules: SetRules, current: Board, winner: Side): Board {
  const set = current.parts[current.part]!;
  if (rules.games) {
    const game = addPoints(current.game ?? [0, 0], winner);
    const needed = isTieBreak(rules, set) ? POINTS_OF_A_TIE_BREAK : POINTS_OF_A_GAME;
    if (Math.max(...game) < needed || Math.abs(game[0] - game[1]) < 2) return { ...current, game };
  }
  // If a set consists of games or of a single point, the sides serve in turn. Otherwise the winner serves next.
  const isServeInTurn = rules.games || rules.pointsToWin === 1;
  const other = current.serving === 'HOME' ? 'AWAY' : 'HOME';
  return {
    ...current,
    parts: current.parts.with(current.part, addPoints(set, winner)),
    game: rules.games ? [0, 0] : undefined,
    serving: isServeInTurn ? other : winner,
  };
}
