import type { PartyClass } from '../outside-party';
import { addScript, pageGlobals } from '../page-elements';

/** Records how visitors use the pages. */
export function Truconversion<Base extends PartyClass>(base: Base) {
  return class extends base {
    loadTruconversionScript(): void {
      const needed = this.needed('truconversion');
      if (!needed) return;
      const [id, host] = needed;
      pageGlobals()['_tip'] ??= [];
      addScript(`${host}/ti-js/${encodeURIComponent(id)}.js`, { attributes: { id: 'ti-js' } });
    }
  };
}
