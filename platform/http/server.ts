import { type IncomingMessage, type Server, type ServerResponse, createServer } from 'node:http';
import type { Duplex } from 'node:stream';
import { compress, encodingFor } from './compression.ts';
import { type Exchange, Reply, type Router } from './router.ts';

/** In bytes. The largest bodies are documents in base64. */
const LARGEST_BODY = 3_000_000;
const MIN_COMPRESSED_SIZE = 1000;
/** Pictures and videos are already compressed. */
const TEXT_TYPES = /text|json|javascript|svg/;

/** Runs before the handler of a request. A return value other than `undefined` is sent as the response. */
export type Middleware = (exchange: Exchange) => unknown;
/** Opens a WebSocket and returns `true`, or returns `false` if it doesn't handle the path. */
export type Upgrade = (request: IncomingMessage, socket: Duplex, head: Buffer) => boolean;
/** Handles requests without a route, by serving the built client. */
export type Fallback = (exchange: Exchange) => boolean;

export interface ServerParts {
  readonly router: Router;
  readonly middleware: readonly Middleware[];
  readonly upgrades: readonly Upgrade[];
  readonly fallback: Fallback;
  /**
   * Path prefixes of the platform. Unknown paths below them are logged and get a 404, instead of the client's
   * page.
   */
  readonly platformPaths: readonly string[];
}

export function createPlatformServer(parts: ServerParts): Server {
  // Only clients close idle connections. The platform might close one at the moment when the next request
  // arrives.
  const server = createServer({ keepAliveTimeout: 0 }, (request, response) => {
    // Node would set the machine's time, but tests may use another.
    response.setHeader('Date', new Date().toUTCString());
    answer(parts, request, response).catch((error) => {
      console.error(`${request.method} ${request.url} failed:`, error);
      if (!response.headersSent) send(response, new Reply(500, { message: 'The platform failed' }));
      else response.destroy();
    });
  });
  server.on('upgrade', (request, socket, head) => {
    if (!parts.upgrades.some((upgrade) => upgrade(request, socket, head))) socket.destroy();
  });
  return server;
}

async function answer(parts: ServerParts, request: IncomingMessage, response: ServerResponse): Promise<void> {
  const url = new URL(request.url ?? '/', 'http://platform');
  const path = url.pathname;
  const method = request.method ?? 'GET';
  const route = parts.router.find(method, path);
  const body = await readBody(request);
  const header = (name: string) => [request.headers[name.toLowerCase()]].flat()[0];
  const exchange: Exchange = {
    request,
    response,
    method,
    path,
    query: url.searchParams,
    params: route?.params ?? {},
    body,
    header,
    cookie: (name) => new RegExp(`(?:^|; )${name}=([^;]+)`).exec(header('cookie') ?? '')?.[1],
    form: () => new URLSearchParams(body),
    json: () => JSON.parse(body),
  };

  for (const middleware of parts.middleware) {
    const result = await middleware(exchange);
    if (result !== undefined) return send(response, result);
    if (response.writableEnded || response.destroyed) return;
  }
  const result = route ? await route.handler(exchange) : serveClient(parts, exchange);
  if (result !== undefined) send(response, result);
}

/** Serves the client, or returns a 404 for an unknown path of the platform. */
function serveClient({ platformPaths, fallback }: ServerParts, exchange: Exchange): Reply | undefined {
  const { method, path } = exchange;
  const belongsToPlatform = platformPaths.some((prefix) => path.startsWith(prefix));
  if (!belongsToPlatform && fallback(exchange)) return undefined;
  console.warn(`Unknown address: ${method} ${path}`);
  return new Reply(404, { message: `No such address: ${path}` });
}

function send(response: ServerResponse, result: unknown): void {
  const { status, body, headers } = result instanceof Reply ? result : new Reply(200, result);
  const plain = typeof body === 'string' || body instanceof Uint8Array;
  const type = plain ? 'text/plain; charset=utf-8' : 'application/json; charset=utf-8';
  const head = { 'Content-Type': type, 'Cache-Control': 'no-store', ...headers };
  const content = plain ? body : JSON.stringify(body ?? null);
  const isCompressible = content.length > MIN_COMPRESSED_SIZE && TEXT_TYPES.test(head['Content-Type']);
  const encoding = isCompressible ? encodingFor(response.req.headers['accept-encoding']) : undefined;
  response.writeHead(status, encoding ? { ...head, 'Content-Encoding': encoding } : head);
  response.end(encoding ? compress(content, encoding) : content);
}

async function readBody(request: IncomingMessage): Promise<string> {
  const chunks: Buffer[] = [];
  let size = 0;
  for await (const chunk of request) {
    size += chunk.length;
    if (size > LARGEST_BODY) throw new Error('The body is too large');
    chunks.push(chunk);
  }
  return Buffer.concat(chunks).toString('utf8');
}
