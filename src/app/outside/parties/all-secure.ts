import type { With } from '../outside-party';
import { addScript } from '../page-elements';

/** Loads the card fields of a payment gateway. */
export function loadAllSecure(
  { address }: Pick<With<'address'>, 'address'>,
  onLoad?: () => void,
  onError?: () => void,
): void {
  addScript(address, { place: 'body end', attributes: { 'data-main': 'payment-js' }, onLoad, onError });
}
