import type { ContextWith } from '../party-context';
import { addScript } from '../page-elements';

/** Loads the script for the esports iframe. */
export function loadOddinScript({ address, loaded }: ContextWith<'address'>): void {
  addScript(address, { attributes: { id: 'oddin-script' }, onLoad: () => loaded.oddin.next(true) });
}
