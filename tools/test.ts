import { existsSync, mkdirSync, readFileSync, rmSync } from 'node:fs';
import type { JSONReport, JSONReportSuite } from '@playwright/test/reporter';
import { run } from './run.ts';

/** Runs all kinds of tests and prints the total in the last line. */
const RESULTS = 'dist/tests';
const file = {
  unit: `${RESULTS}/unit.json`,
  node: `${RESULTS}/node.tap`,
  browser: `${RESULTS}/browser.json`,
};
rmSync(RESULTS, { recursive: true, force: true });
mkdirSync(RESULTS, { recursive: true });

const codes = await Promise.all([
  run('ng', ['test', '--reporters=default', '--reporters=json', `--output-file=${file.unit}`]),
  run('node', [
    '--test',
    '--test-reporter=spec',
    '--test-reporter-destination=stdout',
    '--test-reporter=tap',
    `--test-reporter-destination=${file.node}`,
    'platform/**/*.test.ts',
    'tools/**/*.test.ts',
  ]),
  run('node', ['tools/build.ts']),
]);
// The browser tests run last: they use the whole machine, and need the built client.
const isBuilt = codes.at(-1) === 0;
if (isBuilt) codes.push(await run('node', ['tools/browser-tests.ts', '--built', ...process.argv.slice(2)]));

const unit = JSON.parse(read(file.unit));
const node = read(file.node);
const { stats: browser, suites } = JSON.parse(read(file.browser)) as JSONReport;
const nodeCount = (name: string) => Number(new RegExp(`^# ${name} (\\d+)`, 'm').exec(node)?.[1]);
const passed = unit.numPassedTests + nodeCount('pass') + browser.expected + browser.flaky;
const failed = unit.numFailedTests + nodeCount('fail') + browser.unexpected;

const flakyTests = suites.flatMap(findFlakyTests);
if (flakyTests.length)
  console.log(`\nFlaky tests, which passed only on the second try: ${flakyTests.join(', ')}`);
if (codes.some((code) => code !== 0)) process.exitCode = 1;
console.log(`\n${passed} passed, ${failed} failed`);

function findFlakyTests({ specs, suites = [] }: JSONReportSuite): string[] {
  const flakySpecs = specs.filter(({ tests }) => tests.some(({ status }) => status === 'flaky'));
  const names = flakySpecs.map(({ file, line, title }) => `e2e/${file}:${line} "${title}"`);
  return [...names, ...suites.flatMap(findFlakyTests)];
}

function read(path: string): string {
  if (existsSync(path)) return readFileSync(path, 'utf8');
  console.error(`A test runner wrote no results to ${path}`);
  process.exit(1);
}
