import { type Signal, computed } from '@angular/core';
import { expect, it } from 'vitest';
import { MatchSignals } from './match-signals';

declare const gc: () => void;

it('follows a match only while something that has read it is still referenced', async () => {
  const later = () => new Promise((resolve) => setTimeout(resolve));

  const signals = new MatchSignals();
  let runs = 0;
  const readers: Signal<number>[] = [7, 8].map((matchCode) =>
    computed(() => {
      signals.follow(matchCode);
      return ++runs;
    }),
  );
  signals.follow(9);
  readers.forEach((reader) => reader());
  expect([7, 8, 9].map((matchCode) => signals.markChanged(matchCode))).toEqual([true, true, false]);
  signals.announceChanges();
  readers.pop();
  await later();
  gc();
  await later();
  expect([7, 8].map((matchCode) => signals.markChanged(matchCode))).toEqual([true, false]);
  signals.announceChanges();
  expect([readers[0]!(), runs]).toEqual([3, 3]);
});
