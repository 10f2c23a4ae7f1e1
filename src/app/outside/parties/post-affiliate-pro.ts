import type { PartyClass } from '../outside-party';
import { addScript } from '../page-elements';

/** The library that `PostafftrackerService` speaks to. */
export function PostAffiliatePro<Base extends PartyClass>(base: Base) {
  return class extends base {
    loadPostAffiliatePro(): void {
      const needed = this.needed('postAffiliatePro');
      if (!needed) return;
      const [id, address] = needed;
      addScript(address, { attributes: { id, charset: 'utf-8' } });
    }
  };
}
