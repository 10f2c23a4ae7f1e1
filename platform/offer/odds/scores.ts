import { type Spread, added, chanceOf, shifted, subtracted } from './spread.ts';

/** How likely every score is that a match, or a part of it, can end with. */
export interface Scores {
  readonly home: Spread;
  readonly away: Spread;
  readonly total: Spread;
  /** Home less away. */
  readonly margin: Spread;
  at(home: number, away: number): number;
}

/** The two sides score without regard to each other. */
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

/** Every possible score is known, as after a set that somebody must win. */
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
