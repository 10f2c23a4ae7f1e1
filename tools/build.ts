import { readFileSync, readdirSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { promisify } from 'node:util';
import { brotliCompress } from 'node:zlib';
import { build } from 'esbuild';
import { grown, partsOf } from './build/first-download.ts';
import { rewriteScripts } from './build/scripts.ts';
import { WHOLE_FONT, iconFont } from './icons/icon-sheet.ts';
import { MORE_ICONS } from './icons/icon-table.ts';
import { must, readJson } from './run.ts';

/** The settings of a build: environment variables that end up as constants of the client. */
const SETTINGS = [
  'VUDO_ADDRESS',
  'REST_API_ADDRESS',
  'VUDO2_MOBILE_ADDRESS',
  'FACE_ADDRESS',
  'GOOGLE_MAPS_API_KEY',
  'KIOSK_ORIGIN',
];

/** The page, its script and its styles as they are downloaded, in bytes: nobody should have to wait for more. */
const MOST_AT_FIRST = 172_000;

/** What the first script was made of when that was last set; `npm run build -- --record` writes it down. */
const RECORD = 'tools/build/first-download.json';

const args = process.argv.slice(2);
const isRecorded = args.includes('--record');
const options = isRecorded ? ['--source-map', ...args.filter((arg) => arg !== '--record')] : args;
const given = SETTINGS.filter((name) => process.env[name]);
const defines = given.flatMap((name) => ['--define', `BUILD_${name}=${JSON.stringify(process.env[name])}`]);
// Names stay as they were written until all scripts are shortened together.
await must('ng', ['build', '--stats-json', ...defines, ...options], { NG_BUILD_MANGLE: '0' });

const CLIENT = 'dist/client/browser/';
const icons = await iconFont(MORE_ICONS);
for (const name of readdirSync(CLIENT).filter((file) => file.endsWith('.js'))) {
  const text = readFileSync(CLIENT + name, 'utf8');
  if (text.includes(WHOLE_FONT)) writeFileSync(CLIENT + name, text.replace(WHOLE_FONT, icons));
}
rmSync(CLIENT + WHOLE_FONT);
const first = await rewriteScripts(CLIENT, 'dist/client/browser-stats.json');
// What the builder repeats of the style sheet is for a page that shows more than the loading screen.
const page = readFileSync(`${CLIENT}index.html`, 'utf8').replace(/<style>:root{--ion.*?<\/style>/s, '');
writeFileSync(`${CLIENT}index.html`, page);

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
  writeFileSync(
    `${CLIENT}index.html`,
    page.replace(/<link rel="preload"[^>]*>/, (link) => link + script),
  );
}
// The service worker keeps only files that are as its list says.
await must('ngsw-config', [CLIENT, 'ngsw-config.json']);
// On a developer's own machine it has every request wait until it has fetched the whole client.
const worker = readFileSync(`${CLIENT}ngsw-worker.js`, 'utf8');
writeFileSync(`${CLIENT}ngsw-worker.js`, worker.replace('if (isLocalhost(', 'if (false && isLocalhost('));

// A web server sends these in place of the files: packing as well as this takes too long for a request.
const texts = readdirSync(CLIENT).filter((name) => /\.(js|css|html|json|svg)$/.test(name));
await Promise.all(
  texts.map(async (name) => {
    writeFileSync(`${CLIENT + name}.br`, await promisify(brotliCompress)(readFileSync(CLIENT + name)));
  }),
);

const atFirst = readdirSync(CLIENT).filter((name) => /^(index|main|styles).*\.br$/.test(name));
const size = atFirst.reduce((sum, name) => sum + statSync(CLIENT + name).size, 0);
if (isRecorded) writeFileSync(RECORD, `${JSON.stringify(partsOf(first), null, 2)}\n`);
if (size > MOST_AT_FIRST) {
  if (!first.map) {
    // Only a source map tells what is in a script, and it takes a build its time.
    console.error('The first download has grown too large. Building once more, to see by what.');
    await must('node', ['tools/build.ts', '--source-map', ...args]);
  }
  console.error(`The first download has ${size} bytes, ${size - MOST_AT_FIRST} too many.`);
  console.error('What has grown since the limit was set, in characters before packing:');
  console.error(grown(readJson(RECORD), partsOf(first)).slice(0, 15).join('\n'));
  process.exitCode = 1;
}
