import type { ContextWith } from '../party-context';
import { addScript, command, defineCommandQueue } from '../page-elements';

/** Loads the live chat with customer support. */
export function loadInfobipLivechat({ token, address }: ContextWith<'token' | 'address'>): void {
  defineCommandQueue('liveChat', { queueKey: 'q', properties: { l: Date.now() } });
  if (addScript(address, { position: 'body end' })) command('liveChat', 'init', token);
}
