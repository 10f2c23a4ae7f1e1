import type { PartyClass } from '../outside-party';
import { addScript, command, defineCommandQueue } from '../page-elements';

/** The audience tag of an ad network, and its conversion. */
export function Eskimi<Base extends PartyClass>(base: Base) {
  return class extends base {
    loadAudienceTagScript(): void {
      const id = this.needed('eskimi')?.[0];
      const host = this.outsideHost('eskimi');
      const address =
        this.property('eskimiScriptUrl') || (host && `${host}/assets/js/e/gtr.min.js?_=0.0.0.3`);
      if (!id || !address) return;
      defineCommandQueue('esk');
      addScript(address, { place: 'head start', attributes: { id: 'audience_tag_script' } });
      command('esk', 'init', id);
    }

    loadConversationTagScript(): void {
      if (this.property('conversationTagId'))
        this.event('conversation_tag_script', 'esk', 'track', 'Conversion');
    }

    removeConversationTagScript(): void {
      this.removeWhen('conversationTagId', ['conversation_tag_script']);
    }
  };
}
