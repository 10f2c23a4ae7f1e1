import type { PartyClass } from '../outside-party';
import { addScript } from '../page-elements';

/** The card fields of the payment gateway. */
export function Monri<Base extends PartyClass>(base: Base) {
  return class extends base {
    loadMonriScript(): void {
      const needed = this.needed('monri');
      if (needed) addScript(needed[0]);
    }
  };
}
