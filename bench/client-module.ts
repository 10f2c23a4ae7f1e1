import { build } from 'esbuild';

/**
 * Bundles a part of the client and imports it in Node. `source` is the code of a module that imports from the
 * project's root.
 */
export async function importClientModule<T>(source: string): Promise<T> {
  const { outputFiles } = await build({
    stdin: { contents: source, resolveDir: new URL('..', import.meta.url).pathname, loader: 'ts' },
    bundle: true,
    format: 'esm',
    target: 'es2022',
    write: false,
  });
  const code = Buffer.from(outputFiles[0]!.contents).toString('base64');
  return (await import(`data:text/javascript;base64,${code}`)) as T;
}
