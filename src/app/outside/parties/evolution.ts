import type { PartyClass } from '../outside-party';
import { addScript } from '../page-elements';

/** The frame of live casino games. */
export function Evolution<Base extends PartyClass>(base: Base) {
  return class extends base {
    loadEvolutionIFrameScript(): void {
      const needed = this.needed('evolution');
      if (needed) addScript(needed[0]);
    }
  };
}
