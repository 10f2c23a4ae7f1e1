import type { ContextWith } from '../party-context';
import { addScript } from '../page-elements';

/** Loads the script for the iframe with live casino games. */
export function loadEvolutionIFrameScript({ address }: ContextWith<'address'>): void {
  addScript(address);
}
