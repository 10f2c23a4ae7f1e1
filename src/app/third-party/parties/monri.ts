import type { ContextWith } from '../party-context';
import { addScript } from '../page-elements';

/** Loads the card fields of a payment gateway. */
export function loadMonriScript({ address }: ContextWith<'address'>): void {
  addScript(address);
}
