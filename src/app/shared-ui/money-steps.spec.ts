import { expect, it } from 'vitest';
import { stepDown, stepUp, parseSteps } from './money-steps';

it.each([
  [null, []],
  [' ', []],
  [' 100 , 200,500 ', [100, 200, 500]],
])('parses the steps in %j', (list, steps) => expect(parseSteps(list)).toEqual(steps));

const STEPS = [500, 1000, 2000];

it.each<[number | null, readonly number[], { min?: number; max?: number }, number | null, number | null]>([
  [null, STEPS, {}, null, 500],
  [500, STEPS, {}, 500, 1000],
  [700, STEPS, {}, 500, 1000],
  [3000, STEPS, {}, 2000, 3000],
  [700, STEPS, { min: 500, max: 100_000 }, 500, 1000],
  [500, STEPS, { min: 500, max: 100_000 }, 500, 1000],
  [500, [100, 500, 1000], { min: 500, max: 5000 }, 5000, 1000],
  [500, [100, 500, 1000], { min: 500 }, 500, 1000],
  [1000, STEPS, { min: 500, max: 1500 }, 500, 1500],
])(
  'from %s with the steps %j and the limits %o, "–" returns %s and "+" returns %s',
  (amount, steps, { min, max }, down, up) =>
    expect([stepDown(steps, amount, { min, wrapTo: max }), stepUp(steps, amount, max)]).toEqual([down, up]),
);
