import { readFileSync, readdirSync, rmSync, writeFileSync } from 'node:fs';
import { promisify } from 'node:util';
import { brotliCompress } from 'node:zlib';
import { build } from 'esbuild';
import { WHOLE_FONT, iconFont } from './icons/icon-sheet.ts';
import { MORE_ICONS } from './icons/icon-table.ts';
import { must } from './run.ts';

/** The settings of a build: environment variables that end up as constants of the client. */
const SETTINGS = [
  'VUDO_ADDRESS',
  'REST_API_ADDRESS',
  'VUDO2_MOBILE_ADDRESS',
  'FACE_ADDRESS',
  'GOOGLE_MAPS_API_KEY',
  'KIOSK_ORIGIN',
];

const given = SETTINGS.filter((name) => process.env[name]);
const defines = given.flatMap((name) => ['--define', `BUILD_${name}=${JSON.stringify(process.env[name])}`]);
await must('ng', ['build', ...defines, ...process.argv.slice(2)]);

const CLIENT = 'dist/client/browser/';
const filesOf = (kinds: RegExp) => readdirSync(CLIENT).filter((name) => kinds.test(name));
const change = (name: string, by: (text: string) => string) =>
  writeFileSync(CLIENT + name, by(readFileSync(CLIENT + name, 'utf8')));

const icons = await iconFont(MORE_ICONS);
for (const name of filesOf(/\.js$/)) {
  // `insist` (core/start/client-parts.ts) is as long as `import`: the source maps still fit.
  change(name, (text) => text.replace(/\bimport(?=\(["'`]\.\/)/g, 'insist').replace(WHOLE_FONT, icons));
}
rmSync(CLIENT + WHOLE_FONT);

// The app and a kiosk ask another site, and their program is there at once.
if (!given.length) {
  const { outputFiles } = await build({
    stdin: {
      // A browser that refuses its stores throws.
      contents: `import { askAhead } from './src/app/core/start/first-requests'; try { askAhead(window) } catch {}`,
      resolveDir: '.',
    },
    bundle: true,
    minify: true,
    target: 'es2022',
    write: false,
  });
  const script = `<script>${outputFiles[0]!.text.trim()}</script>`;
  // It takes up the request of this line, and needs the base address above it.
  change('index.html', (page) => page.replace(/<link rel="preload"[^>]*>/, (link) => link + script));
}
// The service worker keeps only files that are as its list says.
await must('ngsw-config', [CLIENT, 'ngsw-config.json']);

// A web server sends these in place of the files: packing as well as this takes too long for a request.
await Promise.all(
  filesOf(/\.(js|css|html|json|svg)$/).map(async (name) => {
    writeFileSync(`${CLIENT + name}.br`, await promisify(brotliCompress)(readFileSync(CLIENT + name)));
  }),
);
