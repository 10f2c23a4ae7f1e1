export type Place = 'head start' | 'head end' | 'body start' | 'body end';

/** Puts an element of an outside party into the page; every value is an attribute or text, never markup. */
export function addElement<K extends keyof HTMLElementTagNameMap>(
  place: Place,
  tag: K,
  attributes: Readonly<Record<string, string>>,
  text = '',
): HTMLElementTagNameMap[K] {
  const element = document.createElement(tag);
  for (const [name, value] of Object.entries(attributes)) element.setAttribute(name, value);
  element.textContent = text;
  const parent = place.startsWith('head') ? document.head : document.body;
  if (place.endsWith('start')) parent.prepend(element);
  else parent.append(element);
  return element;
}

/** Shows in the page what a party was told; the browser runs nothing of it. */
export function showData(place: Place, id: string, data: unknown): void {
  addElement(place, 'script', { id, type: 'application/json' }, JSON.stringify(data));
}

interface ScriptOptions {
  readonly place?: Place;
  readonly attributes?: Readonly<Record<string, string>>;
  readonly onLoad?: () => void;
  readonly onError?: () => void;
}

interface Load {
  readonly script: HTMLScriptElement;
  readonly done: Promise<unknown>;
}

const loads = new Map<string, Load>();

/** Whether the page has a script of exactly that address, be it still on its way. */
export const isScriptLoaded = (address: string) =>
  [...document.scripts].some((script) => script.getAttribute('src') === address);

/**
 * Adds an outside script that the page does not wait for, and says whether it was missing. The same address
 * is loaded once, however often it is asked for; one that fails changes nothing and may be asked for again.
 */
export function addScript(
  address: string,
  { place = 'head end', attributes, onLoad, onError }: ScriptOptions = {},
): boolean {
  let load = loads.get(address);
  const isMissing = !isScriptLoaded(address);
  if (!load || isMissing) {
    const script = addElement(place, 'script', { ...attributes, src: address });
    const done = new Promise((resolve) => script.addEventListener('load', resolve));
    script.addEventListener('error', () => script.remove());
    load = { script, done };
    loads.set(address, load);
  }
  if (onError) load.script.addEventListener('error', onError);
  if (onLoad) void load.done.then(() => unharmed(address, onLoad));
  return isMissing;
}

export function removeNodeById(id: string): void {
  document.getElementById(id)?.remove();
}

/** An image of one pixel, by whose address a party is told something. */
export const PIXEL = { width: '1', height: '1', alt: '', style: 'display:none' } as const;

/**
 * What a party shows to browsers without scripts. Where scripts run it is only text, as it is in a page
 * that was served with it, so nothing of it is fetched.
 */
export function addNoscript(
  place: Place,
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
  addElement(place, 'noscript', attributes, markup.join(''));
}

/** The address with its query, every value encoded. */
export function withQuery(address: string, query: Readonly<Record<string, string | number>>): string {
  const pairs = Object.entries(query).map(([key, value]) => `${key}=${encodeURIComponent(value)}`);
  return `${address}?${pairs.join('&')}`;
}

/** The page's globals, as outside scripts make and read them. */
export function pageGlobals(): Record<string, unknown> {
  return window as unknown as Record<string, unknown>;
}

/** Calls a party's own code: when that fails, nobody but the log notices. */
export function unharmed(party: string, call: () => void): void {
  try {
    call();
  } catch (error) {
    console.warn(`${party} failed:`, error);
  }
}

type Command = ((...values: unknown[]) => unknown) & Record<string, unknown>;

/** Hands values to a party's command function; without one nothing happens. */
export function command(name: string, ...values: unknown[]): void {
  unharmed(name, () => (pageGlobals()[name] as Command | undefined)?.(...values));
}

/** The same for an event: an inert element with a fixed id shows in the page what was told. */
export function showEvent(id: string, name: string, ...values: unknown[]): void {
  showData('head end', id, values);
  command(name, ...values);
}

/**
 * A command function that keeps its calls in a list until the party's library takes them over. An
 * existing one stays: a second load repeats the calls, not the library.
 */
export function defineCommandQueue(
  name: string,
  queue = 'queue',
  takenOver = 'callMethod',
  more: object = {},
): void {
  const globals = pageGlobals();
  if (globals[name]) return;
  const calls: unknown[] = [];
  const queued: Command = Object.assign(
    (...values: unknown[]) => {
      const library = queued[takenOver] as Command | undefined;
      if (library) library.apply(queued, values);
      else calls.push(values);
    },
    { ...more, [queue]: calls },
  );
  globals[name] = queued;
}

export function getCookieValue(name: string): string | null {
  const pieces = document.cookie.split(';').map((piece) => piece.trimStart());
  return pieces.find((piece) => piece.startsWith(`${name}=`))?.slice(name.length + 1) ?? null;
}
