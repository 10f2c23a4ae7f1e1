import type { ContextWith } from '../party-context';
import { addScript, command, globalList, pageGlobals } from '../page-elements';

/** Counts the page views of a visit. */
export function loadZoomAnalytics({ id, host }: ContextWith<'id' | 'host'>): void {
  const queue = globalList('_zaq');
  pageGlobals()['__za_api'] ??= (...action: unknown[]) => queue.push(action);
  const isNew = addScript(`${host}/${encodeURIComponent(id)}/widget.js`, { position: 'body start' });
  if (!isNew) command('__za_api', 'newPage');
}
