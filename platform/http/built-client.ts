import { readFileSync, statSync } from 'node:fs';
import { extname, join, normalize } from 'node:path';
import { type Encoding, encodingFor, compress } from './compression.ts';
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
  const index = join(folder, 'index.html');
  const compressed = new Map<string, Buffer>();

  const findFile = (path: string, accept = ''): string | undefined => {
    const file = join(folder, normalize(decodeURIComponent(path)));
    if (isFile(file)) return file;
    const isPage = !extname(path) || accept.includes('text/html');
    return isPage && isFile(index) ? index : undefined;
  };
  const readCompressed = (file: string, encoding: Encoding): Buffer => {
    if (encoding === 'br' && isFile(`${file}.br`)) return readFileSync(`${file}.br`);
    const key = `${file}@${statSync(file).mtimeMs}.${encoding}`;
    const content = compressed.get(key) ?? compress(readFileSync(file), encoding);
    compressed.set(key, content);
    return content;
  };

  return ({ method, path, header, response }) => {
    if (method !== 'GET' && method !== 'HEAD') return false;
    const file = findFile(path, header('accept'));
    if (!file) return false;
    const type = TYPES[extname(file)] ?? 'application/octet-stream';
    const headers = { 'Content-Type': type, 'Cache-Control': cacheControlFor(file, type) };
    const encoding = type === 'image/png' ? undefined : encodingFor(header('accept-encoding'));
    if (encoding) {
      response
        .writeHead(200, { ...headers, 'Content-Encoding': encoding })
        .end(readCompressed(file, encoding));
    } else {
      response.writeHead(200, headers).end(readFileSync(file));
    }
    return true;
  };
}

function cacheControlFor(file: string, type: string): string {
  const hasHash = /-[\w-]{8}\.(js|css)$/.test(file);
  if (hasHash) return 'public, max-age=31536000, immutable';
  return type.startsWith('image/') ? 'max-age=3600' : 'no-cache';
}

function isFile(path: string): boolean {
  try {
    return statSync(path).isFile();
  } catch {
    return false;
  }
}
