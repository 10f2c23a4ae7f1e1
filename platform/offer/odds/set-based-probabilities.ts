import { type Board, type Score, sum } from '../play/board.ts';
import type { SetRules } from '../play/sport-rules.ts';
import { type ServeChances, isSetOver, isTieBreak, setsWon, targetOf, winsSet } from '../play/set-play.ts';
import type { MatchProbabilities } from './probabilities.ts';
import { type Cell, type Scores, joint, distributionBy } from './scores.ts';
import { type Distribution, added, certain } from './distribution.ts';

/** One way to a score in sets. Different ways lead to the same score, with different numbers of points. */
interface ScorePath {
  readonly sets: Score;
  readonly chance: number;
  readonly total: Distribution;
  readonly margin: Distribution;
}

/** Probabilities for a match played in sets that isn't decided yet, with the state `board`. */
export function setBasedProbabilities(
  rules: SetRules,
  serve: ServeChances,
  board: Board,
): MatchProbabilities {
  const isInSet = board.parts.length > 0 && !isSetOver(rules, board.parts, board.part);
  const finishedSets = isInSet ? board.part : board.parts.length;
  const remainingSets = scoresOfRemainingSets(rules, serve, board, finishedSets);
  const [home, away] = sum(board.parts.slice(0, finishedSets));
  const start: ScorePath = {
    sets: setsWon(rules, board),
    chance: 1,
    total: certain(home + away),
    margin: certain(home - away),
  };
  const ended = pathsToTheEnd(rules, start, remainingSets);
  const cells = ended.map(({ sets: [h, a], chance }): Cell => [h, a, chance]);
  const homeWins = cells.reduce((all, [h, a, chance]) => all + (h > a ? chance : 0), 0);
  // Sets after these might not be played.
  const certainSets = Math.max(rules.setsToWin, finishedSets + 1);
  const parts = remainingSets.slice(0, certainSets - finishedSets).map(joint);
  return {
    whole: joint(cells),
    winner: [homeWins, 1 - homeWins],
    part: (number) => parts[number - 1 - finishedSets] ?? null,
    points: addUp(ended),
  };
}

/** Returns the possible final scores of the current set and of all later ones. */
function scoresOfRemainingSets(
  rules: SetRules,
  serve: ServeChances,
  board: Board,
  finishedSets: number,
): readonly (readonly Cell[])[] {
  const pointChances = pointChancesOf(rules, serve, board);
  const isServeIrrelevant = pointChances.homeServes === pointChances.awayServes;
  const cache = new Map<string, readonly Cell[]>();
  return Array.from({ length: 2 * rules.setsToWin - 1 - finishedSets }, (_, i) => {
    const part = finishedSets + i;
    const to = targetOf(rules, part);
    const current = board.parts[part];
    if (current) return possibleSetScores(rules, pointChances, to, current, board.serving !== 'AWAY');
    // Sets that haven't begun are alike if they have the same target and the same side serves first.
    const homeServes = part % 2 === 0 || isServeIrrelevant;
    const key = `${to} ${homeServes}`;
    const scores =
      cache.get(key) ??
      possibleSetScores(rules, { ...pointChances, running: undefined }, to, [0, 0], homeServes);
    cache.set(key, scores);
    return scores;
  });
}

/** Returns all ways from `start` to the end of the match. `sets` are the possible scores of the remaining sets. */
function pathsToTheEnd(
  rules: SetRules,
  start: ScorePath,
  sets: readonly (readonly Cell[])[],
): readonly ScorePath[] {
  const ended: ScorePath[] = [];
  let open = [start];
  for (const scores of sets) {
    const paths = open.flatMap((path) => extendPath(path, scores));
    const isOver = (path: ScorePath) => Math.max(...path.sets) === rules.setsToWin;
    ended.push(...paths.filter(isOver));
    open = merge(paths.filter((path) => !isOver(path)));
  }
  // Open paths only remain if a test has set a score that can't occur.
  return [...ended, ...open];
}

/** Probability that the home side wins a point or, if sets consist of games, a game. */
interface PointChances {
  readonly homeServes: number;
  readonly awayServes: number;
  readonly tieBreak: number;
  /** The same for the game in progress. */
  readonly running?: number;
}

function pointChancesOf(
  rules: SetRules,
  [home, away]: ServeChances,
  { game = [0, 0], serving }: Board,
): PointChances {
  const tieBreak = 0.5 + 2 * (home - away);
  if (!rules.games) return { homeServes: home, awayServes: 1 - away, tieBreak };
  return {
    homeServes: gameChance(home),
    awayServes: 1 - gameChance(away),
    tieBreak,
    running: serving === 'AWAY' ? 1 - gameChance(away, game[1], game[0]) : gameChance(home, game[0], game[1]),
  };
}

/** Probability that the server wins the game from this score. From 3:3 on, a lead of two points decides. */
function gameChance(p: number, own = 0, other = 0): number {
  if (own >= 3 && other >= 3) {
    if (own === other) return leadOfTwoChance(p);
    return own > other ? p + (1 - p) * leadOfTwoChance(p) : p * leadOfTwoChance(p);
  }
  if (own >= 4) return 1;
  if (other >= 4) return 0;
  return p * gameChance(p, own + 1, other) + (1 - p) * gameChance(p, own, other + 1);
}

/** Probability of being the first to lead by two points after a tie. */
function leadOfTwoChance(p: number): number {
  return (p * p) / (p * p + (1 - p) * (1 - p));
}

/** Returns all final scores that a set can reach from `from`, with their probabilities. */
function possibleSetScores(
  rules: SetRules,
  pointChances: PointChances,
  to: number,
  from: Score,
  homeServes: boolean,
): readonly Cell[] {
  const final: Cell[] = [];
  /** Scores that are possible after `played` more points, if the set isn't over by then. */
  let open: readonly Cell[] = [[...from, 1]];
  for (let played = 0; open.length; played++) {
    const next = new Map<number, Cell>();
    const reach = (home: number, away: number, chance: number) => {
      if (chance < 1e-9) return;
      if (winsSet(home, away, to, rules) || winsSet(away, home, to, rules)) final.push([home, away, chance]);
      else next.set(home, [home, away, chance + (next.get(home)?.[2] ?? 0)]);
    };
    const isHomeServe = homeServes === (played % 2 === 0);
    const serveChance = isHomeServe ? pointChances.homeServes : pointChances.awayServes;
    const usual = played === 0 ? (pointChances.running ?? serveChance) : serveChance;
    for (const [home, away, chance] of open) {
      const p = isTieBreak(rules, [home, away]) ? pointChances.tieBreak : usual;
      if (rules.lead === 2 && !rules.games && home === away && home >= to - 1) {
        // From here the set could go on for ever, so it counts as won by the next two points.
        const byTwo = leadOfTwoChance(p);
        final.push([home + 2, away, chance * byTwo], [home, away + 2, chance * (1 - byTwo)]);
      } else {
        reach(home + 1, away, chance * p);
        reach(home, away + 1, chance * (1 - p));
      }
    }
    open = [...next.values()];
  }
  return final;
}

/** Returns the continuations of a path by one set: won by the home side, and won by the away side. */
function extendPath(path: ScorePath, scores: readonly Cell[]): ScorePath[] {
  const [home, away] = path.sets;
  const outcomes: readonly (readonly [sets: Score, cells: readonly Cell[]])[] = [
    [[home + 1, away], scores.filter(([h, a]) => h > a)],
    [[home, away + 1], scores.filter(([h, a]) => h < a)],
  ];
  return outcomes
    .filter(([, cells]) => cells.length)
    .map(([sets, cells]) => {
      const total = distributionBy(cells, ([h, a]) => h + a);
      const margin = distributionBy(cells, ([h, a]) => h - a);
      return {
        sets,
        chance: path.chance * cells.reduce((all, [, , chance]) => all + chance, 0),
        total: added(path.total, total),
        margin: added(path.margin, margin),
      };
    });
}

/** Combines the paths that lead to the same score in sets. */
function merge(paths: readonly ScorePath[]): ScorePath[] {
  const groups = Map.groupBy(paths, ({ sets }) => sets.join(':'));
  return [...groups.values()].map((group) => ({
    sets: group[0]!.sets,
    chance: group.reduce((all, { chance }) => all + chance, 0),
    ...addUp(group),
  }));
}

/** Returns the distributions of points over all paths together. */
function addUp(paths: readonly ScorePath[]): Pick<Scores, 'total' | 'margin'> {
  return {
    total: sumDistributions(paths.map(({ total }) => total)),
    margin: sumDistributions(paths.map(({ margin }) => margin)),
  };
}

function sumDistributions(distributions: readonly Distribution[]): Distribution {
  const from = Math.min(...distributions.map((distribution) => distribution.from));
  const end = Math.max(
    ...distributions.map((distribution) => distribution.from + distribution.chances.length),
  );
  const chances = new Float64Array(end - from);
  for (const distribution of distributions) {
    for (let i = 0; i < distribution.chances.length; i++)
      chances[distribution.from - from + i]! += distribution.chances[i]!;
  }
  return { from, chances };
}
