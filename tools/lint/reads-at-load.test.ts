import assert from 'node:assert/strict';
import { test } from 'node:test';
import { ESLint } from 'eslint';

const eslint = new ESLint();

async function faults(code: string): Promise<number> {
  const [file] = await eslint.lintText(code, { filePath: 'src/app/core/page.ts' });
  assert.deepEqual(
    file!.messages.filter(({ fatal }) => fatal),
    [],
  );
  return file!.messages.filter(({ ruleId }) => ruleId === 'house/reads-at-load').length;
}

test('a value of a module is refused where it depends on the moment that it is read', async () => {
  for (const code of [
    'const opened = Date.now();',
    'export const day = new Date();',
    'const seed = 1 + Math.random();',
    'class Page { static readonly address = location.href; }',
    'class Page { static { this.width = innerWidth; } }',
    'export const device = { isWide: [matchMedia("(min-width: 900px)").matches] };',
    'const language = (() => localStorage.getItem("lang"))();',
    '@Component({ host: { lang: navigator.language } }) class Page {}',
  ])
    assert.equal(await faults(code), 1, code);
});

test('what a function or an instance reads is its own affair', async () => {
  for (const code of [
    'export const now = () => Date.now();',
    'const start = new Date(2020, 0, 1); const most = Math.max(1, 2);',
    'class Page { width = innerWidth; static at = () => location.href; read() { const now = new Date(); return now; } }',
    'const isBrowser = typeof window !== "undefined"; type Page = { window: typeof window };',
    'const location = { href: "" }; const address = location.href;',
    'start(window);',
  ])
    assert.equal(await faults(code), 0, code);
});
