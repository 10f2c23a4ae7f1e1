import type { With } from '../outside-party';
import { addScript } from '../page-elements';

/** The library that `PostafftrackerService` speaks to. */
export function loadPostAffiliatePro({ id, address }: With<'id' | 'address'>): void {
  addScript(address, { attributes: { id, charset: 'utf-8' } });
}
