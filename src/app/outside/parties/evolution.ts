import type { With } from '../outside-party';
import { addScript } from '../page-elements';

/** Loads the script for the iframe with live casino games. */
export function loadEvolutionIFrameScript({ address }: With<'address'>): void {
  addScript(address);
}
