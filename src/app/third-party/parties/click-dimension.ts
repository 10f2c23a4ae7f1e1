import { type PartyContext, type ContextWith, onNavigation, removeIfConfigured } from '../party-context';
import { addScript, command, defineCommandQueue, sendEvent } from '../page-elements';

const CLICK_DIMENSION_TAGS = ['cdt_script_reg_start', 'cdt_script_reg_finish'];

/** Tracks marketing campaigns up to the registration. */
export function loadClickDimension(context: ContextWith<'id' | 'host'>): void {
  defineCommandQueue('_oktrk', { queueKey: 'q' });
  addScript(`${context.host}/oktrk.js`, { position: 'head start' });
  command('_oktrk', 'create', context.id);
  updateClickDimensionForUrl(context);
}

export function loadClickDimensionRegistrationStart(): void {
  sendEvent('cdt_script_reg_start', '_oktrk', 'send', { tag: 'Registration', value: 'start' });
}

export async function loadClickDimensionRegistrationFinish({ userInfo }: PartyContext): Promise<void> {
  const user = await userInfo.getIUserInfo();
  if (!user) return;
  const data = { tag: 'Registration', value: 'finish', email: user.uuid };
  sendEvent('cdt_script_reg_finish', '_oktrk', 'send', data);
}

export function removeClickDimensionTags(context: PartyContext): void {
  removeIfConfigured(context, 'clickDimensionTagsId', CLICK_DIMENSION_TAGS);
}

export function updateClickDimensionForUrl(context: PartyContext): void {
  onNavigation(context, () => removeClickDimensionTags(context));
}
