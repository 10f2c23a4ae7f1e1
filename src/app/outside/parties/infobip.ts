import type { With } from '../outside-party';
import { addScript, command, defineCommandQueue } from '../page-elements';

/** Loads the live chat with customer support. */
export function loadInfobipLivechat({ token, address }: With<'token' | 'address'>): void {
  defineCommandQueue('liveChat', 'q', 'callMethod', { l: Date.now() });
  if (addScript(address, { place: 'body end' })) command('liveChat', 'init', token);
}
