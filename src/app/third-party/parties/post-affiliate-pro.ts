import type { ContextWith } from '../party-context';
import { addScript } from '../page-elements';

/** Loads the library that `PostafftrackerService` uses. */
export function loadPostAffiliatePro({ id, address }: ContextWith<'id' | 'address'>): void {
  addScript(address, { attributes: { id, charset: 'utf-8' } });
}
