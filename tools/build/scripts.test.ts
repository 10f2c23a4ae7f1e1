import assert from 'node:assert/strict';
import { mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { SourceMap } from 'node:module';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { after, test } from 'node:test';
import { transformSync } from 'esbuild';
import { rewriteScripts } from './scripts.ts';

const MAIN = `
  let visits = 0, taps = 0, ɵɵdefineService = (service) => service;
  function visit() { visits = 1 }
  function visited() { return visits }
  function tap() { taps++ }
  class Page { static ɵprov = ɵɵdefineService({ token: Page }); title = 'Only later' }
  visit();
  globalThis.open = () => import('./chunk-1.js');
  globalThis.tapped = () => taps;
  export { visited as a, tap as b, Page as c };`;
const LATER = `
  import { a as visited, b as tap, c as Page } from "./main-1.js";
  import { d as names } from "./chunk-2.js";
  tap();
  export const seen = [new Page().title, visited(), names.length];`;
const SHARED = `
  export const d = ['Ana', 'Boris'];`;

const root = mkdtempSync(join(tmpdir(), 'scripts-'));
after(() => rmSync(root, { recursive: true }));
let releases = 0;

/** What a release with these scripts of the builder leaves in its folder. */
async function release(scripts: Record<string, string> = {}) {
  const folder = join(root, `${++releases}/`);
  mkdirSync(folder);
  writeFileSync(join(folder, 'package.json'), '{ "type": "module" }');
  const outputs: Record<string, object> = {};
  for (const [name, text] of Object.entries({ main: MAIN, later: LATER, shared: SHARED, ...scripts })) {
    const file = { main: 'main-1.js', later: 'chunk-1.js', shared: 'chunk-2.js' }[name]!;
    const { code, map } = transformSync(text, {
      sourcefile: `${name}.ts`,
      sourcemap: 'external',
      minifyWhitespace: true,
    });
    writeFileSync(folder + file, code);
    writeFileSync(`${folder + file}.map`, map);
    outputs[file] = { inputs: { [`${name}.ts`]: {} } };
  }
  writeFileSync(join(folder, 'stats.json'), JSON.stringify({ outputs }));
  writeFileSync(join(folder, 'index.html'), '<script src="main-1.js" type="module"></script>');
  await rewriteScripts(folder, join(folder, 'stats.json'));
  const page = readFileSync(join(folder, 'index.html'), 'utf8');
  const [, map, first] = /^<script type="importmap">(.*)<\/script><script src="(.*)" type/.exec(page)!;
  const { imports } = JSON.parse(map!) as { imports: Record<string, string> };
  return { folder, first: first!, imports };
}

test('the first script leaves out what only later ones use, and both share their variables', async () => {
  const { folder, first, imports } = await release();
  assert.match(first, /^\.\/main-\w{8}\.js$/);
  assert.doesNotMatch(readFileSync(join(folder, first), 'utf8'), /Only later/);

  // As the import map of a page has it.
  for (const [name, file] of Object.entries(imports)) {
    writeFileSync(join(folder, name), readFileSync(join(folder, file)));
  }
  const fetched: string[] = [];
  Object.assign(globalThis, { fetchAhead: async (names: string[]) => fetched.push(...names) });
  await import(join(folder, 'main.js'));
  const { open, tapped } = globalThis as unknown as { open(): Promise<{ seen: unknown }>; tapped(): number };
  assert.deepEqual((await open()).seen, ['Only later', 1, 2]);
  assert.equal(tapped(), 1);
  assert.deepEqual(
    fetched.toSorted(),
    Object.keys(imports)
      .filter((name) => name !== './main.js')
      .toSorted(),
  );
});

test('a release changes the addresses of what it has changed alone', async () => {
  const before = await release();
  const main = MAIN.replace('visit();', 'visit(); const days = []; days.push(visits);');
  const after = await release({
    main: main.replace('export {', 'export { days as d,'),
    shared: `import { d as days } from "./main-1.js"; ${SHARED.replace(']', ', ...days]')}`,
  });
  const changed = Object.entries(after.imports).filter(([name, file]) => file !== before.imports[name]);
  const texts = changed.map(([, file]) => readFileSync(join(after.folder, file), 'utf8'));
  assert.equal(texts.length, 2);
  assert.ok(texts.every((text) => /tapped|Boris/.test(text)));
});

test('each source map leads to the place in the source', async () => {
  const { folder, imports } = await release();
  for (const [text, source] of [
    ['Only later', MAIN],
    ['Boris', SHARED],
  ] as const) {
    const files = Object.values(imports).map(
      (name) => [name, readFileSync(join(folder, name), 'utf8')] as const,
    );
    const [file, code] = files.find(([, code]) => code.includes(text))!;
    const lines = code.split('\n');
    const line = lines.findIndex((one) => one.includes(text));
    const map = new SourceMap(JSON.parse(readFileSync(join(folder, `${file}.map`), 'utf8')));
    const { originalLine } = map.findEntry(line, lines[line]!.indexOf(text)) as { originalLine: number };
    assert.match(source.split('\n')[originalLine]!, new RegExp(text));
    assert.match(code, new RegExp(`sourceMappingURL=${file.slice('./'.length)}.map`));
  }
});
