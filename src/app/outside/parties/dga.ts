import type { With } from '../outside-party';
import { addScript } from '../page-elements';

/** Loads the data feed of the live casino tables. */
export function loadDgaScript({ address, loaded }: With<'address'>): void {
  addScript(address, { place: 'body end', onLoad: () => loaded.dga.next(true) });
}
