import assert from 'node:assert/strict';
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { test } from 'node:test';
import { lightenFirst } from './first-script.ts';

test('the first script leaves out what only later ones use, and both share their variables', async (t) => {
  const scripts = await lightenFirst(
    new Map([
      [
        'main-1.js',
        `let visits = 0, taps = 0, ɵɵdefineService = (service) => service;
        function visit() { visits = 1 }
        function visited() { return visits }
        function tap() { taps++ }
        class Page { static ɵprov = ɵɵdefineService({ token: Page }); title = 'Only later' }
        visit();
        globalThis.open = () => import('./chunk-1.js');
        globalThis.tapped = () => taps;
        export{visited as a,tap as b,Page as c};`,
      ],
      [
        'chunk-1.js',
        `import{a as visited,b as tap,c as Page}from"./main-1.js";
        tap();
        export const seen = [new Page().title, visited()];`,
      ],
    ]),
    'main-1.js',
  );
  const [[first, text]] = [...scripts] as [[string, string]];
  assert.match(first, /^main-\w{8}\.js$/);
  assert.doesNotMatch(text, /Only later/);

  const folder = mkdtempSync(join(tmpdir(), 'scripts-'));
  t.after(() => rmSync(folder, { recursive: true }));
  writeFileSync(join(folder, 'package.json'), '{ "type": "module" }');
  for (const [name, script] of scripts) writeFileSync(join(folder, name), script);
  await import(join(folder, first));
  const { open, tapped } = globalThis as unknown as { open(): Promise<{ seen: unknown }>; tapped(): number };
  assert.deepEqual((await open()).seen, ['Only later', 1]);
  assert.equal(tapped(), 1);
});
