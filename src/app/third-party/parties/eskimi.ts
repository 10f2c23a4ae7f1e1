import { type PartyContext, type ContextWith, removeIfConfigured } from '../party-context';
import { addScript, command, defineCommandQueue, sendEvent } from '../page-elements';

/** Loads the audience tag of an ad network. */
export function loadAudienceTagScript({ id, parameters }: ContextWith<'id'>): void {
  const host = parameters.getIcParameterValue('thirdPartyHost.eskimi');
  const address =
    parameters.getIcParameterValue('eskimiScriptUrl') || (host && `${host}/assets/js/e/gtr.min.js?_=0.0.0.3`);
  if (!address) return;
  defineCommandQueue('esk');
  addScript(address, { position: 'head start', attributes: { id: 'audience_tag_script' } });
  command('esk', 'init', id);
}

export function loadConversationTagScript(): void {
  sendEvent('conversation_tag_script', 'esk', 'track', 'Conversion');
}

export function removeConversationTagScript(context: PartyContext): void {
  removeIfConfigured(context, 'conversationTagId', ['conversation_tag_script']);
}
