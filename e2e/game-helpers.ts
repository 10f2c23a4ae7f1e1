import type { TestPlatform } from './platform-fixture.ts';

/** Sevens on the first three reels. */
const REELS = [
  ['seven', 'gem', 'plum'],
  ['bell', 'seven', 'lemon'],
  ['orange', 'cherries', 'seven'],
  ['gem', 'plum', 'lemon'],
  ['seven', 'gem', 'plum'],
];

/** Makes the next round of a game win half of its stake: 10 of 20. */
export const prepareHalfWin = (platform: TestPlatform) => platform.steer('games/deal', REELS);
