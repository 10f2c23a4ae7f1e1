import type { With } from '../outside-party';
import { addScript } from '../page-elements';

/** Loads the library that `PostafftrackerService` uses. */
export function loadPostAffiliatePro({ id, address }: With<'id' | 'address'>): void {
  addScript(address, { attributes: { id, charset: 'utf-8' } });
}
