import type { ContextWith } from '../party-context';
import { addScript, pageGlobals } from '../page-elements';

/** Loads a script that records how visitors use the pages. */
export function loadTruconversionScript({ id, host }: ContextWith<'id' | 'host'>): void {
  pageGlobals()['_tip'] ??= [];
  addScript(`${host}/ti-js/${encodeURIComponent(id)}.js`, { attributes: { id: 'ti-js' } });
}
