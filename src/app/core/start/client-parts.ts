import { type Observable, defer, retry } from 'rxjs';

/** When a file that did not arrive is asked for again, in ms. */
const RETRIES = [500, 2000];
const TIMEOUT = 30_000;
/** How long to wait before a part that did not come at all is asked for anew. */
const PART_RETRY = 3000;
/** Asking for all files of a large part takes a slow phone 100 ms, and a tap or a frame need not wait for it. */
const AT_ONCE = 6;
const files = new Map<string, Promise<void>>();

/** While somebody asks what an `import()` needs, its files are written down, and it waits for ever. */
let listed: string[] | null = null;

/**
 * Brings files of the client, by their names in imports, into the browser's cache. The build has every
 * `import()` wait for this: a module that fails to arrive there stays lost for as long as the page stands.
 */
export async function fetchAhead(names: readonly string[]): Promise<void> {
  if (listed) {
    listed.push(...names);
    return new Promise(() => undefined);
  }
  const arrivals: Promise<void>[] = [];
  for (const name of names) {
    if (arrivals.push(bring(name)) % AT_ONCE === 0) await new Promise((resolve) => setTimeout(resolve));
  }
  await Promise.all(arrivals);
}

/** The addresses of what the built client would still fetch for an `import()`, which does not run. */
export function filesOf(load: () => unknown): readonly string[] {
  listed = [];
  load();
  const names = listed;
  listed = null;
  return names.filter((name) => !files.has(name)).map((name) => import.meta.resolve(name));
}

function bring(name: string): Promise<void> {
  const known = files.get(name);
  if (known) return known;
  const arrival = insist(name);
  files.set(name, arrival);
  arrival.catch(() => files.delete(name));
  return arrival;
}

async function insist(name: string): Promise<void> {
  const address = import.meta.resolve(name);
  // The import takes its file from this very request: a slow phone is spared a second one.
  if (await load('link', { rel: 'preload', as: 'script', href: address })) return;
  // It would take a failure, too. This takes it first; a module does not run as a plain script.
  await load('script', { src: address });
  for (const delay of RETRIES) {
    await new Promise((resolve) => setTimeout(resolve, delay));
    if (await fetched(address)) return;
  }
  throw new Error(`${name} did not arrive`);
}

function load(tag: 'link' | 'script', properties: object): Promise<boolean> {
  const element = Object.assign(document.createElement(tag), { crossOrigin: 'anonymous', ...properties });
  return new Promise((resolve) => {
    element.onload = () => resolve(true);
    element.onerror = () => resolve(false);
    setTimeout(resolve, TIMEOUT, false);
    document.head.append(element);
  });
}

async function fetched(address: string): Promise<boolean> {
  try {
    const answer = await fetch(address, { signal: AbortSignal.timeout(TIMEOUT) });
    await answer.arrayBuffer();
    return answer.ok;
  } catch {
    return false;
  }
}

/** A part of the client that is asked for until it comes: `clientPart(() => import('./x'))`. */
export function clientPart<T>(load: () => Promise<T>): Observable<T> {
  return defer(load).pipe(retry({ delay: PART_RETRY }));
}
