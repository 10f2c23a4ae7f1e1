import { type Surroundings, type With, removeWhen } from '../outside-party';
import { addScript, command, defineCommandQueue, showEvent } from '../page-elements';

/** Loads the audience tag of an ad network. */
export function loadAudienceTagScript({ id, parameters }: With<'id'>): void {
  const host = parameters.getIcParameterValue('outsideHost.eskimi');
  const address =
    parameters.getIcParameterValue('eskimiScriptUrl') || (host && `${host}/assets/js/e/gtr.min.js?_=0.0.0.3`);
  if (!address) return;
  defineCommandQueue('esk');
  addScript(address, { place: 'head start', attributes: { id: 'audience_tag_script' } });
  command('esk', 'init', id);
}

export function loadConversationTagScript(): void {
  showEvent('conversation_tag_script', 'esk', 'track', 'Conversion');
}

export function removeConversationTagScript(around: Surroundings): void {
  removeWhen(around, 'conversationTagId', ['conversation_tag_script']);
}
