import type { With } from '../outside-party';
import { addScript } from '../page-elements';

/** Loads the script for the esports iframe. */
export function loadOddinScript({ address, loaded }: With<'address'>): void {
  addScript(address, { attributes: { id: 'oddin-script' }, onLoad: () => loaded.oddin.next(true) });
}
