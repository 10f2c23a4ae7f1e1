import assert from 'node:assert/strict';
import { test } from 'node:test';
import { SPORTS } from '../../platform/offer/sports.ts';
import { MORE_ICONS } from './icon-table.ts';

test('every sport of the offer has an icon of its own', () => {
  const drawings = SPORTS.map(({ code }) => MORE_ICONS[`sport-${code}`]);
  assert.equal(new Set(drawings).size, SPORTS.length);
  assert.ok(!drawings.includes(undefined));
});
