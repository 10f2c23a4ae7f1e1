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
    if (rules.kind === 'race') continue;
    const course = courseOf(match);
    const name = `${match.sport} ${match.home} - ${match.away}`;
    course.forEach((board, i) =>
      assert.ok(i === 0 || board.at >= course[i - 1]!.at, `${name}: time goes back`),
    );
    const end = course.at(-1)!;
    const [home, away] = scoreOf(match.sport, end);
    assert.ok(end.phase === END && end.at < LONGEST, name);
    if (rules.kind === 'sets') assert.equal(Math.max(home, away), rules.setsToWin, name);
    else if (rules.extra) assert.notEqual(home, away, name);
    assert.deepEqual(courseOf(match).at(-1), end, `${name}: the same match ends the same way`);
  }
});
