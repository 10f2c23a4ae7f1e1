import { type Surroundings, type With, atEveryNavigation, removeWhen } from '../outside-party';
import { addScript, command, defineCommandQueue, showEvent } from '../page-elements';

const CLICK_DIMENSION_TAGS = ['cdt_script_reg_start', 'cdt_script_reg_finish'];

/** Tracks marketing campaigns up to the registration. */
export function loadClickDimension(around: With<'id' | 'host'>): void {
  defineCommandQueue('_oktrk', 'q');
  addScript(`${around.host}/oktrk.js`, { place: 'head start' });
  command('_oktrk', 'create', around.id);
  updateClickDimensionForUrl(around);
}

export function loadClickDimensionRegistrationStart(): void {
  showEvent('cdt_script_reg_start', '_oktrk', 'send', { tag: 'Registration', value: 'start' });
}

export async function loadClickDimensionRegistrationFinish({ userInfo }: Surroundings): Promise<void> {
  const user = await userInfo.getIUserInfo();
  if (!user) return;
  const data = { tag: 'Registration', value: 'finish', email: user.uuid };
  showEvent('cdt_script_reg_finish', '_oktrk', 'send', data);
}

export function removeClickDimensionTags(around: Surroundings): void {
  removeWhen(around, 'clickDimensionTagsId', CLICK_DIMENSION_TAGS);
}

export function updateClickDimensionForUrl(around: Surroundings): void {
  atEveryNavigation(around, () => removeClickDimensionTags(around));
}
