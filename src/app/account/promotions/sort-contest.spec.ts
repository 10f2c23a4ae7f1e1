import { expect, it } from 'vitest';
import { sortContest } from './sort-contest';

it('puts the latest round first, its best place on top, and leaves the list as it was', () => {
  const list = [
    { contestRound: 9, rank: 1 },
    { contestRound: 10, rank: 2 },
    { contestRound: 10, rank: 1 },
  ];
  const [old, second, first] = list;
  expect(sortContest(list, 'contestRound', 'rank')).toEqual([first, second, old]);
  expect(list[0]).toBe(old);
});
