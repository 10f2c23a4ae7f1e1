import type { PartyClass } from '../outside-party';
import { addScript } from '../page-elements';

/** The widgets of casino games. */
export function Liw<Base extends PartyClass>(base: Base) {
  return class extends base {
    loadLiwScript(): void {
      const needed = this.needed('liw');
      if (needed) addScript(needed[0]);
    }
  };
}
