/** Some browsers support fullscreen only under names with their own prefix. */
const REQUESTS = [
  'requestFullscreen',
  'mozRequestFullScreen',
  'webkitRequestFullscreen',
  'msRequestFullscreen',
];
const EXITS = ['exitFullscreen', 'mozCancelFullScreen', 'webkitExitFullscreen', 'msExitFullscreen'];
const ELEMENTS = ['fullscreenElement', 'webkitFullscreenElement', 'mozFullScreenElement'];

/**
 * A name the browser doesn't know gives `undefined`, and a known one gives `null` while nothing is
 * fullscreen. Both are skipped.
 */
export function fullscreenElement(document: Document): Element | null {
  return ELEMENTS.map((name) => Reflect.get(document, name)).find(Boolean) ?? null;
}

export async function enterFullscreen(document: Document): Promise<void> {
  await callFirst(document.documentElement, REQUESTS);
}

export async function leaveFullscreen(document: Document): Promise<void> {
  // Browsers reject the exit if no element is fullscreen.
  if (fullscreenElement(document)) await callFirst(document, EXITS);
}

async function callFirst(target: object, names: readonly string[]): Promise<void> {
  const name = names.find((candidate) => typeof Reflect.get(target, candidate) === 'function');
  // DOM methods need their object as `this`. If no name is supported, nothing happens and the
  // promise still resolves.
  if (name) await Reflect.get(target, name).call(target);
}
