import type { With } from '../outside-party';
import { addScript } from '../page-elements';

/** The card fields of the payment gateway. */
export function loadMonriScript({ address }: With<'address'>): void {
  addScript(address);
}
