import { execFileSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';
import { run } from './run.ts';

/** The first one renders pages without a window, which halves the CPU load of a test run. */
const NAMES = [
  'chromium-headless-shell',
  'chromium',
  'chromium-browser',
  'google-chrome',
  'google-chrome-stable',
];

/**
 * Returns the path of the browser for the tests: the variable `CHROMIUM`, else a browser on the `PATH`. If there
 * is none, installs Debian's package when run as root, otherwise Playwright's own build.
 */
export async function findBrowser(): Promise<string> {
  const chosen = process.env['CHROMIUM'];
  if (chosen && !existsSync(chosen)) throw new Error(`There is no browser at CHROMIUM="${chosen}"`);
  const found = chosen || findOnPath();
  if (found) return found;
  if (process.getuid?.() === 0 && existsSync('/usr/bin/apt-get')) {
    console.log('No browser found: installing Debian’s Chromium');
    await run('apt-get', ['update', '-q']);
    await run('apt-get', ['install', '-yq', 'chromium-headless-shell'], {
      DEBIAN_FRONTEND: 'noninteractive',
    });
    const installed = findOnPath();
    if (installed) return installed;
  }
  await run('playwright', ['install', 'chromium']);
  const script = "import('@playwright/test').then(({ chromium }) => console.log(chromium.executablePath()))";
  const path = execFileSync(process.execPath, ['-e', script], { encoding: 'utf8' }).trim();
  if (!existsSync(path)) throw new Error('No browser for the tests: set the variable CHROMIUM to its path');
  return path;
}

function findOnPath(): string | undefined {
  const folders = (process.env['PATH'] ?? '').split(delimiter);
  return NAMES.flatMap((name) => folders.map((folder) => join(folder, name))).find((path) =>
    existsSync(path),
  );
}
