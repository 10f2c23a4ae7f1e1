import { readFileSync, readdirSync, writeFileSync } from 'node:fs';
import { promisify } from 'node:util';
import { brotliCompress } from 'node:zlib';
import { build } from 'esbuild';
import { minify } from 'rolldown/utils';
import { fetchingAhead } from './build/ahead.ts';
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
const names = readdirSync(CLIENT).filter((name) => /^(main|chunk)-.*\.js$/.test(name));
// The builder shortens the names of single files, then joins them: what only the whole shows is left to do.
const shorten = async (name: string): Promise<[string, string]> => {
  const { code, errors } = await minify(name, readFileSync(CLIENT + name, 'utf8'), { module: true });
  if (errors.length) throw new Error(`${name} can't be shortened: ${errors[0]!.message}`);
  return [name, code];
};
const scripts = new Map(await Promise.all(names.map(shorten)));
const first = names.find((name) => name.startsWith('main-'))!;
// The start runs most of the first file: browsers that know this line compile it all while it is on its way.
const COMPILE_ALL = '//# allFunctionsCalledOnLoad\n';
for (const [name, text] of fetchingAhead(scripts, first)) {
  writeFileSync(CLIENT + name, name === first ? COMPILE_ALL + text : text);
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
  const page = readFileSync(`${CLIENT}index.html`, 'utf8');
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
