import { firstValueFrom } from 'rxjs';
import type { Surroundings, With } from '../outside-party';
import { addScript, command, defineCommandQueue, pageGlobals } from '../page-elements';

/** Under this name the chat's own rules ask whether somebody is logged in. */
const LOGGED_IN = '_c_63ce41c3f2eb8a0f1dbe6770';

/** The chat with the support. At every later start it is only told who the user is now. */
export async function loadSprinklr(around: With<'enabled' | 'host'>): Promise<void> {
  if (around.enabled !== 'true') return;
  const appId = around.parameters.getIcParameterValue('sprinklr.appId');
  if (!appId) return console.error('Sprinklr app id not set!');
  const globals = pageGlobals();
  if (globals['sprChatSettings']) return updateSprinklrUser(around);

  const user = await signedUser(around);
  if (user === undefined) return;
  const clientContext = { [LOGGED_IN]: [user ? 'True' : 'False'] };
  const settings = { appId, skin: 'MODERN', clientContext, ...(user && { user }) };
  globals['sprChatSettings'] = settings;
  const chat = globals['sprChat'] as { readonly q?: unknown } | undefined;
  if (chat && !chat.q) return command('sprChat', 'update', settings);
  defineCommandQueue('sprChat', 'q');
  defineCommandQueue('sprTeamChat', 'q');
  addScript(`${around.host}/api/livechat/handshake/widget/${encodeURIComponent(appId)}`);
}

export async function updateSprinklrUser(around: Surroundings): Promise<void> {
  if (!pageGlobals()['sprChat']) return;
  // For whom nobody signs, he is at least not the one before him.
  const user = await signedUser(around).catch(() => null);
  if (user !== undefined) command('sprChat', 'updateUserSettings', ...(user ? [{ user }] : []));
}

let newest = 0;

/**
 * The user with the platform's signature, by which the chat knows that he is no other. Undefined when it was asked
 * for again meanwhile: somebody else may be here by now.
 */
async function signedUser({ api, authState }: Surroundings): Promise<object | null | undefined> {
  const question = ++newest;
  if (!authState.isAuthenticated()) return null;
  const user = firstValueFrom(api.get<object>('/sprinklr/getUserWithHMAC.json'));
  await user.catch(() => undefined);
  if (question !== newest) return undefined;
  return authState.isAuthenticated() ? user : null;
}
