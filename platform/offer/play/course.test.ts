/*
 * Plays whole simulated matches from one day's fixtures and checks the resulting boards. One test
 * looks at order, ending and final score across sports; the other compares the boards around each
 * interruption in sport S.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { fixturesOf } from '../fixtures.ts';
import { programmeFor } from '../programme.ts';
import { END } from './board.ts';
import { courseOf, scoreOf } from './course.ts';
import { SPORT_RULES } from './sport-rules.ts';

const DAY = 20_600;
const LONGEST = 4 * 3_600_000;

test('plays every match of a day by the rules of its sport until the end', () => {
  for (const match of fixturesOf(DAY, programmeFor(0))) {
    const rules = SPORT_RULES[match.sport]!;
    // A race's course is just its starting board, so it would never reach END.
    if (rules.kind === 'race') continue;
    const course = courseOf(match);
    const name = `${match.sport} ${match.home} - ${match.away}`;
    course.forEach((board, i) =>
      assert.ok(i === 0 || board.at >= course[i - 1]!.at, `${name}: time goes back`),
    );
    const end = course.at(-1)!;
    const [home, away] = scoreOf(match.sport, end);
    assert.ok(end.phase === END && end.at < LONGEST, name);
    // A tie after the last phase leads to extra time again and again, so these sports can't end
    // level.
    if (rules.kind === 'sets') assert.equal(Math.max(home, away), rules.setsToWin, name);
    else if (rules.extra) assert.notEqual(home, away, name);
    assert.deepEqual(courseOf(match).at(-1), end, `${name}: the same match ends the same way`);
  }
});

test('lets only the side that takes a penalty score from it', () => {
  let goals = 0;
  for (const match of fixturesOf(DAY, programmeFor(0)).filter(({ sport }) => sport === 'S')) {
    courseOf(match).forEach((board, i, course) => {
      const [before, interrupted] = [course[i - 2], course[i - 1]];
      if (!interrupted?.stopped) return;
      for (const side of [0, 1] as const) {
        // A red card also stops play but adds no penalty, so the limit is then 0 for both sides.
        // Counts are missing until the first counted event.
        const penalties = interrupted.counts!.PENALTY[side] - (before!.counts?.PENALTY[side] ?? 0);
        const scored = scoreOf('S', board)[side] - scoreOf('S', interrupted)[side];
        assert.ok(scored <= penalties, `${match.home} - ${match.away}`);
        goals += scored;
      }
    });
  }
  // Without a single goal after an interruption, the checks above would pass without proving
  // anything.
  assert.ok(goals > 0);
});
