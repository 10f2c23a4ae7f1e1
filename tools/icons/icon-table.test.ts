import assert from 'node:assert/strict';
import { test } from 'node:test';
import { SPORTS } from '../../platform/offer/sports.ts';
import { FIRST_ICONS, MORE_ICONS } from './icon-table.ts';

test('has a different icon for every sport', () => {
  const icons = { ...FIRST_ICONS, ...MORE_ICONS };
  const drawings = SPORTS.map(({ code }) => icons[`sport-${code}`]);
  assert.equal(new Set(drawings).size, SPORTS.length);
  assert.ok(!drawings.includes(undefined));
});
