import type { With } from '../outside-party';
import { addScript, command, pageGlobals } from '../page-elements';

/** Counts the page views of a visit. */
export function loadZoomAnalytics({ id, host }: With<'id' | 'host'>): void {
  const globals = pageGlobals();
  const queue = (globals['_zaq'] ??= []) as unknown[];
  globals['__za_api'] ??= (...action: unknown[]) => queue.push(action);
  const isNew = addScript(`${host}/${encodeURIComponent(id)}/widget.js`, { place: 'body start' });
  if (!isNew) command('__za_api', 'newPage');
}
