import { type Distribution, added, chanceOf, subtracted } from './distribution.ts';

/** Probabilities of the possible final scores of a match or of one of its parts. */
export interface Scores {
  readonly home: Distribution;
  readonly away: Distribution;
  readonly total: Distribution;
  /** Home minus away. */
  readonly margin: Distribution;
  at(home: number, away: number): number;
}

/** For sports in which the scores of the two sides don't depend on each other. */
export function independent(home: Distribution, away: Distribution): Scores {
  let total: Distribution | undefined;
  let margin: Distribution | undefined;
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
    home: distributionBy(cells, ([home]) => home),
    away: distributionBy(cells, ([, away]) => away),
    total: distributionBy(cells, ([home, away]) => home + away),
    margin: distributionBy(cells, ([home, away]) => home - away),
    at: (h, a) =>
      cells.reduce((all, [home, away, chance]) => all + (home === h && away === a ? chance : 0), 0),
  };
}

export function distributionBy(cells: readonly Cell[], value: (cell: Cell) => number): Distribution {
  const values = cells.map(value);
  const from = Math.min(...values);
  const chances = new Float64Array(Math.max(...values) - from + 1);
  for (const cell of cells) chances[value(cell) - from]! += cell[2];
  return { from, chances };
}
