import type { PartyClass } from '../outside-party';
import { addScript, command, pageGlobals } from '../page-elements';

/** Counts the pages of a visit. */
export function ZoomAnalytics<Base extends PartyClass>(base: Base) {
  return class extends base {
    loadZoomAnalytics(): void {
      const needed = this.needed('zoomAnalytics');
      if (!needed) return;
      const [id, host] = needed;
      const globals = pageGlobals();
      const queue = (globals['_zaq'] ??= []) as unknown[];
      globals['__za_api'] ??= (...action: unknown[]) => queue.push(action);
      const isNew = addScript(`${host}/${encodeURIComponent(id)}/widget.js`, { place: 'body start' });
      if (!isNew) command('__za_api', 'newPage');
    }
  };
}
