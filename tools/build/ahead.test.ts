import assert from 'node:assert/strict';
import { test } from 'node:test';
import { fetchingAhead } from './ahead.ts';

test('an import has all its files fetched first, but for those of the first download', () => {
  const scripts = new Map([
    ['main-1.js', 'import{a}from"./chunk-a.js";import(`./chunk-b.js`).then(b=>b.c);import("./chunk-a.js")'],
    ['chunk-a.js', 'export const a=1'],
    ['chunk-b.js', 'import"./chunk-d.js";import{a}from"./chunk-a.js";export{c}from"./chunk-c.js"'],
    ['chunk-c.js', 'import{b}from"./chunk-b.js"'],
    ['chunk-d.js', ''],
  ]);
  assert.equal(
    fetchingAhead(scripts, 'main-1.js').get('main-1.js'),
    'import{a}from"./chunk-a.js";' +
      'fetchAhead(["chunk-b.js","chunk-d.js","chunk-c.js"]).then(()=>import(`./chunk-b.js`)).then(b=>b.c);' +
      'import("./chunk-a.js")',
  );
});
