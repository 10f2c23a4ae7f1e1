import { expect, it } from 'vitest';
import { stepDown, stepUp, parseSteps } from './money-steps';

it.each([
  [null, []],
  [' ', []],
  [' 100 , 200,500 ', [100, 200, 500]],
])('parses the steps in %j', (list, steps) => expect(parseSteps(list)).toEqual(steps));

const STEPS = [500, 1000, 2000];

it.each<[number | null, readonly number[], { least?: number; most?: number }, number | null, number | null]>([
  [null, STEPS, {}, null, 500],
  [500, STEPS, {}, 500, 1000],
  [700, STEPS, {}, 500, 1000],
  [3000, STEPS, {}, 2000, 3000],
  [700, STEPS, { least: 500, most: 100_000 }, 500, 1000],
  [500, STEPS, { least: 500, most: 100_000 }, 500, 1000],
  [500, [100, 500, 1000], { least: 500, most: 5000 }, 5000, 1000],
  [500, [100, 500, 1000], { least: 500 }, 500, 1000],
  [1000, STEPS, { least: 500, most: 1500 }, 500, 1500],
])(
  'from %s with the steps %j and the limits %o, "–" returns %s and "+" returns %s',
  (amount, steps, bounds, down, up) => {
    const { least, most } = bounds;
    expect([stepDown(steps, amount, { min: least, wrapTo: most }), stepUp(steps, amount, most)]).toEqual([
      down,
      up,
    ]);
  },
);
