import type { IncomingMessage, ServerResponse } from 'node:http';

/** A request with its whole body, and the response to it. */
export interface Exchange {
  readonly request: IncomingMessage;
  readonly response: ServerResponse;
  readonly method: string;
  readonly path: string;
  readonly query: URLSearchParams;
  /** Values of the path segments that the route declares with ":". */
  readonly params: Readonly<Record<string, string>>;
  readonly body: string;
  header(name: string): string | undefined;
  cookie(name: string): string | undefined;
  form(): URLSearchParams;
  json<T>(): T;
}

/**
 * Handles a request. The return value is sent as JSON. Return a `reply` to set status or headers, or `undefined`
 * if the handler writes the response itself.
 */
export type Handler = (exchange: Exchange) => unknown;

export class Reply {
  readonly status: number;
  readonly body: unknown;
  readonly headers: Readonly<Record<string, string>>;

  constructor(status: number, body: unknown, headers: Readonly<Record<string, string>> = {}) {
    this.status = status;
    this.body = body;
    this.headers = headers;
  }
}

export const reply = (status: number, body: unknown, headers?: Readonly<Record<string, string>>) =>
  new Reply(status, body, headers);

interface Route {
  readonly method: string;
  readonly pattern: RegExp;
  readonly names: readonly string[];
  readonly handler: Handler;
}

/** Routes of the platform. Every subject adds its own. */
export class Router {
  private readonly routes: Route[];
  private readonly prefix: string;

  constructor(prefix = '', routes: Route[] = []) {
    this.prefix = prefix;
    this.routes = routes;
  }

  /** Returns a router with the same routes, which adds new ones below `prefix`. */
  withPrefix(prefix: string): Router {
    return new Router(this.prefix + prefix, this.routes);
  }

  get(path: string, handler: Handler): void {
    this.add('GET', path, handler);
  }

  post(path: string, handler: Handler): void {
    this.add('POST', path, handler);
  }

  put(path: string, handler: Handler): void {
    this.add('PUT', path, handler);
  }

  find(method: string, path: string): { handler: Handler; params: Record<string, string> } | null {
    for (const route of this.routes) {
      const match = route.method === method ? route.pattern.exec(path) : null;
      if (!match) continue;
      const values = route.names.map((name, i) => [name, decodeURIComponent(match[i + 1]!)]);
      return { handler: route.handler, params: Object.fromEntries(values) };
    }
    return null;
  }

  private add(method: string, ownPath: string, handler: Handler): void {
    const path = this.prefix + ownPath;
    const names = [...path.matchAll(/:(\w+)/g)].map((match) => match[1]!);
    const pattern = path.replace(/[.]/g, '\\.').replace(/:\w+/g, '([^/]+?)');
    this.routes.push({ method, pattern: new RegExp(`^${pattern}$`), names, handler });
  }
}
