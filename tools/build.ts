import { readFileSync, readdirSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { promisify } from 'node:util';
import { brotliCompress } from 'node:zlib';
import { build } from 'esbuild';
import { fetchingAhead } from './build/ahead.ts';
import { lightenFirst } from './build/first-script.ts';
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

/** The page, its script and its styles as they are downloaded, in bytes: nobody should have to wait for more. */
const MOST_AT_FIRST = 182_000;

const given = SETTINGS.filter((name) => process.env[name]);
const defines = given.flatMap((name) => ['--define', `BUILD_${name}=${JSON.stringify(process.env[name])}`]);
// Names stay as they were written until all scripts are shortened together.
await must('ng', ['build', ...defines, ...process.argv.slice(2)], { NG_BUILD_MANGLE: '0' });

const CLIENT = 'dist/client/browser/';
const names = readdirSync(CLIENT).filter((name) => /^(main|chunk|rolldown-runtime)-.*\.js$/.test(name));
const icons = await iconFont(MORE_ICONS);
const built = new Map(
  names.map((name) => [name, readFileSync(CLIENT + name, 'utf8').replace(WHOLE_FONT, icons)]),
);
rmSync(CLIENT + WHOLE_FONT);
const builtFirst = names.find((name) => name.startsWith('main-'))!;
const scripts = await lightenFirst(built, builtFirst);
names.forEach((name) => rmSync(CLIENT + name));
const first = [...scripts.keys()][0]!;
// The start runs most of the first file: browsers that know this line compile it all while it is on its way.
const COMPILE_ALL = '//# allFunctionsCalledOnLoad\n';
for (const [name, text] of fetchingAhead(scripts, first)) {
  writeFileSync(CLIENT + name, name === first ? COMPILE_ALL + text : text);
}
// What the builder repeats of the style sheet is for a page that shows more than the loading screen.
const page = readFileSync(`${CLIENT}index.html`, 'utf8')
  .replaceAll(builtFirst, first)
  .replace(/<style>:root{--ion.*?<\/style>/s, '');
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

// A web server sends these in place of the files: packing as well as this takes too long for a request.
const texts = readdirSync(CLIENT).filter((name) => /\.(js|css|html|json|svg)$/.test(name));
await Promise.all(
  texts.map(async (name) => {
    writeFileSync(`${CLIENT + name}.br`, await promisify(brotliCompress)(readFileSync(CLIENT + name)));
  }),
);

const atFirst = readdirSync(CLIENT).filter((name) => /^(index|main|styles).*\.br$/.test(name));
const size = atFirst.reduce((sum, name) => sum + statSync(CLIENT + name).size, 0);
if (size > MOST_AT_FIRST) throw new Error(`The first download has grown to ${size} bytes`);
