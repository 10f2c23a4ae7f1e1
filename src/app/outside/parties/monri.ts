import type { With } from '../outside-party';
import { addScript } from '../page-elements';

/** Loads the card fields of a payment gateway. */
export function loadMonriScript({ address }: With<'address'>): void {
  addScript(address);
}
