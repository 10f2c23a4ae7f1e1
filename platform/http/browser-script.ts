import { reply } from './router.ts';

/**
 * Replies with a script that calls this function with these values. Only the source text of the function is sent
 * to the browser, so it can't use anything outside of itself.
 */
export function scriptReply<Values extends readonly unknown[]>(
  run: (...values: Values) => unknown,
  ...values: Values
) {
  return reply(200, callOf(run, values), { 'Content-Type': 'text/javascript; charset=utf-8' });
}

/** Returns the same script as an element of an HTML page. */
export function scriptElement<Values extends readonly unknown[]>(
  run: (...values: Values) => unknown,
  ...values: Values
): string {
  return `<script>${callOf(run, values)}</script>`;
}

function callOf(run: (...values: never[]) => unknown, values: readonly unknown[]): string {
  // A "<" in a text could end the script element.
  const texts = values.map((value) => JSON.stringify(value).replaceAll('<', '\\u003c'));
  return `(${run})(${texts.join(', ')});`;
}
