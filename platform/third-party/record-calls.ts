/** How a third-party script receives data: entries of an array, calls of a function, or calls of any method of an object. */
export interface ThirdPartyInterface {
  readonly lists?: readonly string[];
  readonly commands?: readonly string[];
  readonly objects?: readonly string[];
  /** Global variables that the script reads once, when it loads. */
  readonly reads?: readonly string[];
}

/**
 * Runs in the page instead of a third-party script: only records the data that the script receives, in
 * `window.receivedCalls`, as [receiver, ...values]. Sent to the browser as source text, so it must not use
 * anything outside of this function.
 */
export function recordCalls({
  lists = [],
  commands = [],
  objects = [],
  reads = [],
}: ThirdPartyInterface): void {
  type Call = (...values: unknown[]) => unknown;
  const page = globalThis as unknown as Record<string, unknown>;
  page['receivedCalls'] ??= [];
  const records = page['receivedCalls'] as unknown[][];
  const write = (to: string, values: readonly unknown[]) =>
    records.push([to, ...values.map((value) => JSON.parse(JSON.stringify(value) ?? 'null'))]);

  for (const name of reads) write(name, [page[name]]);

  for (const name of lists) {
    page[name] ??= [];
    const list = page[name] as unknown[] & { isRecorded?: boolean };
    if (list.isRecorded) continue;
    list.isRecorded = true;
    const record = (entry: unknown) => {
      const isCall = Object.prototype.toString.call(entry) === '[object Arguments]';
      write(name, isCall ? [...(entry as unknown[])] : [entry]);
    };
    list.forEach(record);
    list.push = (...entries) => {
      entries.forEach(record);
      return Array.prototype.push.apply(list, entries);
    };
  }

  for (const name of commands) {
    const early = (page[name] ?? {}) as { queue?: unknown[][]; q?: unknown[][] };
    for (const values of early.queue ?? early.q ?? []) write(name, values);
    page[name] = (...values: unknown[]) => write(name, values);
  }

  const listener = (path: string): unknown =>
    new Proxy(function () {} as unknown as Call, {
      get: (_, key) => (typeof key === 'symbol' || key === 'then' ? undefined : listener(`${path}.${key}`)),
      apply: (_, _this, values) => {
        write(path, values);
        return listener(path);
      },
      construct: (_, values) => {
        write(`new ${path}`, values);
        return listener(path) as object;
      },
    });
  for (const name of objects) page[name] = listener(name);
}
