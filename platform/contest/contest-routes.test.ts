import assert from 'node:assert/strict';
import { test } from 'node:test';
import { startTestPlatform } from '../testing/start-test-platform.ts';

process.env['TZ'] = 'Europe/Belgrade';
const { ask } = startTestPlatform();

test('all contests begin a round on Monday at midnight, in winter and in summer', async ({ mock }) => {
  for (const monday of [new Date(2026, 0, 5), new Date(2026, 6, 6)]) {
    mock.timers.enable({ apis: ['Date'], now: monday });
    const contests = Object.values(await ask('ana', '/getCurrentRankListMap/3.json')) as readonly {
      readonly contestRound: { readonly roundStartTime: number };
    }[];
    mock.timers.reset();
    for (const { contestRound } of contests) assert.equal(contestRound.roundStartTime, monday.getTime());
  }
});
