import { readFile, stat } from 'node:fs/promises';
import { extname, join, normalize } from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress, constants, gzip } from 'node:zlib';
import type { Fallback } from './server.ts';

const TYPES: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.json': 'application/json',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.webmanifest': 'application/manifest+json',
};

const brotli = promisify(brotliCompress);
const ENCODINGS = {
  br: (file: Buffer) => brotli(file, { params: { [constants.BROTLI_PARAM_QUALITY]: 9 } }),
  gzip: promisify(gzip) as (file: Buffer) => Promise<Buffer>,
};

/** Serves the built client as an operator's web server would: any page address gives the one page. */
export function builtClient(folder: string): Fallback {
  const compressed = new Map<string, Buffer>();
  return async ({ method, path, header, response }) => {
    if (method !== 'GET' && method !== 'HEAD') return false;
    const wanted = join(folder, normalize(decodeURIComponent(path)));
    const file = (await isFile(wanted)) ? wanted : join(folder, 'index.html');
    if (file !== wanted && extname(path) && !header('accept')?.includes('text/html')) return false;
    if (!(await isFile(file))) return false;

    const hashed = /-[\w-]{8}\.(js|css)$/.test(file);
    const type = TYPES[extname(file)] ?? 'application/octet-stream';
    const picture = type.startsWith('image/');
    const headers: Record<string, string> = {
      'Content-Type': type,
      'Cache-Control': hashed ? 'public, max-age=31536000, immutable' : picture ? 'max-age=3600' : 'no-cache',
    };
    const accepted = header('accept-encoding')?.split(/, */) ?? [];
    const encoding = (['br', 'gzip'] as const).find((name) => accepted.includes(name));
    if (encoding && !type.startsWith('image/png')) {
      const key = `${file}@${(await stat(file)).mtimeMs}.${encoding}`;
      if (!compressed.has(key)) compressed.set(key, await ENCODINGS[encoding](await readFile(file)));
      response.writeHead(200, { ...headers, 'Content-Encoding': encoding }).end(compressed.get(key));
    } else {
      response.writeHead(200, headers).end(await readFile(file));
    }
    return true;
  };
}

async function isFile(path: string): Promise<boolean> {
  return stat(path).then(
    (found) => found.isFile(),
    () => false,
  );
}
