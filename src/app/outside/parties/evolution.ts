import type { With } from '../outside-party';
import { addScript } from '../page-elements';

/** The frame of live casino games. */
export function loadEvolutionIFrameScript({ address }: With<'address'>): void {
  addScript(address);
}
