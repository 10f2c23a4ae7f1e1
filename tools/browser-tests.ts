import { existsSync } from 'node:fs';
import { findBrowser } from './find-browser.ts';
import { runOrExit, run } from './run.ts';

/** Builds the client and runs the browser tests against it. With `--built`, uses the last build. */
const args = process.argv.slice(2);
const built = args.includes('--built') && existsSync('dist/client/browser/index.html');
if (!built) await runOrExit('node', ['tools/build.ts']);

const CHROMIUM = await findBrowser();
process.exitCode = await run('playwright', ['test', ...args.filter((arg) => arg !== '--built')], {
  CHROMIUM,
  TZ: 'Europe/Belgrade',
});
