import { createHash } from 'node:crypto';
import { existsSync, readFileSync, readdirSync, rmSync, writeFileSync } from 'node:fs';
import type { OutputChunk } from 'rolldown';
import { readJson } from '../run.ts';
import { fetchingAhead } from './ahead.ts';
import { lightenFirst } from './first-script.ts';
import { shortNames } from './short-names.ts';

/** What the builder tells of each script. */
type Stats = Readonly<Record<string, { readonly inputs?: object; readonly entryPoint?: string }>>;

/** The start runs most of the first file: browsers that know this line compile it all while it is on its way. */
const COMPILE_ALL = '//# allFunctionsCalledOnLoad\n';

/**
 * Writes the builder's scripts anew, shortened together, and gives the first. They import each other by names
 * that last, and the page alone knows at which address each of them stands: a release changes the addresses of
 * what it has changed, and nobody downloads the rest again.
 */
export async function rewriteScripts(folder: string, statsFile: string): Promise<OutputChunk> {
  const read = (name: string) => readFileSync(folder + name, 'utf8');
  const names = readdirSync(folder).filter((name) => /^(main|chunk|rolldown-runtime)-.*\.js$/.test(name));
  const built = names.map((name) => {
    const map = existsSync(`${folder + name}.map`) ? read(`${name}.map`) : undefined;
    return [name, { code: read(name), map }] as const;
  });
  const builtFirst = names.find((name) => name.startsWith('main-'))!;
  const { outputs } = readJson<{ outputs: Stats }>(statsFile);
  const scripts = await lightenFirst(new Map(built), builtFirst, {
    entryFileNames: 'main.js',
    chunkFileNames({ moduleIds }) {
      const module = leadingModule(outputs, moduleIds);
      return `${module.startsWith('node_modules/') ? 'package' : 'chunk'}-${digest(module, 4)}.js`;
    },
    minifyInternalExports: false,
    comments: false,
    postBanner: ({ isEntry }) => (isEntry ? COMPILE_ALL : ''),
    sourcemap: built.some(([, { map }]) => map) && 'hidden',
    sourcemapPathTransform: (path) => path.replace(/^(\.\.\/)+/, ''),
    plugins: [fetchingAhead, shortNames],
  });
  names.forEach((name) => [name, `${name}.map`].forEach((file) => rmSync(folder + file, { force: true })));

  const imports: Record<string, string> = {};
  for (const { fileName, code, map } of scripts) {
    const file = fileName.replace('.js', `-${digest(code, 8)}.js`);
    imports[`./${fileName}`] = `./${file}`;
    writeFileSync(folder + file, map ? `${code}//# sourceMappingURL=${file}.map\n` : code);
    if (map) writeFileSync(`${folder + file}.map`, map.toString());
  }
  const [first] = scripts;
  const script = `<script src="${imports[`./${first!.fileName}`]}"`;
  const page = read('index.html').replace(
    `<script src="${builtFirst}"`,
    `<script type="importmap">${JSON.stringify({ imports })}</script>${script}`,
  );
  writeFileSync(`${folder}index.html`, page);
  return first!;
}

/**
 * A script is known by the module that it was made for, or else by the first that it has. Those made for a
 * package are called so: they change with it alone, and the service worker leaves them to who needs them.
 */
function leadingModule(stats: Stats, builtFiles: readonly string[]): string {
  const leaders = builtFiles.map((file) => {
    const { entryPoint, inputs = {} } = stats[file] ?? {};
    return entryPoint ?? `with ${Object.keys(inputs).sort()[0] ?? file}`;
  });
  return leaders.sort()[0] ?? '';
}

const digest = (text: string, length: number) =>
  createHash('sha256').update(text).digest('hex').slice(0, length);
