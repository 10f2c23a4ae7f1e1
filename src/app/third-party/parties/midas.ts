import type { ContextWith } from '../party-context';
import { PIXEL, addElement } from '../page-elements';

/** Adds a tracking pixel that counts visits. */
export function loadMidasPixel({ id, host }: ContextWith<'id' | 'host'>): void {
  const src = `${host}/MidasPixel/IndexAsync/${encodeURIComponent(id)}/`;
  addElement('head end', 'img', { ...PIXEL, src });
}
