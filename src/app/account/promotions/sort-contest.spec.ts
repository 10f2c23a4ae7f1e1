import { expect, it } from 'vitest';
import { sortContest } from './sort-contest';

it('sorts by the latest round, then by the best rank, without changing the original list', () => {
  const list = [
    { contestRound: 9, rank: 1 },
    { contestRound: 10, rank: 2 },
    { contestRound: 10, rank: 1 },
  ];
  const [old, second, first] = list;
  expect(sortContest(list, 'contestRound', 'rank')).toEqual([first, second, old]);
  expect(list[0]).toBe(old);
});
