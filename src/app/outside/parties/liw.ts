import type { With } from '../outside-party';
import { addScript } from '../page-elements';

/** The widgets of casino games. */
export function loadLiwScript({ address }: With<'address'>): void {
  addScript(address);
}
