import { firstValueFrom } from 'rxjs';
import type { PartyContext, ContextWith } from '../party-context';
import { addScript, command, defineCommandQueue, pageGlobals } from '../page-elements';

/** The chat's own rules use this key to check whether the user is logged in. */
const LOGGED_IN = '_c_63ce41c3f2eb8a0f1dbe6770';

/**
 * Number of the last request for the user. Earlier responses are ignored, because the user may have changed.
 */
let lastRequest = 0;

/** Loads the chat with customer support. Later calls only update the user. */
export async function loadSprinklr(context: ContextWith<'enabled' | 'host'>): Promise<void> {
  if (context.enabled !== 'true') return;
  const appId = context.parameters.getIcParameterValue('sprinklr.appId');
  if (!appId) return console.error('Sprinklr app id not set!');
  const globals = pageGlobals();
  if (globals['sprChatSettings']) return updateSprinklrUser(context);

  const request = ++lastRequest;
  const user = await signedUser(context);
  if (request !== lastRequest) return;
  const clientContext = { [LOGGED_IN]: [user ? 'True' : 'False'] };
  const settings = { appId, skin: 'MODERN', clientContext, ...(user && { user }) };
  globals['sprChatSettings'] = settings;
  const chat = globals['sprChat'] as { readonly q?: unknown } | undefined;
  if (chat && !chat.q) return command('sprChat', 'update', settings);
  defineCommandQueue('sprChat', { queueKey: 'q' });
  defineCommandQueue('sprTeamChat', { queueKey: 'q' });
  addScript(`${context.host}/api/livechat/handshake/widget/${encodeURIComponent(appId)}`);
}

export async function updateSprinklrUser(context: PartyContext): Promise<void> {
  if (!pageGlobals()['sprChat']) return;
  const request = ++lastRequest;
  // If signing fails, at least clear the previous user.
  const user = await signedUser(context).catch(() => null);
  if (request === lastRequest) command('sprChat', 'updateUserSettings', ...(user ? [{ user }] : []));
}

/** Returns the user with the platform's signature, which proves their identity, or null for a guest. */
async function signedUser({ api, authState }: PartyContext): Promise<object | null> {
  if (!authState.isAuthenticated()) return null;
  const user = firstValueFrom(api.get<object>('/sprinklr/getUserWithHMAC.json'));
  await user.catch(() => undefined);
  // If the session has ended in the meantime, the user is a guest, even if the request has failed.
  return authState.isAuthenticated() ? user : null;
}
