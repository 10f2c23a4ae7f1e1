import { mkdirSync, writeFileSync } from 'node:fs';
import type { EditionCode } from '../platform/editions/edition.ts';
import { editionByCode } from '../platform/editions/editions.ts';
import { platformPaths } from '../platform/editions/platform-paths.ts';
import { freePort, start } from './run.ts';

/**
 * Starts the platform, and in front of it the client's development server, which rebuilds the client after every
 * change.
 */
const platformPort = String(await freePort());
const port = String(await freePort(Number(process.env['PORT'] ?? 4300)));
const proxy = 'dist/dev-proxy.json';

mkdirSync('dist', { recursive: true });
const target = { target: `http://localhost:${platformPort}`, ws: true };
const edition = editionByCode((process.env['EDITION'] ?? 'korrs') as EditionCode);
writeFileSync(
  proxy,
  JSON.stringify(Object.fromEntries(platformPaths(edition).map((path) => [path, target]))),
);

const children = [
  start('node', [
    '--watch-path=platform',
    'platform/main.ts',
    '--port',
    platformPort,
    '--address',
    `http://localhost:${port}`,
  ]),
  // With this host, the server answers to both `localhost` and `127.0.0.1`. Some games are loaded from the other
  // name, so that they are on another site.
  start('ng', ['serve', '--host', '127.0.0.1', '--port', port, '--proxy-config', proxy]),
];
children.forEach((child) => child.on('exit', () => children.forEach((other) => other.kill())));
