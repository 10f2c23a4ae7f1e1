import type { With } from '../outside-party';
import { PIXEL, addElement } from '../page-elements';

/** Adds a tracking pixel that counts visits. */
export function loadMidasPixel({ id, host }: With<'id' | 'host'>): void {
  const src = `${host}/MidasPixel/IndexAsync/${encodeURIComponent(id)}/`;
  addElement('head end', 'img', { ...PIXEL, src });
}
