import { type Spread, added, chanceOf, shifted, subtracted } from './spread.ts';

/** Probabilities of the possible final scores of a match or of one of its parts. */
export interface Scores {
  readonly home: Spread;
  readonly away: Spread;
  readonly total: Spread;
  /** Home minus away. */
  readonly margin: Spread;
  at(home: number, away: number): number;
}

/** For sports in which the scores of the two sides don't depend on each other. */
export function independent(home: Spread, away: Spread): Scores {
  let total: Spread | undefined;
  let margin: Spread | undefined;
  return {
    home,
    away,
    get total() {
      return (total ??= added(home, away));
    },
    get margin() {
      return (margin ??= subtracted(home, away));
    },
    at: (h, a) => chanceOf(home, h) * chanceOf(away, a),
  };
}

export type Cell = readonly [home: number, away: number, chance: number];

/** For a known list of possible scores, such as those of a set, which always has a winner. */
export function joint(cells: readonly Cell[]): Scores {
  return {
    home: spreadBy(cells, ([home]) => home),
    away: spreadBy(cells, ([, away]) => away),
    total: spreadBy(cells, ([home, away]) => home + away),
    margin: spreadBy(cells, ([home, away]) => home - away),
    at: (h, a) =>
      cells.reduce((all, [home, away, chance]) => all + (home === h && away === a ? chance : 0), 0),
  };
}

export function spreadBy(cells: readonly Cell[], value: (cell: Cell) => number): Spread {
  const values = cells.map(value);
  const from = Math.min(...values);
  const chances = new Float64Array(Math.max(...values) - from + 1);
  cells.forEach((cell, i) => (chances[values[i]! - from]! += cell[2]));
  return shifted({ from: 0, chances }, from);
}
