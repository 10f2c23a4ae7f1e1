import type { ContextWith } from '../party-context';
import { addScript } from '../page-elements';

/** Loads the data feed of the live casino tables. */
export function loadDgaScript({ address, loaded }: ContextWith<'address'>): void {
  addScript(address, { position: 'body end', onLoad: () => loaded.dga.next(true) });
}
