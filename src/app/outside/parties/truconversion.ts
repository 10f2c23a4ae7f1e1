import type { With } from '../outside-party';
import { addScript, pageGlobals } from '../page-elements';

/** Loads a script that records how visitors use the pages. */
export function loadTruconversionScript({ id, host }: With<'id' | 'host'>): void {
  pageGlobals()['_tip'] ??= [];
  addScript(`${host}/ti-js/${encodeURIComponent(id)}.js`, { attributes: { id: 'ti-js' } });
}
