import type { PartyClass } from '../outside-party';
import { addScript } from '../page-elements';

/** Recognises a user by his face. */
export function Incode<Base extends PartyClass>(base: Base) {
  return class extends base {
    loadIncodeLoginScript(onLoad?: () => void, onError?: () => void): void {
      const needed = this.needed('incode');
      if (needed) addScript(needed[0], { place: 'body end', onLoad, onError });
      else onError?.();
    }
  };
}
