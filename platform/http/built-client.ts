import { readFileSync, statSync } from 'node:fs';
import { extname, join, normalize } from 'node:path';
import { encodingFor, compress } from './compression.ts';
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

/**
 * Serves the built client like an operator's web server: unknown page URLs return `index.html`. The build
 * contains compressed `.br` files; other files are compressed at the first request. Reads files synchronously,
 * because the thread pool for asynchronous reads may be busy drawing pictures while a page waits for its
 * scripts.
 */
export function builtClient(folder: string): Fallback {
  const compressed = new Map<string, Buffer>();
  return ({ method, path, header, response }) => {
    if (method !== 'GET' && method !== 'HEAD') return false;
    const wanted = join(folder, normalize(decodeURIComponent(path)));
    const file = isFile(wanted) ? wanted : join(folder, 'index.html');
    if (file !== wanted && extname(path) && !header('accept')?.includes('text/html')) return false;
    if (!isFile(file)) return false;

    const hashed = /-[\w-]{8}\.(js|css)$/.test(file);
    const type = TYPES[extname(file)] ?? 'application/octet-stream';
    const picture = type.startsWith('image/');
    const headers: Record<string, string> = {
      'Content-Type': type,
      'Cache-Control': hashed ? 'public, max-age=31536000, immutable' : picture ? 'max-age=3600' : 'no-cache',
    };
    const encoding = encodingFor(header('accept-encoding'));
    if (encoding && !type.startsWith('image/png')) {
      const key = `${file}@${statSync(file).mtimeMs}.${encoding}`;
      if (!compressed.has(key)) {
        const isPrecompressed = encoding === 'br' && isFile(`${file}.br`);
        compressed.set(
          key,
          isPrecompressed ? readFileSync(`${file}.br`) : compress(readFileSync(file), encoding),
        );
      }
      response.writeHead(200, { ...headers, 'Content-Encoding': encoding }).end(compressed.get(key));
    } else {
      response.writeHead(200, headers).end(readFileSync(file));
    }
    return true;
  };
}

function isFile(path: string): boolean {
  try {
    return statSync(path).isFile();
  } catch {
    return false;
  }
}
