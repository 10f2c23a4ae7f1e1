import { existsSync, readFileSync, readdirSync, rmSync, writeFileSync } from 'node:fs';
import { promisify } from 'node:util';
import { brotliCompress } from 'node:zlib';
import { build } from 'esbuild';
import { iconFont } from './icons/icon-sheet.ts';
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
const constants = { MORE_ICONS: await iconFont(MORE_ICONS) };
for (const name of given) Object.assign(constants, { [name]: process.env[name] });
const defines = Object.entries(constants).flatMap(([name, value]) => [
  '--define',
  `BUILD_${name}=${JSON.stringify(value)}`,
]);
await must('ng', ['build', ...defines, ...process.argv.slice(2)]);

const CLIENT = 'dist/client/browser/';
// The whole set of icons, for a page that is worked on.
rmSync(`${CLIENT}materialdesignicons-webfont.woff2`);

// The start runs most of the program: browsers that know this line compile it whole while it is on its way.
const program = CLIENT + readdirSync(CLIENT).find((name) => /^main-.*\.js$/.test(name));
writeFileSync(program, `//# allFunctionsCalledOnLoad\n${readFileSync(program, 'utf8')}`);
if (existsSync(`${program}.map`)) {
  const map = readFileSync(`${program}.map`, 'utf8');
  writeFileSync(`${program}.map`, map.replace('"mappings":"', '$&;'));
}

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
  const page = readFileSync(`${CLIENT}index.html`, 'utf8');
  // It takes up the request of this line, and needs the base address above it.
  writeFileSync(
    `${CLIENT}index.html`,
    page.replace(/<link rel="preload"[^>]*>/, (link) => link + script),
  );
}
// The service worker keeps only files that are as its list says.
await must('ngsw-config', [CLIENT, 'ngsw-config.json']);

// A web server sends these in place of the files: packing as well as this takes too long for a request.
await Promise.all(
  readdirSync(CLIENT)
    .filter((name) => /\.(js|css|html|json|svg)$/.test(name))
    .map(async (name) => {
      writeFileSync(`${CLIENT + name}.br`, await promisify(brotliCompress)(readFileSync(CLIENT + name)));
    }),
);
