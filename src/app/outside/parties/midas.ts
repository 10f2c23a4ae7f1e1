import type { PartyClass } from '../outside-party';
import { PIXEL, addElement } from '../page-elements';

/** A pixel that counts visits. */
export function Midas<Base extends PartyClass>(base: Base) {
  return class extends base {
    loadMidasPixel(): void {
      const needed = this.needed('midas');
      if (!needed) return;
      const [id, host] = needed;
      addElement('head end', 'img', {
        ...PIXEL,
        src: `${host}/MidasPixel/IndexAsync/${encodeURIComponent(id)}/`,
      });
    }
  };
}
