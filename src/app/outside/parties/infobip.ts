import type { PartyClass } from '../outside-party';
import { addScript, command, defineCommandQueue } from '../page-elements';

/** The live chat with the support. */
export function Infobip<Base extends PartyClass>(base: Base) {
  return class extends base {
    loadInfobipLivechat(): void {
      const needed = this.needed('infobip');
      if (!needed) return;
      const [token, address] = needed;
      defineCommandQueue('liveChat', 'q', 'callMethod', { l: Date.now() });
      if (addScript(address, { place: 'body end' })) command('liveChat', 'init', token);
    }
  };
}
