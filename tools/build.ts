import { existsSync, readFileSync, readdirSync, rmSync, writeFileSync } from 'node:fs';
import { promisify } from 'node:util';
import { brotliCompress } from 'node:zlib';
import { build } from 'esbuild';
import { iconFont } from './icons/icon-sheet.ts';
import { MORE_ICONS } from './icons/icon-table.ts';
import { runOrExit } from './run.ts';

/** Environment variables that become constants of the client. */
const SETTINGS = [
  'VUDO_ADDRESS',
  'REST_API_ADDRESS',
  'VUDO2_MOBILE_ADDRESS',
  'FACE_ADDRESS',
  'GOOGLE_MAPS_API_KEY',
  'KIOSK_ORIGIN',
];

const configured = SETTINGS.filter((name) => process.env[name]);
const constants = { MORE_ICONS: await iconFont(MORE_ICONS) };
for (const name of configured) Object.assign(constants, { [name]: process.env[name] });
const defines = Object.entries(constants).flatMap(([name, value]) => [
  '--define',
  `BUILD_${name}=${JSON.stringify(value)}`,
]);
await runOrExit('ng', ['build', ...defines, ...process.argv.slice(2)]);

const CLIENT = 'dist/client/browser/';
// The full icon font is only needed in development. A build contains just the icons that are used.
rmSync(`${CLIENT}materialdesignicons-webfont.woff2`);

// Most functions in this file run at startup. This line makes browsers that support it compile them all at once,
// while the file is still downloading.
const mainScript = CLIENT + readdirSync(CLIENT).find((name) => /^main-.*\.js$/.test(name));
writeFileSync(mainScript, `//# allFunctionsCalledOnLoad\n${readFileSync(mainScript, 'utf8')}`);
if (existsSync(`${mainScript}.map`)) {
  const map = readFileSync(`${mainScript}.map`, 'utf8');
  writeFileSync(`${mainScript}.map`, map.replace('"mappings":"', '$&;'));
}

// This script sends the first requests while the program is still loading. The app and kiosks don't get it: they
// request another site, and their program is available at once.
if (!configured.length) {
  const { outputFiles } = await build({
    stdin: {
      // Throws if the browser blocks storage.
      contents: `import { prefetchStartup } from './src/app/core/start/prefetch-startup'; try { prefetchStartup(window) } catch {}`,
      resolveDir: '.',
    },
    bundle: true,
    minify: true,
    target: 'es2022',
    write: false,
  });
  const script = `<script>${outputFiles[0]!.text.trim()}</script>`;
  const page = readFileSync(`${CLIENT}index.html`, 'utf8');
  // The script reuses the request of the preload link, and needs the `<base>` above it.
  writeFileSync(
    `${CLIENT}index.html`,
    page.replace(/<link rel="preload"[^>]*>/, (link) => link + script),
  );
}
// The service worker only keeps files that match the hashes in its list, so write the list last.
await runOrExit('ngsw-config', [CLIENT, 'ngsw-config.json']);

// Web servers send these files in place of the originals. Compressing this well takes too long during a request.
await Promise.all(
  readdirSync(CLIENT, { recursive: true, encoding: 'utf8' })
    .filter((name) => /\.(js|css|html|json|svg)$/.test(name))
    .map(async (name) => {
      writeFileSync(`${CLIENT + name}.br`, await promisify(brotliCompress)(readFileSync(CLIENT + name)));
    }),
);
