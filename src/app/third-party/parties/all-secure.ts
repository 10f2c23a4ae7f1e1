import type { ContextWith } from '../party-context';
import { addScript } from '../page-elements';

/** Loads the card fields of a payment gateway. */
export function loadAllSecure(
  { address }: Pick<ContextWith<'address'>, 'address'>,
  onLoad?: () => void,
  onError?: () => void,
): void {
  addScript(address, { position: 'body end', attributes: { 'data-main': 'payment-js' }, onLoad, onError });
}
