import type { PartyClass } from '../outside-party';
import { addScript, defineCommandQueue, withQuery } from '../page-elements';

/** Push messages of a marketing platform. */
export function Ocamba<Base extends PartyClass>(base: Base) {
  return class extends base {
    loadOcambaScript(): void {
      const needed = this.needed('ocamba');
      if (!needed) return;
      const [tag, host] = needed;
      defineCommandQueue('Hood');
      addScript(withQuery(`${host}/sdk/ht.js`, { tag }), { attributes: { crossorigin: 'anonymous' } });
    }
  };
}
