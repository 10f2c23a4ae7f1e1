import { type Observable, defer, firstValueFrom, retry, timer } from 'rxjs';

/** How often a file that did not arrive is asked for again, and how long to wait before, in ms. */
const RETRIES = 2;
const RETRY = 1000;
const TIMEOUT = 30_000;
/** How long to wait before a part that did not come at all is asked for anew. */
const PART_RETRY = 3000;
const STATIC_IMPORT = /(?:from|import)"(\.\/[^"]+)"/g;
/** The addresses that each file imports. What the page has loaded itself needs no bringing. */
const files = new Map<string, Promise<readonly string[]>>([[import.meta.url, Promise.resolve([])]]);

/**
 * Stands in the built client for every `import()` (tools/build.ts): browsers before Firefox 155 and Chromium 156
 * never ask again for a module that did not arrive, as long as the page stands. So its files come into the
 * browser's cache first. Once nobody has such a browser any more, this can go.
 */
export async function insist(name: string): Promise<unknown> {
  await bring(new URL(name, import.meta.url).href);
  return import(name);
}

async function bring(address: string, asked = new Set<string>()): Promise<void> {
  if (asked.has(address)) return;
  asked.add(address);
  await Promise.all((await importsOf(address)).map((file) => bring(file, asked)));
}

function importsOf(address: string): Promise<readonly string[]> {
  const known = files.get(address);
  if (known) return known;
  const delay = (_: unknown, failures: number) => timer(failures * RETRY);
  const arrival = firstValueFrom(defer(() => read(address)).pipe(retry({ count: RETRIES, delay })));
  files.set(address, arrival);
  arrival.catch(() => files.delete(address));
  return arrival;
}

async function read(address: string): Promise<readonly string[]> {
  const answer = await fetch(address, { signal: AbortSignal.timeout(TIMEOUT) });
  if (!answer.ok) throw new Error(`${address} did not arrive: ${answer.status}`);
  return [...(await answer.text()).matchAll(STATIC_IMPORT)].map(([, file]) => new URL(file!, address).href);
}

/** A part of the client that is asked for until it comes: `clientPart(() => import('./x'))`. */
export function clientPart<T>(load: () => Promise<T>): Observable<T> {
  return defer(load).pipe(retry({ delay: PART_RETRY }));
}
