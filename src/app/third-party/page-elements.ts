export type ElementPosition = 'head start' | 'head end' | 'body start' | 'body end';

/** Adds an element for a third party to the page. Values become attributes or text, never markup. */
export function addElement<K extends keyof HTMLElementTagNameMap>(
  position: ElementPosition,
  tag: K,
  attributes: Readonly<Record<string, string>>,
  text = '',
): HTMLElementTagNameMap[K] {
  const element = document.createElement(tag);
  for (const [name, value] of Object.entries(attributes)) element.setAttribute(name, value);
  element.textContent = text;
  const parent = position.startsWith('head') ? document.head : document.body;
  if (position.endsWith('start')) parent.prepend(element);
  else parent.append(element);
  return element;
}

/** Adds the data that a party was sent to the page as JSON, which browsers do not execute. */
export function addDataElement(position: ElementPosition, id: string, data: unknown): void {
  addElement(position, 'script', { id, type: 'application/json' }, JSON.stringify(data));
}

interface ScriptOptions {
  readonly position?: ElementPosition;
  readonly attributes?: Readonly<Record<string, string>>;
  readonly onLoad?: () => void;
  readonly onError?: () => void;
}

interface Load {
  readonly script: HTMLScriptElement;
  readonly done: Promise<unknown>;
}

const loads = new Map<string, Load>();

/** Whether the page has a script with exactly this address, loaded or still loading. */
export const isScriptLoaded = (address: string) =>
  [...document.scripts].some((script) => script.getAttribute('src') === address);

/**
 * Adds a third-party script that loads asynchronously. Returns false if the page already has it: each address is
 * loaded only once. A script that fails to load is removed, and the next call loads it again.
 */
export function addScript(
  address: string,
  { position = 'head end', attributes, onLoad, onError }: ScriptOptions = {},
): boolean {
  let load = loads.get(address);
  const isMissing = !isScriptLoaded(address);
  if (!load || isMissing) {
    const script = addElement(position, 'script', { ...attributes, src: address });
    const done = new Promise((resolve) => script.addEventListener('load', resolve));
    script.addEventListener('error', () => script.remove());
    load = { script, done };
    loads.set(address, load);
  }
  if (onError) load.script.addEventListener('error', onError);
  if (onLoad) void load.done.then(() => callSafely(address, onLoad));
  return isMissing;
}

export function removeNodeById(id: string): void {
  document.getElementById(id)?.remove();
}

/** Attributes of a tracking pixel: an invisible image whose address carries the data. */
export const PIXEL = { width: '1', height: '1', alt: '', style: 'display:none' } as const;

/**
 * Adds the fallback that a party has for browsers without JavaScript. Where JavaScript is enabled, browsers
 * treat it as plain text and request nothing in it.
 */
export function addNoscript(
  position: ElementPosition,
  attributes: Readonly<Record<string, string>>,
  tag: 'iframe' | 'img',
  ...elements: readonly Readonly<Record<string, string>>[]
): void {
  const inert = document.implementation.createHTMLDocument();
  const markup = elements.map((values) => {
    const element = inert.createElement(tag);
    for (const [name, value] of Object.entries(values)) element.setAttribute(name, value);
    return element.outerHTML;
  });
  addElement(position, 'noscript', attributes, markup.join(''));
}

/** Appends a query string. Its values are URL-encoded. */
export function withQuery(address: string, query: Readonly<Record<string, string | number>>): string {
  const pairs = Object.entries(query).map(([key, value]) => `${key}=${encodeURIComponent(value)}`);
  return `${address}?${pairs.join('&')}`;
}

/** The page's global variables, which third-party scripts define and read. */
export function pageGlobals(): Record<string, unknown> {
  return window as unknown as Record<string, unknown>;
}

/** Returns a global list in which a third party's script finds its commands. */
export function globalList(name: string): unknown[] {
  const globals = pageGlobals();
  globals[name] ??= [];
  return globals[name] as unknown[];
}

/** Calls third-party code. Errors are only logged. */
export function callSafely(party: string, call: () => void): void {
  try {
    call();
  } catch (error) {
    console.warn(`${party} failed:`, error);
  }
}

type Command = ((...values: unknown[]) => unknown) & Record<string, unknown>;

/** Calls a third party's global command function, if there is one. */
export function command(name: string, ...values: unknown[]): void {
  callSafely(name, () => (pageGlobals()[name] as Command | undefined)?.(...values));
}

/** Like `command`, and also adds an inert element with a fixed id to the page that contains the values. */
export function sendEvent(id: string, name: string, ...values: unknown[]): void {
  addDataElement('head end', id, values);
  command(name, ...values);
}

interface CommandQueueOptions {
  /** The property of the function that holds the queued calls. */
  readonly queueKey?: string;
  /** The property in which the library puts the function that takes over. */
  readonly libraryKey?: string;
  /** Further properties of the function, which the library reads. */
  readonly properties?: object;
}

/**
 * Defines a global command function that queues its calls until the party's library takes them over. Keeps an
 * existing function, so that a second load does not replace the library.
 */
export function defineCommandQueue(
  name: string,
  { queueKey = 'queue', libraryKey = 'callMethod', properties }: CommandQueueOptions = {},
): void {
  const globals = pageGlobals();
  if (globals[name]) return;
  const calls: unknown[] = [];
  const queued: Command = Object.assign(
    (...values: unknown[]) => {
      const library = queued[libraryKey] as Command | undefined;
      if (library) library.apply(queued, values);
      else calls.push(values);
    },
    { ...properties, [queueKey]: calls },
  );
  globals[name] = queued;
}

export function getCookieValue(name: string): string | null {
  const cookies = document.cookie.split(';').map((cookie) => cookie.trimStart());
  return cookies.find((cookie) => cookie.startsWith(`${name}=`))?.slice(name.length + 1) ?? null;
}
