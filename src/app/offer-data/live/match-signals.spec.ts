/*
 * Checks with three `computed` readers, whose values are their own run counts, that a reader runs
 * again only when its match is announced.
 */
import { computed } from '@angular/core';
import { expect, it } from 'vitest';
import { MatchSignals } from './match-signals';

it('notifies once per announcement, and only what follows a changed or freed match', () => {
  const signals = new MatchSignals();
  const runs = [0, 0, 0];
  const readers = [7, 8, 9].map((matchCode, i) =>
    computed(() => {
      signals.follow(matchCode);
      return ++runs[i]!;
    }),
  );
  const announce = () => {
    signals.announceChanges();
    return readers.map((reader) => reader());
  };
  expect(announce()).toEqual([1, 1, 1]);
  signals.markChanged(7);
  signals.markChanged(7);
  expect(announce()).toEqual([2, 1, 1]);
  // Match 8 loses its signal, so its reader must run once more to get a new one, or the mark below
  // would reach nobody.
  signals.keepOnly(new Map([7, 9].map((matchCode) => [matchCode, {}])));
  expect(announce()).toEqual([2, 2, 1]);
  signals.markChanged(8);
  expect(announce()).toEqual([2, 3, 1]);
});
