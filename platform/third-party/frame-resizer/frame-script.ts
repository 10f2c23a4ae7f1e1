/**
 * Runs in an iframe: reports its height to the surrounding page, and sends messages to it. Sent to the browser
 * as source text, so it must not use anything outside of this function.
 */
export function frameScript(): void {
  let host: string | null = null;
  const waiting: unknown[] = [];
  const send = (resizer: 'height' | 'message', value: unknown) =>
    parent.postMessage({ resizer, value }, host!);
  const lowestElement = () =>
    Math.max(...[...document.querySelectorAll('body *')].map((one) => one.getBoundingClientRect().bottom));

  addEventListener('message', ({ data, origin, source }) => {
    if (host || source !== parent || data?.resizer !== 'begin') return;
    host = origin;
    const size = new ResizeObserver(() => send('height', Math.ceil(lowestElement() + scrollY)));
    for (const part of document.body.children) size.observe(part);
    for (const message of waiting) send('message', message);
  });
  const sendMessage = (message: unknown) => (host ? send('message', message) : waiting.push(message));
  Object.assign(globalThis, { pageAround: { sendMessage } });
}
