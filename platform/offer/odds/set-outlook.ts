/*
 * Works out the chances for the rest of a match in sets by calculating its possible courses
 * instead of drawing random ones. `setOutlook` turns the chances on serve into chances per unit,
 * lets `waysToEnd` list the final scores of the sets still to come, and chains these sets with
 * `follow`. After each set, roads with the same score in sets are merged, which keeps their number
 * small without losing the spreads of total and margin. Finished sets enter through the starting
 * road, and a running set continues from its current score.
 */
import { type Board, END, type Score, sum } from '../play/board.ts';
import type { SetRules } from '../play/sport-rules.ts';
import { type ServeChances, isSetOver, isTieBreak, setsWon, targetOf, wins } from '../play/set-play.ts';
import type { Outlook } from './outlook.ts';
import { type Cell, type Scores, joint, spreadBy } from './scores.ts';
import { type Spread, added, certain } from './spread.ts';

/** One way to a score in sets. Different ways lead to the same score, with different numbers of points. */
interface Road {
  readonly sets: Score;
  readonly chance: number;
  readonly total: Spread;
  readonly margin: Spread;
}

/** Probabilities for a match played in sets, with the state `board`. */
export function setOutlook(rules: SetRules, serve: ServeChances, board: Board): Outlook {
  const isBetween = board.parts.length > 0 && isSetOver(rules, board.parts, board.part);
  // Index of the set in progress, or null before the first set, between two sets and after the
  // end. With null, the next set is calculated from 0:0.
  const running = board.phase === END || !board.parts.length || isBetween ? null : board.part;
  const done = running === null ? board.parts.length : running;
  const units = unitsOf(rules, serve, board);
  const fresh = new Map<string, readonly Cell[]>();
  const waysOf = (part: number) => {
    const to = targetOf(rules, part);
    if (part === running) return waysToEnd(rules, units, to, board.parts[part]!, board.serving !== 'AWAY');
    // The home side serves first in sets with an even index. If serving makes no difference, the
    // flag is always true, so that both cases share one cache entry.
    const homeServes = part % 2 === 0 || units.homeServes === units.awayServes;
    const key = `${to} ${homeServes}`;
    const known =
      fresh.get(key) ?? waysToEnd(rules, { ...units, running: undefined }, to, [0, 0], homeServes);
    fresh.set(key, known);
    return known;
  };
  const sets = Array.from({ length: 2 * rules.setsToWin - 1 }, (_, part): readonly Cell[] | null =>
    part < done ? null : waysOf(part),
  );
  // The running set is left out, because the final scores from `waysToEnd` already contain its
  // points. Adding them here would count them twice.
  const [home, away] = sum(board.parts.slice(0, done));
  const start: Road = {
    sets: setsWon(rules, board),
    chance: 1,
    total: certain(home + away),
    margin: certain(home - away),
  };

  let open = [start];
  const ended: Road[] = [];
  // Each pass plays one more set on the roads that are still undecided. With three sets to win, a
  // road at 2:1 splits into 3:1, which has ended, and 2:2, which stays open.
  for (let part = done; open.length; part++) {
    const roads = open.flatMap((road) => follow(road, sets[part] ?? []));
    const isOver = (road: Road) => Math.max(...road.sets) === rules.setsToWin;
    ended.push(...roads.filter(isOver));
    open = merge(roads.filter((road) => !isOver(road)));
  }

  const cells = ended.map(({ sets: [h, a], chance }): Cell => [h, a, chance]);
  const whole = joint(cells.length ? cells : [[...start.sets, 1]]);
  const homeWins = cells.reduce((all, [h, a, chance]) => all + (h > a ? chance : 0), 0);
  const parts: (Scores | undefined)[] = [];
  return {
    whole,
    winner: cells.length ? [homeWins, 1 - homeWins] : start.sets[0] > start.sets[1] ? [1, 0] : [0, 1],
    part: (number) => {
      const ways = sets[number - 1];
      // A set gets probabilities only if it will surely be played: the first `setsToWin` sets, or
      // the one after the finished sets. With three sets to win and one finished, that is up to
      // set 3, while set 4 returns null.
      const isCertain = number <= Math.max(rules.setsToWin, done + 1);
      return ways && isCertain ? (parts[number] ??= joint(ways)) : null;
    },
    points: ended.length ? united(ended) : start,
  };
}

/** Probability that the home side wins a point or, if sets consist of games, a game. */
interface Units {
  readonly homeServes: number;
  readonly awayServes: number;
  readonly tieBreak: number;
  /** The same for the game in progress. */
  readonly running?: number;
}

function unitsOf(rules: SetRules, [home, away]: ServeChances, { game = [0, 0], serving }: Board): Units {
  // The lead on serve counts double from an even start: 0.65 against 0.62 gives 0.56. The two
  // chances must differ by less than 0.25 for this to stay between 0 and 1.
  const tieBreak = 0.5 + 2 * (home - away);
  if (!rules.games) return { homeServes: home, awayServes: 1 - away, tieBreak };
  // With games as units, the chance per point becomes a chance per game. `gameChance` looks from
  // the server's side, so when the away side serves, the score is swapped and the result
  // subtracted from 1.
  return {
    homeServes: gameChance(home),
    awayServes: 1 - gameChance(away),
    tieBreak,
    running: serving === 'AWAY' ? 1 - gameChance(away, game[1], game[0]) : gameChance(home, game[0], game[1]),
  };
}

/** Probability that the server wins the game from this score. From 3:3 on, a lead of two points decides. */
function gameChance(p: number, own = 0, other = 0): number {
  // This has to come before the checks for four points, because 4:3 is only an advantage here and
  // not a won game. With p = 0.6, level is 0.36 / 0.52 = 0.69; one point ahead gives 0.6 + 0.4 *
  // 0.69 = 0.88, one behind 0.6 * 0.69 = 0.42.
  if (own >= 3 && other >= 3) {
    const level = (p * p) / (p * p + (1 - p) * (1 - p));
    return own === other ? level : own > other ? p + (1 - p) * level : p * level;
  }
  if (own >= 4) return 1;
  if (other >= 4) return 0;
  return p * gameChance(p, own + 1, other) + (1 - p) * gameChance(p, own, other + 1);
}

/** Returns all final scores that a set can reach from `from`, with their probabilities. */
function waysToEnd(
  rules: SetRules,
  units: Units,
  to: number,
  from: Score,
  homeServes: boolean,
): readonly Cell[] {
  const ends: Cell[] = [];
  let level: Cell[] = [[...from, 1]];
  for (let played = 0; level.length; played++) {
    // Scores in one round have the same number of units played, so the home score alone identifies
    // them. Paths that meet at the same score add up their chances.
    const next = new Map<number, Cell>();
    const reach = (home: number, away: number, chance: number) => {
      // Very unlikely branches are dropped, which limits the work. The chances returned can
      // therefore add up to slightly less than 1.
      if (chance < 1e-9) return;
      if (wins(home, away, to, rules) || wins(away, home, to, rules)) ends.push([home, away, chance]);
      else next.set(home, [home, away, chance + (next.get(home)?.[2] ?? 0)]);
    };
    // The serve changes after each unit, starting with the side given by `homeServes`.
    const isHomeServe = homeServes === (played % 2 === 0);
    const ordinary = isHomeServe ? units.homeServes : units.awayServes;
    for (const [home, away, chance] of level) {
      // The game in progress affects only the first unit, since its score is gone afterwards. A
      // tie-break ignores that score and uses its own chance.
      const p = isTieBreak(rules, [home, away])
        ? units.tieBreak
        : played
          ? ordinary
          : (units.running ?? ordinary);
      // A set that is level one point before the target could go on without end, so it is closed
      // with a formula. At 24:24 with a target of 25, it is recorded as 26:24 or 24:26, and these
      // also stand for longer endings.
      if (rules.lead === 2 && !rules.games && home === away && home >= to - 1) {
        const byTwo = (p * p) / (p * p + (1 - p) * (1 - p));
        ends.push([home + 2, away, chance * byTwo], [home, away + 2, chance * (1 - byTwo)]);
      } else {
        reach(home + 1, away, chance * p);
        reach(home, away + 1, chance * (1 - p));
      }
    }
    level = [...next.values()];
  }
  return ends;
}

/**
 * Continues a road by one set, with at most one road for a home win and one for an away win. The
 * split keeps total and margin tied to the score in sets. A side that can't win the set any more
 * gets no road.
 */
function follow(road: Road, ways: readonly Cell[]): Road[] {
  const [home, away] = road.sets;
  const won = ways.filter(([h, a]) => h > a);
  const lost = ways.filter(([h, a]) => h < a);
  const go = (cells: readonly Cell[], sets: Score): Road[] =>
    cells.length
      ? [
          {
            sets,
            chance: road.chance * cells.reduce((all, [, , chance]) => all + chance, 0),
            total: added(
              road.total,
              spreadBy(cells, ([h, a]) => h + a),
            ),
            margin: added(
              road.margin,
              spreadBy(cells, ([h, a]) => h - a),
            ),
          },
        ]
      : [];
  return [...go(won, [home + 1, away]), ...go(lost, [home, away + 1])];
}

function merge(roads: readonly Road[]): Road[] {
  const groups = Map.groupBy(roads, ({ sets }) => sets.join(':'));
  return [...groups.values()].map((group) => ({
    sets: group[0]!.sets,
    chance: group.reduce((all, { chance }) => all + chance, 0),
    ...united(group),
  }));
}

function united(roads: readonly Road[]): Pick<Scores, 'total' | 'margin'> {
  return {
    total: overlaid(roads.map(({ total }) => total)),
    margin: overlaid(roads.map(({ margin }) => margin)),
  };
}

/**
 * Adds up spreads by value, where index i stands for `from` + i. Spreads from 3 with two chances
 * and from 4 with three give one from 3 with four. No weights are applied, so the chance of a road
 * must already be contained in its spreads. The list must not be empty.
 */
function overlaid(spreads: readonly Spread[]): Spread {
  const from = Math.min(...spreads.map((spread) => spread.from));
  const end = Math.max(...spreads.map((spread) => spread.from + spread.chances.length));
  const chances = new Float64Array(end - from);
  for (const spread of spreads) {
    for (let i = 0; i < spread.chances.length; i++) chances[spread.from - from + i]! += spread.chances[i]!;
  }
  return { from, chances };
}
